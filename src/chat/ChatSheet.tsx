import type {ComponentProps, PropsWithChildren} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic, type IconName} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {Sheet} from '@/kit/Sheet';

/** A menu of a chat at the foot of the screen. */
export function ChatSheet({children, ...sheet}: PropsWithChildren<ComponentProps<typeof Sheet>>) {
  const {bottom} = useSafeAreaInsets();
  return (
    <Sheet {...sheet}>
      <View style={[styles.panel, {paddingBottom: bottom + 12}]}>
        <View style={styles.handle} />
        {children}
      </View>
    </Sheet>
  );
}

interface ActionProps {
  icon: IconName;
  label: string;
  danger?: boolean;
  onPress: () => void;
}

export function SheetAction({icon, label, danger, onPress}: ActionProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      style={({pressed}) => [styles.action, pressed && styles.pressed]}
      onPress={onPress}
    >
      <Text style={[styles.label, danger && styles.danger]}>
        <Ic name={icon} size={19} />
        {`   ${label}`}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  panel: {
    flexShrink: 1,
    paddingTop: 10,
    paddingHorizontal: 16,
    borderTopLeftRadius: 28,
    borderTopRightRadius: 28,
    borderWidth: 1,
    borderBottomWidth: 0,
    borderColor: color.line,
    backgroundColor: color.sheet,
  },
  handle: {
    alignSelf: 'center',
    width: 44,
    height: 5,
    borderRadius: 3,
    marginBottom: 12,
    backgroundColor: 'rgba(255,255,255,0.3)',
  },
  action: {minHeight: 50, justifyContent: 'center', paddingHorizontal: 8, borderRadius: 14},
  pressed: {backgroundColor: color.fill},
  label: {fontFamily: Font.semibold, fontSize: 16, color: color.text},
  danger: {color: color.danger},
});
