import {StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {TypingDots} from './TypingDots';

/** Stands under the messages while the other member is typing. */
export function TypingRow({name}: {name: string}) {
  return (
    <View style={styles.row}>
      <View style={styles.bubble}>
        <TypingDots />
      </View>
      <Text numberOfLines={1} style={styles.text}>{`${name.split(' ')[0]} yazıyor…`}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 12,
    paddingBottom: 10,
    backgroundColor: color.page,
  },
  bubble: {
    paddingHorizontal: 14,
    paddingVertical: 13,
    borderRadius: 20,
    borderBottomLeftRadius: 5,
    backgroundColor: color.raised,
  },
  text: {flexShrink: 1, fontFamily: Font.regular, fontSize: 13, color: color.faint},
});
