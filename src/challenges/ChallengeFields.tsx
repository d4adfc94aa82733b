import {useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {serverNow} from '@/backend/serverTime';
import {ComingDayAndTime} from '@/kit/ComingDayAndTime';
import {type ComingMoment, momentOf} from '@/kit/comingMoment';
import {Field} from '@/kit/Field';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {LimeHeading} from '@/kit/LimeHeading';
import {LimePill} from '@/kit/LimePill';
import {P} from '@/kit/P';
import {Pressable} from '@/kit/Pressable';
import {SwitchRow} from '@/kit/SwitchRow';
import {showAlert} from '@/kit/showAlert';
import {CHALLENGE_BONUS} from '@/matches/projectElo';
import {type ChallengeForm, challengeOf, HOURS_AHEAD, MOST_SLOTS, newForm, withNextSlot} from './challengeForm';
import type {NewChallenge} from './challenges';

const slotName = new Intl.DateTimeFormat('tr-TR', {
  weekday: 'long',
  day: 'numeric',
  month: 'long',
  hour: '2-digit',
  minute: '2-digit',
  hourCycle: 'h23',
});

/** When and where the challenger would play. */
export function ChallengeFields({onSend}: {onSend: (challenge: Omit<NewChallenge, 'to'>) => Promise<void>}) {
  const [opened] = useState(() => new Date(serverNow()));
  const [form, setForm] = useState(newForm);
  const [busy, setBusy] = useState(false);
  const {slots} = form;
  const change = (part: Partial<ChallengeForm>) => setForm(known => ({...known, ...part}));
  const changeSlot = (place: number, part: Partial<ComingMoment>) =>
    change({slots: slots.map((slot, index) => (index === place ? {...slot, ...part} : slot))});

  async function send() {
    const checked = challengeOf(form, {opened, now: serverNow()});
    if ('problem' in checked) return showAlert('Meydan oku', checked.problem);
    setBusy(true);
    await onSend(checked.challenge);
    setBusy(false);
  }

  return (
    <>
      <LimeHeading>ZAMAN ÖNER (EN FAZLA 3)</LimeHeading>
      {slots.map((slot, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a slot is nothing but its place and what it shows
        <View key={place} style={styles.slot}>
          <View style={styles.head}>
            <Text style={styles.option}>{`${place + 1}. seçenek`}</Text>
            <Text style={styles.moment}>{slotName.format(momentOf(slot, opened))}</Text>
            {slots.length > 1 && (
              <Pressable
                accessibilityRole="button"
                accessibilityLabel="Seçeneği kaldır"
                hitSlop={12}
                onPress={() => change({slots: slots.filter((_, index) => index !== place)})}
              >
                <Text style={styles.remove}>
                  <Ic name="close-circle" size={22} />
                </Text>
              </Pressable>
            )}
          </View>
          <ComingDayAndTime
            {...slot}
            opened={opened}
            hoursAhead={HOURS_AHEAD}
            onChange={part => changeSlot(place, part)}
          />
        </View>
      ))}
      {slots.length < MOST_SLOTS && (
        <Pressable accessibilityRole="button" style={styles.add} onPress={() => change({slots: withNextSlot(slots)})}>
          <Text style={styles.addText}>
            <Ic name="add" size={17} /> Başka bir zaman ekle
          </Text>
        </Pressable>
      )}

      <LimeHeading>KORT</LimeHeading>
      <Field
        placeholder="Örn. Caddebostan Tenis Kortları"
        maxLength={120}
        value={form.venue}
        onChange={venue => change({venue})}
      />
      <SwitchRow label="Kortu ayırttım" value={form.courtBooked} onChange={courtBooked => change({courtBooked})} />

      <LimeHeading>NOT (İSTEĞE BAĞLI)</LimeHeading>
      <Field
        placeholder="Rövanş zamanı!"
        maxLength={200}
        value={form.message}
        onChange={message => change({message})}
      />
      <LimePill busy={busy} style={styles.send} onPress={send}>
        <Ic name="flash" size={17} /> Meydan oku
      </LimePill>
      <Text style={styles.rule}>
        {`Rakibin 48 saat içinde zamanlardan birini seçip kabul eder ya da reddeder. Kabul ederse maç Maçlar sekmesine düşer; maçtan sonra skoru ikinizden biri girer. Puan normal maç gibi işler, sen kazanırsan +${CHALLENGE_BONUS} bonus.`}
      </Text>
    </>
  );
}

const styles = StyleSheet.create({
  slot: {gap: 10, padding: 14, borderRadius: 20, borderWidth: 1, borderColor: P.line, backgroundColor: P.card},
  head: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 10},
  option: {fontFamily: Font.bold, fontSize: 14, color: P.text},
  moment: {flex: 1, fontFamily: Font.medium, fontSize: 13, lineHeight: 18, color: P.muted, textAlign: 'right'},
  remove: {color: P.muted},
  add: {
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: 'rgba(255,255,255,0.35)',
  },
  addText: {fontFamily: Font.semibold, fontSize: 14, color: P.text},
  send: {marginTop: 10},
  rule: {fontFamily: Font.regular, fontSize: 13, lineHeight: 19, color: P.muted},
});
