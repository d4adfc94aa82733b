import type {ReactNode} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Pressable} from '@/kit/Pressable';

interface Props {
  /** 56 points wide. */
  picture: ReactNode;
  /** Rings the picture. */
  ringed: boolean;
  name: ReactNode;
  preview: string;
  /** How old the last message is. */
  when?: string;
  unread: boolean;
  /** At the right end of a conversation that has been read. */
  pin?: ReactNode;
  label: string;
  onPress: () => void;
}

/** One conversation of the inbox. */
export function InboxRow({picture, ringed, name, preview, when, unread, pin, label, onPress}: Props) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      style={({pressed}) => [styles.row, pressed && styles.pressed]}
      onPress={onPress}
    >
      <View style={[styles.ring, ringed && styles.ringed]}>{picture}</View>
      <View style={styles.copy}>
        <Text numberOfLines={1} style={[styles.name, unread && styles.unreadName]}>
          {name}
        </Text>
        <View style={styles.line}>
          <Text numberOfLines={1} style={[styles.preview, unread && styles.unread]}>
            {preview}
          </Text>
          {when && (
            <Text numberOfLines={1} style={[styles.preview, styles.when, unread && styles.unread]}>
              {`· ${when}`}
            </Text>
          )}
        </View>
      </View>
      {unread ? <View style={styles.dot} /> : pin}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 14, paddingVertical: 7},
  pressed: {backgroundColor: 'rgba(255,255,255,0.05)'},
  ring: {
    width: 64,
    height: 64,
    borderRadius: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2.5,
    borderColor: 'transparent',
  },
  ringed: {borderColor: color.accent},
  copy: {flex: 1, minWidth: 0},
  name: {fontFamily: Font.semibold, fontSize: 16, lineHeight: 21, color: color.text},
  unreadName: {fontFamily: Font.extrabold},
  line: {flexDirection: 'row'},
  preview: {flexShrink: 1, fontFamily: Font.regular, fontSize: 14, lineHeight: 20, color: color.faint},
  when: {flexShrink: 0, marginLeft: 4},
  unread: {fontFamily: Font.bold, color: color.text},
  dot: {width: 10, height: 10, borderRadius: 5, backgroundColor: color.accent},
});
