import {StyleSheet, Text} from 'react-native';
import {Ic} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {A} from './A';

/** Takes out the row that it stands in. */
export const BinButton = ({label, onPress}: {label: string; onPress: () => void}) => (
  <Pressable accessibilityRole="button" accessibilityLabel={label} hitSlop={6} style={styles.bin} onPress={onPress}>
    <Text style={styles.icon}>
      <Ic name="trash-outline" size={18} />
    </Text>
  </Pressable>
);

const styles = StyleSheet.create({
  bin: {width: 34, height: 36, alignItems: 'center', justifyContent: 'center'},
  icon: {color: A.danger},
});
