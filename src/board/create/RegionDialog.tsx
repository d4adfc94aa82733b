import {type ReactNode, useState} from 'react';
import {ScrollView, StyleSheet, Text} from 'react-native';
import {regionKey} from '@/data/regionKey';
import {tennisRegions} from '@/data/regions';
import {BigInput} from '@/kit/BigInput';
import {color} from '@/kit/color';
import {Dialog} from '@/kit/Dialog';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {LimePill} from '@/kit/LimePill';
import {matchesSearch} from '@/kit/matchesSearch';
import {upper} from '@/kit/upper';
import {useMatches} from '@/matches/MatchesProvider';
import {MOST_REGIONS, type PlayerRegion, sameRegion} from '@/matches/playerRegions';
import {PlaceRow} from '@/profiles/PlaceRow';
import {SavedRegion} from '@/profiles/SavedRegion';

interface Props {
  visible: boolean;
  /** Called with the region, which is the member's active one from now on. */
  onChoose: (region: PlayerRegion) => void;
  onClose: () => void;
}

/** Where the match is played: one of the member's districts, or a new one. */
export function RegionDialog({visible, onChoose, onClose}: Props) {
  const {playerRegions, activePlayerRegion, addPlayerRegion, setActivePlayerRegion, server} = useMatches();
  const removable = !server.isLive || playerRegions.length > 1; // a member has a home
  const [list, setList] = useState<'saved' | 'city' | 'district'>('saved');
  const [city, setCity] = useState('İstanbul');

  function close() {
    setList('saved');
    onClose();
  }
  function choose(region: PlayerRegion) {
    onChoose(region);
    setActivePlayerRegion(region);
    close();
  }
  function add() {
    setCity(activePlayerRegion?.city ?? 'İstanbul');
    setList(activePlayerRegion ? 'district' : 'city');
  }

  const heads = {
    saved: {kicker: 'SEMTLERİN · EN FAZLA 3', title: 'Maç bölgeni seç'},
    city: {kicker: 'SEMT EKLE', title: 'İlini seç', onBack: () => setList('saved')},
    district: {kicker: upper(city), title: 'Semtini seç', onBack: () => setList('city')},
  };
  return (
    <Dialog visible={visible} closeButton onClose={close} {...heads[list]}>
      {list === 'saved' && (
        <>
          <ScrollView role="radiogroup" style={styles.list} contentContainerStyle={styles.rows}>
            {playerRegions.map(region => (
              <SavedRegion
                key={regionKey(region)}
                region={region}
                tag="AKTİF"
                removeIcon={removable ? 'trash-outline' : undefined}
                onPress={() => choose(region)}
              />
            ))}
            {!playerRegions.length && (
              <Text style={styles.text}>Henüz kayıtlı semt yok. Aşağıdan maç yapmak istediğin semti ekle.</Text>
            )}
          </ScrollView>
          {playerRegions.length < MOST_REGIONS ? (
            <LimePill onPress={add}>
              <Ic name="add" size={16} />
              {'  SEMT EKLE'}
            </LimePill>
          ) : (
            <Text style={styles.text}>En fazla 3 semt kaydedebilirsin. Yenisini eklemek için birini sil.</Text>
          )}
        </>
      )}
      {list === 'city' && (
        <SearchList
          placeholder="İl ara (ör. İzmir)"
          none="Bu isimde il bulunamadı."
          names={tennisRegions.map(region => region.city)}
          row={name => (
            <PlaceRow
              key={name}
              name={name}
              onPress={() => {
                setCity(name);
                setList('district');
              }}
            >
              <Ic name="chevron-forward" size={16} />
            </PlaceRow>
          )}
        />
      )}
      {list === 'district' && (
        <SearchList
          key={city}
          placeholder={`${city} içinde semt ara`}
          none="Bu isimde semt bulunamadı."
          names={tennisRegions.find(region => region.city === city)?.districts ?? []}
          row={district => {
            const region = {city, district};
            const saved = playerRegions.some(known => sameRegion(known, region));
            return (
              <PlaceRow
                key={district}
                name={district}
                detail={city}
                disabled={saved}
                dimmed={saved}
                onPress={() => {
                  addPlayerRegion(region);
                  choose(region);
                }}
              >
                {saved ? 'EKLİ' : <Ic name="add" size={18} />}
              </PlaceRow>
            );
          }}
        />
      )}
    </Dialog>
  );
}

interface SearchListProps {
  placeholder: string;
  /** What stands in place of an empty list. */
  none: string;
  names: string[];
  row: (name: string) => ReactNode;
}

function SearchList({placeholder, none, names, row}: SearchListProps) {
  const [search, setSearch] = useState('');
  const found = names.filter(name => matchesSearch(name, search));
  return (
    <>
      <BigInput
        autoCorrect={false}
        placeholder={placeholder}
        value={search}
        onChangeText={setSearch}
        style={styles.search}
      />
      <ScrollView style={styles.list} keyboardShouldPersistTaps="handled">
        {found.map(row)}
        {!found.length && <Text style={styles.text}>{none}</Text>}
      </ScrollView>
    </>
  );
}

const styles = StyleSheet.create({
  list: {flexGrow: 0, flexShrink: 1, marginBottom: 14},
  rows: {gap: 8},
  text: {fontFamily: Font.medium, fontSize: 14.5, lineHeight: 21, color: color.soft},
  search: {fontFamily: Font.medium, fontSize: 17},
});
