import {ActivityIndicator, type StyleProp, StyleSheet, Text, type ViewStyle} from 'react-native';
import {Font} from '@/kit/Font';
import {Ic, type IconName} from '@/kit/Ic';
import {IconLabel} from '@/kit/IconLabel';
import {Pressable} from '@/kit/Pressable';
import {A} from './A';

interface Props {
  label: string;
  icon?: IconName;
  onPress: () => void;
  kind?: 'solid' | 'outline' | 'danger' | 'ok' | 'blue';
  disabled?: boolean;
  /** A spinner takes the label's place and the button can't be pressed. */
  busy?: boolean;
  style?: StyleProp<ViewStyle>;
}

export function AdminButton({label, icon, onPress, kind = 'solid', disabled = false, busy = false, style}: Props) {
  const tone = kind === 'danger' ? A.danger : kind === 'ok' ? A.ok : kind === 'blue' ? A.accent2 : A.accent;
  const solid = kind === 'solid';
  const face = {
    backgroundColor: tone + (solid ? '2E' : '14'),
    borderColor: tone + (solid ? 'CC' : '99'),
    borderTopColor: 'rgba(255,255,255,0.45)',
    boxShadow: `0 3px 12px ${tone}33`,
  };
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityState={{busy, disabled: disabled || busy}}
      disabled={disabled || busy}
      onPress={onPress}
      style={({pressed}) => [styles.button, face, (disabled || pressed) && styles.faded, style]}
    >
      {busy ? (
        <ActivityIndicator color={tone} />
      ) : (
        <Text numberOfLines={2} style={[styles.text, {color: tone}]}>
          <IconLabel icon={icon && <Ic name={icon} size={14} />} label={label} />
        </Text>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 10,
    borderRadius: 14,
    borderWidth: 1,
  },
  faded: {opacity: 0.6},
  text: {fontFamily: Font.black, fontSize: 14, lineHeight: 18, textAlign: 'center'},
});
