import {StyleSheet, Text, View} from 'react-native';
import {regionKey} from '@/data/regionKey';
import {color} from '@/kit/color';
import {Dialog} from '@/kit/Dialog';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {LimePill} from '@/kit/LimePill';
import {useMatches} from '@/matches/MatchesProvider';
import {MOST_REGIONS} from '@/matches/playerRegions';
import {SavedRegion} from './SavedRegion';

interface Props {
  visible: boolean;
  onClose: () => void;
  onAdd: () => void;
}

/** Where the member plays, and which of it is the main district. */
export function RegionManagerSheet({visible, onClose, onAdd}: Props) {
  const {playerRegions: regions, setActivePlayerRegion} = useMatches();
  const free = MOST_REGIONS - regions.length;
  return (
    <Dialog
      visible={visible}
      kicker={`OYNADIĞIN SEMTLER · ${regions.length}/${MOST_REGIONS}`}
      title="Semtlerini yönet"
      closeButton
      onClose={onClose}
    >
      <Text style={styles.note}>
        En fazla 3 semt seçebilirsin; Maç bul hepsindeki ilanları gösterir. İşaretli olan ana semtin: sıralamada ve
        profilinde o görünür.
      </Text>
      <View role="radiogroup" style={styles.regions}>
        {regions.map(region => (
          <SavedRegion
            key={regionKey(region)}
            region={region}
            tag="ANA SEMT"
            removeIcon={regions.length > 1 ? 'close' : undefined}
            onPress={() => setActivePlayerRegion(region)}
          />
        ))}
      </View>
      {free > 0 ? (
        <LimePill onPress={onAdd}>
          <Ic name="add" size={16} />
          {`  SEMT EKLE (${free} HAK)`}
        </LimePill>
      ) : (
        <Text style={styles.full}>3 semt doldu. Yeni semt eklemek için birini kaldır.</Text>
      )}
    </Dialog>
  );
}

const styles = StyleSheet.create({
  note: {fontFamily: Font.regular, fontSize: 14, lineHeight: 20, color: color.soft},
  regions: {gap: 8, marginVertical: 16},
  full: {fontFamily: Font.medium, fontSize: 14, lineHeight: 20, color: color.soft, textAlign: 'center'},
});
