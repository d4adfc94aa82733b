import type {Href} from 'expo-router';
import type {ReactNode} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {goBack} from '@/kit/goBack';
import {Ic} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {space} from '@/kit/space';

interface Props {
  title: string;
  subtitle?: string | null;
  /** Where "back" leads when a link opened the screen. */
  parent: Href;
  right?: ReactNode;
}

export function PageHeader({title, subtitle, parent, right}: Props) {
  const {top} = useSafeAreaInsets();
  return (
    <View style={[styles.header, {paddingTop: top + space.sm}]}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="Geri"
        hitSlop={10}
        style={styles.back}
        onPress={() => goBack(parent)}
      >
        <Text style={styles.icon}>
          <Ic name="chevron-back" size={24} />
        </Text>
      </Pressable>
      <View style={styles.copy}>
        <Text numberOfLines={1} role="heading" style={styles.title}>
          {title}
        </Text>
        {subtitle && (
          <Text numberOfLines={1} style={styles.subtitle}>
            {subtitle}
          </Text>
        )}
      </View>
      {right}
    </View>
  );
}

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    paddingHorizontal: space.lg,
    paddingBottom: space.md,
  },
  back: {
    width: 40,
    height: 40,
    borderRadius: 20,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: color.fill,
  },
  icon: {color: color.text},
  copy: {flex: 1, minWidth: 0},
  title: {fontFamily: Font.black, fontSize: 23, lineHeight: 29, color: color.text},
  subtitle: {fontFamily: Font.regular, fontSize: 14, lineHeight: 19, color: color.faint},
});
