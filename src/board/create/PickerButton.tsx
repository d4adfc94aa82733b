import {StyleSheet, Text} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';

interface Props {
  /** What is chosen; `placeholder` stands in its place while there is nothing. */
  value: string | undefined;
  placeholder: string;
  /** For screen readers. */
  label: string;
  /** Without it the choice is settled. */
  onPress?: () => void;
}

/** A place that is chosen in a list of its own. */
export function PickerButton({value, placeholder, label, onPress}: Props) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={value ? `${value}. ${label}` : label}
      disabled={!onPress}
      style={({pressed}) => [styles.button, pressed && styles.pressed]}
      onPress={onPress}
    >
      <Text style={styles.pin}>
        <Ic name="location" size={17} />
      </Text>
      <Text numberOfLines={2} style={[styles.value, !value && styles.placeholder]}>
        {value || placeholder}
      </Text>
      <Text style={styles.arrow}>
        <Ic name={onPress ? 'chevron-down' : 'lock-closed'} size={17} />
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    minHeight: 54,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingVertical: 8,
    paddingHorizontal: 16,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.16)',
    backgroundColor: 'rgba(12,16,20,0.55)',
  },
  pressed: {opacity: 0.8},
  pin: {color: color.accent},
  value: {flex: 1, fontFamily: Font.semibold, fontSize: 16, color: color.text},
  placeholder: {color: color.faint},
  arrow: {color: color.faint},
});
