import {StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {glass, glassText} from '@/kit/glass';
import {Ic} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {type BoardFilters, filterCount, STAGES} from './boardFilters';

interface Props {
  filters: BoardFilters;
  onOpen: () => void;
  onClear: () => void;
}

/** The way to the filters, and those that are set. */
export function FilterBar({filters, onOpen, onClear}: Props) {
  const {date, stage, format, mine} = filters;
  const count = filterCount(filters);
  const set = [date?.slice(0, 5), STAGES.find(known => known.stage === stage)?.label, format, mine && 'Benim maçlarım'];
  const look = count ? 'primary' : 'normal';
  return (
    <View style={styles.bar}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={`Filtrele, ${count} filtre açık`}
        style={({pressed}) => [styles.button, glass[look], pressed && styles.pressed]}
        onPress={onOpen}
      >
        <Text style={[styles.text, {color: glassText[look]}]}>
          <Ic name="options-outline" size={16} />
          {`  Filtrele${count ? ` · ${count}` : ''}`}
        </Text>
      </Pressable>
      {count > 0 && (
        <View style={styles.summary}>
          <Text numberOfLines={1} style={styles.set}>
            {set.filter(Boolean).join(' · ')}
          </Text>
          <Pressable accessibilityRole="button" hitSlop={12} onPress={onClear}>
            <Text style={styles.clear}>{'  Temizle'}</Text>
          </Pressable>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {gap: 10},
  button: {alignSelf: 'flex-start', minHeight: 40, justifyContent: 'center', paddingHorizontal: 16, borderRadius: 20},
  pressed: {transform: [{scale: 0.96}]},
  text: {fontFamily: Font.bold, fontSize: 14},
  summary: {flexDirection: 'row', alignItems: 'center'},
  set: {flexShrink: 1, fontFamily: Font.medium, fontSize: 13.5, color: color.soft},
  clear: {fontFamily: Font.bold, fontSize: 13.5, color: color.accent},
});
