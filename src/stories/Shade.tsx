import {StyleSheet, View} from 'react-native';
import {Bands} from '@/kit/Bands';

/** Darkens the upper or lower edge of a photo, so that white text can be read on it. */
export function Shade({top = false, height}: {top?: boolean; height: number}) {
  return (
    <View style={[styles.shade, {height}, top ? {top: 0} : {bottom: 0}]}>
      <Bands color={[0, 0, 0]} count={2} alpha={down => 0.55 * (top ? 1 - down : down)} />
    </View>
  );
}

const styles = StyleSheet.create({shade: {position: 'absolute', left: 0, right: 0, pointerEvents: 'none'}});
