import {useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import Animated, {useReducedMotion} from 'react-native-reanimated';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {upper} from '@/kit/upper';
import {type Mover, shortName} from './movers';

interface Props {
  movers: Mover[];
  /** The district, city or country that is ranked. */
  place: string;
}

/** Who climbed and fell within a week, passing by without end. */
export function MoversTicker({movers, place}: Props) {
  // Measured anew when its text changes
  const text = `${place}:${movers.map(({player, change}) => `${player.id}${change}`).join()}`;
  return <Track key={text} movers={movers} place={place} />;
}

function Track({movers, place}: Props) {
  const [width, setWidth] = useState(0);
  const still = useReducedMotion();
  const running = !still &&
    width > 0 && {
      animationName: {from: {transform: [{translateX: 0}]}, to: {transform: [{translateX: -width}]}},
      animationDuration: Math.max(9000, 32 * width),
      animationTimingFunction: 'linear' as const,
      animationIterationCount: 'infinite' as const,
    };
  return (
    <View style={styles.window}>
      <Animated.View style={[styles.track, running]}>
        <View onLayout={({nativeEvent}) => setWidth(nativeEvent.layout.width)}>
          <MoversLine movers={movers} place={place} />
        </View>
        <View aria-hidden>
          <MoversLine movers={movers} place={place} />
        </View>
      </Animated.View>
    </View>
  );
}

function MoversLine({movers, place}: Props) {
  return (
    <View style={styles.line}>
      <Text style={styles.label}>{upper(place)} · SON 7 GÜN</Text>
      {movers.map(({player, change}) => (
        <Text key={player.id} numberOfLines={1} style={styles.entry}>
          <Text style={change > 0 ? styles.up : styles.down}>
            <Ic name={change > 0 ? 'caret-up' : 'caret-down'} size={11} />{' '}
            {Math.abs(change) >= 1 && (change > 0 ? `+${change}` : change)}
          </Text>
          {'  '}
          {upper(shortName(player.name))}
        </Text>
      ))}
      {movers.length === 0 && <Text style={styles.entry}>SIRALAMADA DEĞİŞİKLİK YOK · MAÇ YAP, YÜKSEL</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  window: {flex: 1, height: 24, overflow: 'hidden'},
  track: {position: 'absolute', flexDirection: 'row'},
  line: {flexDirection: 'row', alignItems: 'center', height: 24},
  label: {
    marginRight: 14,
    overflow: 'hidden',
    paddingHorizontal: 9,
    paddingVertical: 3,
    borderRadius: 10,
    fontFamily: Font.extrabold,
    fontSize: 10,
    letterSpacing: 0.6,
    color: color.text,
    backgroundColor: 'rgba(255,255,255,0.14)',
  },
  entry: {marginRight: 22, fontFamily: Font.bold, fontSize: 11.5, color: '#F5F5F5'},
  up: {color: '#A8A8A8'},
  down: {color: '#F5F5F5'},
});
