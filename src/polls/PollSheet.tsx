import type {PropsWithChildren} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {color} from '@/kit/color';
import {dotRoom, Font} from '@/kit/Font';
import {Pressable} from '@/kit/Pressable';
import {Sheet} from '@/kit/Sheet';

interface Props {
  visible: boolean;
  onClose: () => void;
  kicker: string;
  title: string;
  closeLabel: string;
}

/** A list to choose from, over the poll it belongs to. */
export function PollSheet({visible, onClose, kicker, title, closeLabel, children}: PropsWithChildren<Props>) {
  const insets = useSafeAreaInsets();
  return (
    <Sheet visible={visible} onClose={onClose} maxHeight="75%">
      <View style={[styles.sheet, {paddingBottom: insets.bottom + 10}]}>
        <Text style={styles.kicker}>{kicker}</Text>
        <Text role="heading" style={styles.title}>
          {title}
        </Text>
        {children}
        <Pressable accessibilityRole="button" style={styles.close} onPress={onClose}>
          <Text style={styles.closeText}>{closeLabel}</Text>
        </Pressable>
      </View>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  sheet: {
    flexShrink: 1,
    paddingTop: 22,
    paddingHorizontal: 20,
    borderTopLeftRadius: 28,
    borderTopRightRadius: 28,
    backgroundColor: color.raised,
  },
  kicker: {fontFamily: Font.extrabold, fontSize: 11.5, letterSpacing: 1.3, color: color.accent},
  title: {...dotRoom, fontFamily: Font.displayBlack, fontSize: 25, lineHeight: 30, marginBottom: 8, color: color.text},
  close: {height: 46, alignItems: 'center', justifyContent: 'center', marginTop: 4},
  closeText: {fontFamily: Font.semibold, fontSize: 15.5, color: color.soft},
});
