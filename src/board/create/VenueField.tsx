import {StyleSheet, Text, View} from 'react-native';
import {BigInput} from '@/kit/BigInput';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {FormField} from '@/kit/FormField';
import {GlassSegment} from '@/kit/GlassSegment';
import {Ic} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import type {PlayerRegion} from '@/matches/playerRegions';
import {mustChooseCourt, type NewMatch} from './newMatch';
import {PickerButton} from './PickerButton';

interface Props {
  region: PlayerRegion | null;
  match: NewMatch;
  onChange: (changes: Partial<NewMatch>) => void;
  onOpenList: () => void;
}

/** Where they play: a facility of the list or a court that the member names, and whether it lies in the open. */
export function VenueField({region, match, onChange, onOpenList}: Props) {
  function backToList() {
    onChange({ownVenue: false, venue: '', court: null});
    onOpenList();
  }
  return (
    <FormField
      label="Kort / tesis"
      help={
        region?.city === 'İstanbul'
          ? `${region.district} semtindeki İBB tenis tesisleri gösteriliyor.`
          : 'İBB tesis listesi İstanbul semtleri için kullanılabilir.'
      }
    >
      {match.ownVenue ? (
        <View style={styles.own}>
          <Pressable
            accessibilityRole="button"
            accessibilityLabel="Kort seçimine geri dön"
            style={styles.back}
            onPress={backToList}
          >
            <Text style={styles.white}>
              <Ic name="chevron-back" size={22} />
            </Text>
          </Pressable>
          <BigInput
            autoFocus
            accessibilityLabel="Kort veya tesis adı"
            placeholder="Kort veya kulüp adı"
            autoCapitalize="words"
            maxLength={120}
            value={match.venue}
            onChangeText={venue => onChange({venue})}
            style={styles.input}
          />
        </View>
      ) : (
        <PickerButton
          value={match.venue}
          placeholder="Semtindeki kortu seç"
          label="Semtindeki tenis tesislerinden kort seç"
          onPress={onOpenList}
        />
      )}
      {mustChooseCourt(match, region) && (
        <>
          <Text style={styles.label}>KORT TÜRÜ</Text>
          <GlassSegment
            options={[
              {value: 'Açık', label: 'Açık kort'},
              {value: 'Kapalı', label: 'Kapalı kort'},
            ]}
            value={match.court}
            onChange={court => onChange({court})}
          />
        </>
      )}
    </FormField>
  );
}

const styles = StyleSheet.create({
  own: {flexDirection: 'row', alignItems: 'center', gap: 10},
  back: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
    backgroundColor: color.fill,
  },
  white: {color: color.text},
  input: {flex: 1, minWidth: 0, fontFamily: Font.semibold, fontSize: 18},
  label: {fontFamily: Font.extrabold, fontSize: 11.5, letterSpacing: 1.1, color: color.faint, marginTop: 4},
});
