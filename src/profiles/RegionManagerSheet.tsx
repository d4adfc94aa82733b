import {StyleSheet, Text, View} from 'react-native';
import {regionKey} from '@/data/regionKey';
import {color} from '@/kit/color';
import {Dialog} from '@/kit/Dialog';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {LimePill} from '@/kit/LimePill';
import {Pressable} from '@/kit/Pressable';
import {useMatches} from '@/matches/MatchesProvider';
import {MOST_REGIONS, type PlayerRegion, sameRegion} from '@/matches/playerRegions';

interface Props {
  visible: boolean;
  onClose: () => void;
  onAdd: () => void;
}

/** Where the member plays, and which of it is the main district. */
export function RegionManagerSheet({visible, onClose, onAdd}: Props) {
  const regions = useMatches(state => state.playerRegions);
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
          <Region key={regionKey(region)} region={region} removable={regions.length > 1} />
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

function Region({region, removable}: {region: PlayerRegion; removable: boolean}) {
  const {activePlayerRegion, setActivePlayerRegion, removePlayerRegion} = useMatches();
  const main = sameRegion(region, activePlayerRegion);
  return (
    <View style={[styles.region, main && styles.main]}>
      <Pressable
        accessibilityRole="radio"
        accessibilityState={{checked: main}}
        accessibilityLabel={`${regionKey(region)}${main ? ', ana semt' : ''}`}
        style={styles.choice}
        onPress={() => setActivePlayerRegion(region)}
      >
        <Text style={main ? styles.accent : styles.faint}>
          <Ic name={main ? 'radio-button-on' : 'radio-button-off'} size={22} />
        </Text>
        <View style={styles.names}>
          <Text style={styles.district}>{region.district}</Text>
          <Text style={styles.city}>{region.city}</Text>
        </View>
        {main && <Text style={styles.tag}>ANA SEMT</Text>}
      </Pressable>
      {removable && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={`${region.district} semtini kaldır`}
          style={styles.remove}
          onPress={() => removePlayerRegion(region)}
        >
          <Text style={styles.faint}>
            <Ic name="close" size={18} />
          </Text>
        </Pressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  note: {fontFamily: Font.regular, fontSize: 14, lineHeight: 20, color: color.soft},
  regions: {gap: 8, marginVertical: 16},
  region: {
    flexDirection: 'row',
    borderRadius: 17,
    borderWidth: 1,
    borderColor: color.line,
    backgroundColor: color.fill,
  },
  main: {borderColor: color.accent, backgroundColor: 'rgba(221,244,0,0.1)'},
  choice: {flex: 1, minHeight: 62, flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 14},
  names: {flex: 1, gap: 1},
  district: {fontFamily: Font.bold, fontSize: 16, color: color.text},
  city: {fontFamily: Font.regular, fontSize: 13, color: color.faint},
  accent: {color: color.accent},
  faint: {color: color.faint},
  tag: {fontFamily: Font.extrabold, fontSize: 10.5, letterSpacing: 0.6, color: color.accent},
  remove: {width: 46, alignItems: 'center', justifyContent: 'center'},
  full: {fontFamily: Font.medium, fontSize: 14, lineHeight: 20, color: color.soft, textAlign: 'center'},
});
