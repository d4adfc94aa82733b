import {StyleSheet, View} from 'react-native';
import {Bands} from './Bands';

/** The faint light that falls on a tab's page from above. */
export function TopLight() {
  return (
    <View style={styles.light}>
      <Bands color={[22, 24, 29]} count={60} alpha={fading} />
    </View>
  );
}

/** Quickly at first, and gone well above the foot of the screen. */
function fading(down: number): number {
  if (down < 0.32) return 1 - (down / 0.32) * 0.6;
  return Math.max(0, 0.4 * (1 - (down - 0.32) / 0.38));
}

const styles = StyleSheet.create({
  light: {position: 'absolute', top: 0, left: 0, right: 0, height: 900, pointerEvents: 'none'},
});
