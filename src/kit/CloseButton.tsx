import {StyleSheet, Text} from 'react-native';
import {color} from './color';
import {Ic} from './Ic';
import {Pressable} from './Pressable';

interface Props {
  size?: number;
  /** For screen readers, where the cross closes nothing but removes something. */
  label?: string;
  onPress: () => void;
}

/** The cross in the corner of a sheet or a card. */
export function CloseButton({size = 18, label = 'Kapat', onPress}: Props) {
  return (
    <Pressable accessibilityRole="button" accessibilityLabel={label} hitSlop={8} style={styles.disc} onPress={onPress}>
      <Text style={styles.icon}>
        <Ic name="close" size={size} />
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  disc: {
    width: 36,
    height: 36,
    borderRadius: 18,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(255,255,255,0.1)',
  },
  icon: {color: color.text},
});
