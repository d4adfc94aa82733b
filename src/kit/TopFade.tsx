import {StyleSheet, View} from 'react-native';
import {Bands} from './Bands';

interface Props {
  /** The ground's red, green and blue; a page's own if nothing is given. */
  color?: readonly [number, number, number];
  height?: number;
  /** How opaque the top is. */
  maxAlpha?: number;
  top?: number;
}

/** Lies over the top of a list, so that what scrolls up under the header fades into the ground. */
export function TopFade({color = [12, 16, 20], height = 56, maxAlpha = 1, top = 0}: Props) {
  return (
    <View style={[styles.fade, {top, height}]}>
      <Bands color={color} count={20} alpha={down => maxAlpha * (1 - down) ** 1.4} />
    </View>
  );
}

const styles = StyleSheet.create({fade: {position: 'absolute', left: 0, right: 0, zIndex: 5, pointerEvents: 'none'}});
