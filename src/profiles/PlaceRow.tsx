import type {ReactNode} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Pressable} from '@/kit/Pressable';

interface Props {
  name: string;
  /** Under the name. */
  detail?: string;
  chosen?: boolean;
  /** A thicker line follows. */
  endsBlock?: boolean;
  disabled?: boolean;
  dimmed?: boolean;
  onPress: () => void;
  children: ReactNode;
}

/** A city or a district in a list that is searched. What stands at its end comes as children. */
export function PlaceRow({name, detail, chosen, endsBlock, disabled, dimmed, onPress, children}: Props) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityState={{selected: chosen, disabled}}
      disabled={disabled}
      style={({pressed}) => [styles.row, endsBlock && styles.endOfBlock, (dimmed || pressed) && styles.dimmed]}
      onPress={onPress}
    >
      <View style={styles.names}>
        <Text style={[styles.name, chosen && styles.accent]}>{name}</Text>
        {detail && <Text style={styles.detail}>{detail}</Text>}
      </View>
      <Text style={[styles.end, !disabled && styles.accent]}>{children}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 4,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: color.line,
  },
  endOfBlock: {borderBottomWidth: 3},
  dimmed: {opacity: 0.5},
  names: {flexShrink: 1, paddingVertical: 6},
  name: {fontFamily: Font.semibold, fontSize: 16, color: color.text},
  detail: {fontFamily: Font.regular, fontSize: 13, color: color.faint},
  end: {fontFamily: Font.extrabold, fontSize: 11.5, letterSpacing: 0.4, color: color.faint},
  accent: {color: color.accent},
});
