import {StyleSheet, View} from 'react-native';
import Svg, {Defs, LinearGradient, RadialGradient, Rect, Stop} from 'react-native-svg';

interface Props {
  /** Names the gradients; no other on the screen may have it. */
  id: string;
  from: string;
  to: string;
  radius: number;
}

/** Lies under an icon or a tile: from one colour at the top left to the other at the bottom right, with a gloss. */
export function GradientFill({id, from, to, radius}: Props) {
  return (
    <View style={[styles.fill, {borderRadius: radius}]}>
      <Svg width="100%" height="100%">
        <Defs>
          <LinearGradient id={`${id}-bg`} x1="0" y1="0" x2="1" y2="1">
            <Stop offset={0} stopColor={from} />
            <Stop offset={1} stopColor={to} />
          </LinearGradient>
          <RadialGradient id={`${id}-glow`} cx="0.15" cy="0" r="0.9">
            <Stop offset={0} stopColor="#FFFFFF" stopOpacity={0.4} />
            <Stop offset={1} stopColor="#FFFFFF" stopOpacity={0} />
          </RadialGradient>
        </Defs>
        <Rect width="100%" height="100%" fill={`url(#${id}-bg)`} />
        <Rect width="100%" height="100%" fill={`url(#${id}-glow)`} />
      </Svg>
      <View style={styles.gloss} />
    </View>
  );
}

const styles = StyleSheet.create({
  fill: {...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none'},
  gloss: {position: 'absolute', top: 0, left: 0, right: 0, height: '48%', backgroundColor: 'rgba(255,255,255,0.12)'},
});
