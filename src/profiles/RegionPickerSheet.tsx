import {useState} from 'react';
import {ScrollView, StyleSheet, Text, View} from 'react-native';
import {tennisRegions} from '@/data/regions';
import {BigInput} from '@/kit/BigInput';
import {color} from '@/kit/color';
import {Dialog} from '@/kit/Dialog';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {matchesSearch} from '@/kit/matchesSearch';
import {Pressable} from '@/kit/Pressable';
import {useMatches} from '@/matches/MatchesProvider';
import {MOST_REGIONS, sameRegion} from '@/matches/playerRegions';
import {PlaceRow} from './PlaceRow';

const FEATURED = ['İstanbul', 'Ankara', 'İzmir', 'Antalya', 'Bursa'];
const CITIES = tennisRegions.map(({city}) => city);
const FEATURED_FIRST = [...FEATURED, ...CITIES.filter(city => !FEATURED.includes(city))];

interface Props {
  visible: boolean;
  onClose: () => void;
}

export function RegionPickerSheet({visible, onClose}: Props) {
  return (
    <Dialog visible={visible} kicker="MAÇ ARAMA BÖLGESİ" title="Semt ekle" closeButton onClose={onClose}>
      <Picker onClose={onClose} />
    </Dialog>
  );
}

function Picker({onClose}: {onClose: () => void}) {
  const {playerRegions, activePlayerRegion, addPlayerRegion, setActivePlayerRegion} = useMatches();
  const [city, setCity] = useState(activePlayerRegion?.city ?? 'İstanbul');
  const [list, setList] = useState<'city' | 'district'>('district');
  const [search, setSearch] = useState('');
  const full = playerRegions.length >= MOST_REGIONS;

  function show(next: typeof list) {
    setList(next);
    setSearch('');
  }
  function chooseCity(chosen: string) {
    setCity(chosen);
    show('district');
  }
  function add(district: string) {
    const region = {city, district};
    addPlayerRegion(region);
    // Without a main district the member would appear in no district's ranking.
    if (!activePlayerRegion) setActivePlayerRegion(region);
    onClose();
  }

  const cities = (search ? CITIES : FEATURED_FIRST).filter(name => matchesSearch(name, search));
  const districts = tennisRegions.find(region => region.city === city)?.districts ?? [];
  const found = list === 'city' ? cities : districts.filter(name => matchesSearch(name, search));
  const hint = list === 'city' ? 'İli seç, ardından semt listesi açılır.' : 'Semte dokunarak profiline ekle.';
  return (
    <>
      <View style={styles.fields}>
        <Field label="İL" value={city} name="İl seç" open={list === 'city'} onPress={() => show('city')} />
        <Field label="SEMT" value="Seç" name="Semt seç" open={list === 'district'} onPress={() => show('district')} />
      </View>
      <BigInput
        autoCorrect={false}
        placeholder={list === 'city' ? 'İl ara… (ör. İzmir)' : `${city} içinde semt ara…`}
        value={search}
        onChangeText={setSearch}
        style={styles.search}
      />
      <ScrollView key={list + city} style={styles.list} keyboardShouldPersistTaps="handled">
        {found.length === 0 && (
          <Text style={styles.none}>{list === 'city' ? 'Bu isimde il bulunamadı.' : 'Bu isimde semt bulunamadı.'}</Text>
        )}
        {list === 'city'
          ? found.map((name, place) => (
              <PlaceRow
                key={name}
                name={name}
                chosen={name === city}
                endsBlock={!search && place === FEATURED.length - 1}
                onPress={() => chooseCity(name)}
              >
                <Ic name={name === city ? 'checkmark' : 'chevron-forward'} size={16} />
              </PlaceRow>
            ))
          : found.map(name => {
              const saved = playerRegions.some(region => sameRegion(region, {city, district: name}));
              return (
                <PlaceRow key={name} name={name} disabled={saved || full} dimmed={saved} onPress={() => add(name)}>
                  <Ic name={saved ? 'checkmark' : 'add'} size={12} />
                  {saved ? ' EKLİ' : ' EKLE'}
                </PlaceRow>
              );
            })}
      </ScrollView>
      <Text style={styles.hint}>{full ? 'En fazla 3 semt seçebilirsin.' : hint}</Text>
    </>
  );
}

interface FieldProps {
  label: string;
  value: string;
  /** For screen readers. */
  name: string;
  open: boolean;
  onPress: () => void;
}

function Field({label, value, name, open, onPress}: FieldProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={name}
      accessibilityState={{expanded: open}}
      style={[styles.field, open && styles.openField]}
      onPress={onPress}
    >
      <Text style={styles.fieldLabel}>{label}</Text>
      <View style={styles.fieldRow}>
        <Text numberOfLines={1} style={styles.fieldValue}>
          {value}
        </Text>
        <Text style={styles.faint}>▾</Text>
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  fields: {flexDirection: 'row', gap: 8},
  field: {
    flex: 1,
    minHeight: 58,
    justifyContent: 'center',
    gap: 2,
    paddingHorizontal: 14,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: color.line,
    backgroundColor: color.fill,
  },
  openField: {borderColor: color.accent},
  fieldLabel: {fontFamily: Font.extrabold, fontSize: 10.5, letterSpacing: 1, color: color.faint},
  fieldRow: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 6},
  fieldValue: {flexShrink: 1, fontFamily: Font.bold, fontSize: 16, color: color.text},
  faint: {color: color.faint},
  search: {fontFamily: Font.medium, fontSize: 17, marginTop: 6},
  list: {flexGrow: 0, flexShrink: 1, maxHeight: 300},
  none: {fontFamily: Font.medium, fontSize: 15, color: color.soft, textAlign: 'center', paddingVertical: 28},
  hint: {fontFamily: Font.regular, fontSize: 13, color: color.faint, textAlign: 'center', marginTop: 12},
});
