import {type Href, router} from 'expo-router';
import type {PropsWithChildren, ReactNode} from 'react';
import {type StyleProp, StyleSheet, Text, View, type ViewStyle} from 'react-native';
import {Font} from '@/kit/Font';
import {Ic, type IconName} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';

interface Props {
  /** What it says aloud. */
  label: string;
  page: Href;
  style?: StyleProp<ViewStyle>;
}

/** The card of a lesson or a training among others, which opens its page. */
export const EntryCard = ({label, page, style, children}: PropsWithChildren<Props>) => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel={label}
    style={({pressed}) => [styles.card, style, pressed && styles.pressed]}
    onPress={() => router.push(page)}
  >
    {children}
  </Pressable>
);

/** A fact behind its icon; a long one goes on under itself. */
export const EntryLine = ({icon, children}: {icon: IconName; children: ReactNode}) => (
  <View style={styles.line}>
    <Text style={styles.text}>
      <Ic name={icon} size={13} />
    </Text>
    <Text style={[styles.text, styles.rest]}>{children}</Text>
  </View>
);

const styles = StyleSheet.create({
  card: {
    gap: 10,
    padding: 16,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.16)',
    backgroundColor: 'rgba(10,13,17,0.5)',
  },
  pressed: {opacity: 0.85},
  line: {flexDirection: 'row', gap: 7},
  text: {fontFamily: Font.medium, fontSize: 14, lineHeight: 20, color: 'rgba(255,255,255,0.88)'},
  rest: {flex: 1},
});
