import {StyleSheet, Text} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic, type IconName} from '@/kit/Ic';
import {IconLabel} from '@/kit/IconLabel';
import {Pressable} from '@/kit/Pressable';

interface Props {
  label: string;
  icon?: IconName;
  /** Grey instead of lime. */
  quiet?: boolean;
  disabled?: boolean;
  accessibilityLabel?: string;
  onPress: () => void;
}

/** The small button at the end of a member's row. */
export function PillButton({label, icon, quiet, disabled, accessibilityLabel = label, onPress}: Props) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel}
      disabled={disabled}
      hitSlop={6}
      style={({pressed}) => [styles.pill, quiet && styles.quiet, (disabled || pressed) && styles.dim]}
      onPress={onPress}
    >
      <Text numberOfLines={1} style={[styles.text, quiet && styles.quietText]}>
        <IconLabel icon={icon && <Ic name={icon} size={14} />} label={label} />
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  pill: {
    height: 36,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 18,
    backgroundColor: color.accent,
  },
  quiet: {backgroundColor: color.fill},
  dim: {opacity: 0.55},
  text: {fontFamily: Font.bold, fontSize: 13.5, color: color.onAccent},
  quietText: {color: color.text},
});
