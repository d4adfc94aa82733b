import type {ReactNode} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {dotRoom, Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';

interface Props {
  icon: ReactNode;
  /** The small line above the title. */
  kicker: string;
  title: string;
  detail: string;
  /** For screen readers. */
  label?: string;
  look?: 'lime' | 'dashed';
  onPress: () => void;
}

/** One of the league's ways into a match. */
export function MenuCard({icon, kicker, title, detail, label = title, look, onPress}: Props) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      style={({pressed}) => [styles.card, look && styles[look], pressed && styles.pressed]}
      onPress={onPress}
    >
      <View style={styles.icon}>{icon}</View>
      <View style={styles.copy}>
        <Text style={styles.small}>{kicker}</Text>
        <Text style={[styles.title, look === 'lime' && styles.accent]}>{title}</Text>
        <Text style={styles.small}>{detail}</Text>
      </View>
      <Text style={look === 'lime' ? styles.accent : styles.arrow}>
        <Ic name="arrow-forward" size={20} />
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: {
    minHeight: 92,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    paddingVertical: 12,
    paddingHorizontal: 16,
    borderRadius: 24,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.22)',
    backgroundColor: 'rgba(18,21,26,0.62)',
  },
  lime: {borderColor: 'rgba(221,244,0,0.7)', backgroundColor: 'rgba(48,54,10,0.72)'},
  dashed: {borderStyle: 'dashed', borderColor: 'rgba(221,244,0,0.6)'},
  pressed: {opacity: 0.92, transform: [{scale: 0.965}]},
  icon: {width: 46, alignItems: 'center'},
  copy: {flex: 1, gap: 1},
  small: {fontFamily: Font.medium, fontSize: 13, lineHeight: 17, color: color.soft},
  title: {...dotRoom, fontFamily: Font.displayBlack, fontSize: 24, lineHeight: 28, color: color.text},
  accent: {color: color.accent},
  arrow: {color: color.soft},
});
