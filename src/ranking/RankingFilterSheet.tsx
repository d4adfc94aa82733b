import type {ReactNode} from 'react';
import {ScrollView, StyleSheet, Text, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {LEVELS, TIMES} from '@/account/playStyle';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {Sheet} from '@/kit/Sheet';
import {AGE_BANDS, activeFilterCount, CATEGORY_AGES, EMPTY_FILTERS, type RankingFilters} from './rankingFilters';

interface Props {
  visible: boolean;
  filters: RankingFilters;
  /** How many members the ranking now lists. */
  resultCount: number;
  /** Each tap counts at once. */
  onChange: (filters: RankingFilters) => void;
  onClose: () => void;
}

export function RankingFilterSheet({visible, filters, resultCount, onChange, onClose}: Props) {
  const {bottom} = useSafeAreaInsets();

  /** One of a few; a second tap clears it. */
  function chip<Name extends keyof RankingFilters>(name: Name, value: RankingFilters[Name], label: string) {
    const selected = filters[name] === value;
    return (
      <Chip
        key={`${name} ${value}`}
        label={label}
        selected={selected}
        onPress={() => onChange({...filters, [name]: selected ? null : value})}
      />
    );
  }
  const toggle = (name: 'following' | 'withPhoto', label: string) => (
    <Pressable
      accessibilityRole="checkbox"
      accessibilityState={{checked: filters[name]}}
      style={styles.toggle}
      onPress={() => onChange({...filters, [name]: !filters[name]})}
    >
      <Text style={styles.toggleText}>{label}</Text>
      <Text style={{color: filters[name] ? color.accent : color.faint}}>
        <Ic name={filters[name] ? 'checkmark-circle' : 'ellipse-outline'} size={24} />
      </Text>
    </Pressable>
  );

  return (
    <Sheet visible={visible} onClose={onClose} maxHeight="82%">
      <View style={[styles.sheet, {paddingBottom: bottom + 16}]}>
        <View style={styles.handle} />
        <View style={styles.head}>
          <Text role="heading" style={styles.title}>
            Filtrele
          </Text>
          {activeFilterCount(filters) > 0 && (
            <Pressable accessibilityRole="button" hitSlop={10} onPress={() => onChange(EMPTY_FILTERS)}>
              <Text style={styles.clear}>Temizle</Text>
            </Pressable>
          )}
        </View>
        <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.groups}>
          <Group title="Kategori">
            {chip('gender', 'K', 'Kadınlar')}
            {chip('gender', 'E', 'Erkekler')}
            {CATEGORY_AGES.map(({value, label}) => chip('age', value, label))}
          </Group>
          <Group title="Seviye">{LEVELS.map(({value, label}) => chip('level', value, label))}</Group>
          <Group title="Oynadığı">
            {chip('format', 'tekler', 'Tekler')}
            {chip('format', 'ciftler', 'Çiftler')}
          </Group>
          <Group title="Ne zaman oynuyor?">{TIMES.map(({value, label}) => chip('time', value, label))}</Group>
          <Group title="Yaş">{AGE_BANDS.map(({value, label}) => chip('age', value, label))}</Group>
          <Group title="Diğer">
            {toggle('following', 'Sadece takip ettiklerim')}
            {toggle('withPhoto', 'Fotoğrafı olanlar')}
          </Group>
        </ScrollView>
        <Pressable accessibilityRole="button" style={styles.show} onPress={onClose}>
          <Text style={styles.showText}>
            {resultCount ? `${resultCount} oyuncuyu göster` : 'Bu filtrede oyuncu yok'}
          </Text>
        </Pressable>
      </View>
    </Sheet>
  );
}

function Group({title, children}: {title: string; children: ReactNode}) {
  return (
    <View style={styles.group}>
      <Text style={styles.heading}>{title}</Text>
      <View style={styles.chips}>{children}</View>
    </View>
  );
}

function Chip({label, selected, onPress}: {label: string; selected: boolean; onPress: () => void}) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityState={{selected}}
      style={[styles.chip, selected && styles.on]}
      onPress={onPress}
    >
      <Text style={[styles.chipText, selected && styles.chipTextOn]}>{label}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  sheet: {
    flexShrink: 1,
    gap: 14,
    paddingTop: 10,
    paddingHorizontal: 18,
    borderTopLeftRadius: 28,
    borderTopRightRadius: 28,
    backgroundColor: color.card,
  },
  handle: {alignSelf: 'center', width: 44, height: 5, borderRadius: 3, backgroundColor: 'rgba(255,255,255,0.3)'},
  head: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between'},
  title: {fontFamily: Font.extrabold, fontSize: 22, color: color.text},
  clear: {fontFamily: Font.semibold, fontSize: 15, color: color.accent},
  groups: {gap: 18, paddingBottom: 4},
  group: {gap: 10},
  heading: {fontFamily: Font.bold, fontSize: 14, color: color.faint},
  chips: {flexDirection: 'row', flexWrap: 'wrap', gap: 8},
  chip: {
    height: 40,
    justifyContent: 'center',
    paddingHorizontal: 15,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: color.line,
    backgroundColor: color.fill,
  },
  on: {borderColor: color.accent, backgroundColor: 'rgba(221,244,0,0.16)'},
  chipText: {fontFamily: Font.medium, fontSize: 14, color: color.soft},
  chipTextOn: {fontFamily: Font.bold, color: color.text},
  toggle: {flexDirection: 'row', width: '100%', alignItems: 'center', justifyContent: 'space-between', minHeight: 44},
  toggleText: {fontFamily: Font.medium, fontSize: 16, color: color.text},
  show: {height: 52, alignItems: 'center', justifyContent: 'center', borderRadius: 26, backgroundColor: color.accent},
  showText: {fontFamily: Font.bold, fontSize: 16, color: color.onAccent},
});
