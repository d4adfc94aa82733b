import type {ReactNode} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {color} from './color';
import {Font} from './Font';
import {Ic, type IconName} from './Ic';
import {Pressable} from './Pressable';
import {space} from './space';

interface Props {
  icon: IconName;
  title: string;
  message?: string;
  /** The way on, for example to the form that makes the first entry. */
  actionLabel?: string;
  actionIcon?: IconName;
  onAction?: () => void;
  children?: ReactNode;
}

/** What a screen or list says where its content would be: that there is none yet, or that it could not be loaded. */
export function Notice({icon, title, message, actionLabel, actionIcon, onAction, children}: Props) {
  return (
    <View style={styles.notice}>
      <View style={styles.disc}>
        <Text style={styles.icon}>
          <Ic name={icon} size={30} />
        </Text>
      </View>
      <Text style={styles.title}>{title}</Text>
      {message && <Text style={styles.message}>{message}</Text>}
      {actionLabel && onAction && (
        <Pressable accessibilityRole="button" style={styles.button} onPress={onAction}>
          <Text style={styles.buttonText}>
            {actionIcon && <Ic name={actionIcon} size={16} />}
            {actionIcon && '  '}
            {actionLabel}
          </Text>
        </Pressable>
      )}
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  notice: {flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: space.sm, padding: space.xxl},
  disc: {
    width: 72,
    height: 72,
    borderRadius: 36,
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: space.sm,
    backgroundColor: color.fill,
  },
  icon: {color: color.accent},
  title: {fontFamily: Font.bold, fontSize: 18, lineHeight: 24, color: color.text, textAlign: 'center'},
  message: {fontFamily: Font.regular, fontSize: 15, lineHeight: 22, color: color.soft, textAlign: 'center'},
  button: {
    minHeight: 48,
    justifyContent: 'center',
    marginTop: space.md,
    paddingHorizontal: space.xl,
    borderRadius: 24,
    backgroundColor: color.accent,
  },
  buttonText: {fontFamily: Font.bold, fontSize: 15, color: color.onAccent},
});
