import {StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {FormField} from '@/kit/FormField';
import {GlassSegment} from '@/kit/GlassSegment';
import {atTime} from '@/kit/locative';
import {CONFIRM_OPTIONS, formatConfirmTime, MANUAL_PICK_MIN_HOURS} from '@/matches/listingRules';
import {matchTime} from '@/matches/matchTime';
import {choicesAt, type NewMatch} from './newMatch';

interface Props {
  match: NewMatch;
  now: number;
  onChange: (changes: Partial<NewMatch>) => void;
}

/** Who chooses the players. */
export function PickField({match, now, onChange}: Props) {
  const {canPick, pickMode} = choicesAt(match, now);
  const firstCome = `İlk “katılırım” diyen ${match.format === 'Tekler' ? 'oyuncu' : '3 oyuncu'} kadroya girer`;
  const help =
    pickMode === 'manual'
      ? 'Katılmak isteyenler arasından kadroyu sen seçersin; kesinleşme zamanına kadar değiştirebilirsin.'
      : canPick
        ? `${firstCome}; kadro aşağıda seçtiğin zamanda kesinleşir.`
        : `Maça ${MANUAL_PICK_MIN_HOURS} saatten az kaldı: sadece ilk katılanlar. ${firstCome}.`;
  return (
    <FormField label="Oyuncu seçimi" help={help}>
      <GlassSegment
        options={[
          {value: 'first', label: 'İlk katılanlar'},
          {value: 'manual', label: 'Ben seçeceğim', disabled: !canPick},
        ]}
        value={pickMode}
        onChange={chosen => onChange({pickMode: chosen})}
      />
    </FormField>
  );
}

/** How long before the match the roster is settled. */
export function ConfirmField({match, now, onChange}: Props) {
  const {leads} = choicesAt(match, now);
  const possible = (hours: number) => leads.some(lead => lead === hours);
  const settledAt = new Date(matchTime(match.date, match.time) - match.confirmHours * 3_600_000);
  const help = !leads.length
    ? 'Maça çok az kaldı: kadro, oyuncular katılıp dolunca kendiliğinden kesinleşir.'
    : possible(match.confirmHours)
      ? `Kadro ${atTime(formatConfirmTime(settledAt.toISOString()))} kesinleşir. İlan maç saatine kadar açık kalır.`
      : 'Bu süre için maça yeterli zaman yok. Daha kısa bir süre seç ya da maç tarihini ileri al.';
  return (
    <FormField label="Kadro ne zaman kesinleşsin?" help={help}>
      <GlassSegment
        height={56}
        options={CONFIRM_OPTIONS.map(hours => ({
          value: hours,
          label: `${hours} saat önce`,
          disabled: !possible(hours),
          render: selected => <Lead hours={hours} selected={selected} />,
        }))}
        value={match.confirmHours}
        onChange={confirmHours => onChange({confirmHours})}
      />
    </FormField>
  );
}

function Lead({hours, selected}: {hours: number; selected: boolean}) {
  return (
    <View style={styles.lead}>
      <Text style={[styles.hours, selected && styles.selected]}>{hours}</Text>
      <Text style={[styles.unit, selected && styles.selected]}>SAAT ÖNCE</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  lead: {alignItems: 'center'},
  hours: {fontFamily: Font.displayBlack, fontSize: 21, lineHeight: 25, color: color.faint},
  unit: {fontFamily: Font.extrabold, fontSize: 9.5, letterSpacing: 0.6, color: color.faint},
  selected: {color: color.text},
});
