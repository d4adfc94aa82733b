import type {PropsWithChildren} from 'react';
import {ActivityIndicator, StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic, type IconName} from '@/kit/Ic';
import {MemberPhoto} from '@/kit/MemberPhoto';
import {Pressable} from '@/kit/Pressable';

interface Props {
  name: string;
  avatar: string | null;
  /** Of the initials. */
  ink: string;
  /** Stands under the name; the tag in the same colour as the initials. */
  detail?: string;
  tag?: string;
}

/** A member with what can be done with them, which comes as children. */
export const RosterRow = ({name, avatar, ink, detail, tag, children}: PropsWithChildren<Props>) => (
  <View style={styles.row}>
    <MemberPhoto dark ink={ink} name={name} url={avatar} size={38} />
    <View style={styles.copy}>
      <Text numberOfLines={1} style={styles.name}>
        {name}
      </Text>
      {tag && <Text style={[styles.tag, {color: ink}]}>{tag}</Text>}
      {detail && (
        <Text numberOfLines={1} style={styles.detail}>
          {detail}
        </Text>
      )}
    </View>
    {children}
  </View>
);

interface ButtonProps {
  label: string;
  icon?: IconName;
  /** Of the text and the border. */
  ink: string;
  accessibilityLabel?: string;
  /** Stays pressed. */
  on?: boolean;
  busy?: boolean;
  disabled: boolean;
  onPress: () => void;
}

/** A small button in such a row. */
export const RosterButton = ({
  label,
  icon,
  ink,
  accessibilityLabel = label,
  on,
  busy,
  disabled,
  onPress,
}: ButtonProps) => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel={accessibilityLabel}
    accessibilityState={{busy, disabled, selected: on}}
    disabled={disabled}
    hitSlop={4}
    style={[styles.button, {borderColor: `${ink}80`}, on && styles.on, disabled && !busy && styles.dim]}
    onPress={onPress}
  >
    {busy ? (
      <ActivityIndicator size="small" color={ink} />
    ) : (
      <Text style={[styles.buttonText, {color: on ? color.accent : ink}]}>
        {icon && <Ic name={icon} size={13} />}
        {icon && ' '}
        {label}
      </Text>
    )}
  </Pressable>
);

const styles = StyleSheet.create({
  row: {minHeight: 54, flexDirection: 'row', alignItems: 'center', gap: 10, paddingVertical: 6},
  copy: {flex: 1, minWidth: 0},
  name: {fontFamily: Font.bold, fontSize: 15.5, lineHeight: 20, color: color.text},
  tag: {fontFamily: Font.extrabold, fontSize: 10, lineHeight: 14, letterSpacing: 0.4},
  detail: {fontFamily: Font.regular, fontSize: 13, lineHeight: 17, color: color.faint},
  button: {
    minWidth: 50,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 11,
    borderRadius: 18,
    borderWidth: 1,
  },
  on: {borderColor: color.accent, backgroundColor: 'rgba(221,244,0,0.16)'},
  dim: {opacity: 0.45},
  buttonText: {fontFamily: Font.bold, fontSize: 13},
});
