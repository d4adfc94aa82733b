import {ScrollView, StyleSheet, Text} from 'react-native';
import {facilitiesIn} from '@/data/tennisFacilities';
import {ChoiceRow} from '@/kit/ChoiceRow';
import {color} from '@/kit/color';
import {Dialog} from '@/kit/Dialog';
import {Font} from '@/kit/Font';
import {upper} from '@/kit/upper';
import {useCloseThen} from '@/kit/useCloseThen';
import type {PlayerRegion} from '@/matches/playerRegions';
import {courtOf, type NewMatch} from './newMatch';

interface Props {
  visible: boolean;
  region: PlayerRegion | null;
  match: NewMatch;
  onChange: (changes: Partial<NewMatch>) => void;
  onClose: () => void;
}

/** The public facilities of the district, or a court of the member's own. */
export function VenueDialog({visible, region, match, onChange, onClose}: Props) {
  const facilities = facilitiesIn(region);
  const {closeThen} = useCloseThen(onClose);
  function choose(changes: Partial<NewMatch>) {
    onChange(changes);
    onClose();
  }
  return (
    <Dialog
      visible={visible}
      kicker={region ? upper(region.district) : 'SEMT SEÇ'}
      title="Kort / tesis seç"
      closeButton
      onClose={onClose}
    >
      <ScrollView role="radiogroup" style={styles.list} contentContainerStyle={styles.rows}>
        <Text style={styles.note}>İBB / Spor İstanbul tenis tesisleri</Text>
        {facilities.map(({name, court}) => (
          <ChoiceRow
            key={name}
            title={name}
            detail={court}
            chosen={!match.ownVenue && name === match.venue}
            tag="SEÇİLİ"
            onPress={() => choose({venue: name, court: courtOf(court), ownVenue: false})}
          />
        ))}
        {!facilities.length && (
          <Text style={styles.none}>
            {region
              ? `${region.district} için kayıtlı bir İBB tenis tesisi bulunamadı.`
              : 'Önce profilindeki aktif semti seç.'}
          </Text>
        )}
        <Text style={styles.label}>ÖZEL SEÇENEK</Text>
        <ChoiceRow
          title="Özel kort"
          detail="Kort adını kendin yaz"
          chosen={match.ownVenue}
          tag="SEÇİLİ"
          // The field for its name takes the focus, which an open dialog would keep.
          onPress={() => closeThen(() => onChange({venue: '', court: null, ownVenue: true}))}
        />
      </ScrollView>
    </Dialog>
  );
}

const styles = StyleSheet.create({
  list: {flexGrow: 0, flexShrink: 1},
  rows: {gap: 8},
  note: {fontFamily: Font.regular, fontSize: 13, color: color.faint, marginBottom: 4},
  none: {fontFamily: Font.medium, fontSize: 14.5, lineHeight: 21, color: color.soft, paddingVertical: 12},
  label: {fontFamily: Font.extrabold, fontSize: 11, letterSpacing: 1.2, color: color.faint, marginTop: 10},
});
