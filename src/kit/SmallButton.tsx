import {ActivityIndicator, StyleSheet, Text} from 'react-native';
import {Font} from './Font';
import {Ic, type IconName} from './Ic';
import {P} from './P';
import {Pressable} from './Pressable';

interface Props {
  label: string;
  /** Before the label. */
  icon?: IconName;
  /** Filled in lime, only outlined, or outlined in red for what takes something back. */
  kind?: 'lime' | 'ghost' | 'red';
  /** A spinner takes the label's place and the button can't be pressed. */
  busy?: boolean;
  onPress: () => void;
}

/** The small pill button of the pages in the colours of `P`. */
export function SmallButton({label, icon, kind = 'lime', busy = false, onPress}: Props) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityState={{busy, disabled: busy}}
      disabled={busy}
      hitSlop={4}
      style={({pressed}) => [styles.pill, looks[kind], pressed && styles.pressed]}
      onPress={onPress}
    >
      {busy ? (
        <ActivityIndicator size="small" color={kind === 'lime' ? P.limeText : P.text} />
      ) : (
        <Text numberOfLines={1} style={[styles.label, kind === 'lime' && styles.limeLabel]}>
          {icon && (
            <>
              <Ic name={icon} size={15} />
              {'  '}
            </>
          )}
          {label}
        </Text>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  pill: {
    height: 40,
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderRadius: 20,
    borderWidth: 1,
  },
  pressed: {opacity: 0.7},
  label: {fontFamily: Font.bold, fontSize: 14, color: P.text},
  limeLabel: {color: P.limeText},
});

const looks = StyleSheet.create({
  lime: {backgroundColor: P.lime, borderColor: P.lime},
  ghost: {borderColor: 'rgba(255,255,255,0.35)'},
  red: {borderColor: P.red},
});
