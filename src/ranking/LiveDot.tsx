import {StyleSheet, View} from 'react-native';
import Animated, {useReducedMotion} from 'react-native-reanimated';

/** Those of the sample members who seem to be playing now. */
const DEMO_LIVE_PLAYERS = ['mert-aydin', 'selin-karaca', 'cagri-tuna', 'irem-soylu'];

/** A beating dot beside a sample member's name. */
export function LiveDot({id}: {id: string}) {
  const still = useReducedMotion();
  if (!DEMO_LIVE_PLAYERS.includes(id)) return null;
  return (
    <View style={styles.halo}>
      <Animated.View style={[styles.dot, styles.pulse, !still && beating]} />
      <View style={styles.dot} />
    </View>
  );
}

const beating = {
  animationName: {from: {opacity: 0.16, transform: [{scale: 1}]}, to: {opacity: 0.65, transform: [{scale: 2.1}]}},
  animationDuration: '650ms',
  animationIterationCount: 'infinite',
  animationDirection: 'alternate',
} as const;

const styles = StyleSheet.create({
  halo: {width: 15, height: 15, alignItems: 'center', justifyContent: 'center'},
  dot: {width: 7, height: 7, borderRadius: 4, backgroundColor: '#4ADE80'},
  pulse: {position: 'absolute', opacity: 0.16},
});
