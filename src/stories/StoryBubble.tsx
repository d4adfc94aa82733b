import {StyleSheet, View} from 'react-native';
import Svg, {Circle, Defs, LinearGradient, Stop} from 'react-native-svg';
import {MemberPhoto} from '@/kit/MemberPhoto';

interface Props {
  name: string;
  avatar: string | null;
  /** Without one there is nothing to watch. */
  ring: 'new' | 'seen' | null;
}

/** An author's photo in a ring that tells whether there is something new. */
export function StoryBubble({name, avatar, ring}: Props) {
  return (
    <View style={styles.bubble}>
      {ring && (
        <Svg width={72} height={72} style={StyleSheet.absoluteFill}>
          <Defs>
            <LinearGradient id="story-ring" x1="0" y1="1" x2="1" y2="0">
              <Stop offset={0.55} stopColor="#DDF400" />
              <Stop offset={1} stopColor="#FFB020" />
            </LinearGradient>
          </Defs>
          <Circle
            cx={36}
            cy={36}
            r={34}
            fill="none"
            stroke={ring === 'new' ? 'url(#story-ring)' : 'rgba(255,255,255,0.25)'}
            strokeWidth={ring === 'new' ? 3.5 : 2}
          />
        </Svg>
      )}
      <MemberPhoto name={name} url={avatar} size={62} style={styles.photo} />
    </View>
  );
}

const styles = StyleSheet.create({
  bubble: {width: 72, height: 72, alignItems: 'center', justifyContent: 'center'},
  photo: {borderWidth: 1, borderColor: 'rgba(255,255,255,0.18)'},
});
