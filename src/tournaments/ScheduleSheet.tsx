import {useState} from 'react';
import {ActivityIndicator, ScrollView, StyleSheet, Text} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {serverNow} from '@/backend/serverTime';
import {COURT_TIMES, type ComingMoment, momentOf} from '@/kit/comingMoment';
import {MONTHS, SHORT_WEEKDAYS} from '@/kit/dateText';
import {Field} from '@/kit/Field';
import {Font} from '@/kit/Font';
import {GlassSheet} from '@/kit/GlassSheet';
import {glass, glassText} from '@/kit/glass';
import {openTab} from '@/kit/openTab';
import {P} from '@/kit/P';
import {Pressable} from '@/kit/Pressable';
import {Sheet} from '@/kit/Sheet';
import {Strip} from '@/kit/Strip';
import {CELL_WIDTH, StripCell} from '@/kit/StripCell';
import {showAlert} from '@/kit/showAlert';
import {useCloseThen} from '@/kit/useCloseThen';
import {useOnceInFront} from '@/kit/useOnceInFront';
import {scheduleTournamentMatch} from './tournamentOperations';
import type {TournamentOpponentRow} from './tournamentRecords';

const DAYS = Array.from({length: 21}, (_, day) => day);
const TIMES = [...COURT_TIMES, '23:00'];
/** A match is fixed at least this long before it begins. */
const AHEAD_MS = 1_800_000;

interface Props {
  open: boolean;
  /** Stays while the sheet goes away. */
  opponent: TournamentOpponentRow | null;
  onClose: () => void;
}

/** Day, hour and court of a tournament match. Day and hour stay chosen for the next opponent. */
export function ScheduleSheet({open, opponent, onClose}: Props) {
  const [moment, setMoment] = useState<ComingMoment>({day: 1, time: '19:00'});
  const [busy, setBusy] = useState(false);
  const {closeThen, onDismiss} = useCloseThen(onClose);
  const onceInFront = useOnceInFront();

  async function save(at: Date, venue: string) {
    if (!opponent) return;
    setBusy(true);
    const {tournament_id, opp_entry, opp_name} = opponent;
    const {error} = await scheduleTournamentMatch(tournament_id, opp_entry, at.toISOString(), venue);
    setBusy(false);
    if (error) return showAlert('Maç kurulamadı', error);
    closeThen(() =>
      onceInFront(() =>
        showAlert('Maç kuruldu', `${opp_name} ile maçın Maçlar sekmesinde. Rakibine bildirim gitti.`, [
          {text: 'Tamam'},
          {text: 'Maçlara git', onPress: () => openTab('/matches')},
        ]),
      ),
    );
  }
  return (
    <Sheet visible={open} onClose={() => !busy && onClose()} onDismiss={onDismiss}>
      {opponent && (
        <Form
          opponent={opponent}
          moment={moment}
          busy={busy}
          onChange={part => setMoment(known => ({...known, ...part}))}
          onSave={save}
        />
      )}
    </Sheet>
  );
}

interface FormProps {
  opponent: TournamentOpponentRow;
  moment: ComingMoment;
  busy: boolean;
  onChange: (part: Partial<ComingMoment>) => void;
  onSave: (at: Date, venue: string) => void;
}

function Form({opponent, moment, busy, onChange, onSave}: FormProps) {
  const insets = useSafeAreaInsets();
  const [opened] = useState(() => new Date(serverNow()));
  const [venue, setVenue] = useState('');

  function save() {
    const at = momentOf(moment, opened);
    if (at.getTime() - serverNow() < AHEAD_MS) return showAlert('Saat', 'Maç saati en az 30 dakika sonra olmalı.');
    if (!venue.trim()) return showAlert('Kort', 'Maçın oynanacağı kortu yaz.');
    onSave(at, venue.trim());
  }
  return (
    <GlassSheet
      title="Maç kur"
      subtitle={`${opponent.title} · rakip: ${opponent.opp_name}`}
      bottomInset={insets.bottom}
      style={styles.sheet}
    >
      <ScrollView keyboardShouldPersistTaps="handled" style={styles.scroll} contentContainerStyle={styles.form}>
        <Text style={styles.label}>GÜN</Text>
        <Strip width={CELL_WIDTH} chosen={moment.day}>
          {DAYS.map(day => {
            const date = momentOf({...moment, day}, opened);
            const name = day ? SHORT_WEEKDAYS[date.getDay()] : 'Bugün';
            return (
              <StripCell key={day} selected={day === moment.day} onPress={() => onChange({day})}>
                {`${name}\n${date.getDate()}\n${MONTHS[date.getMonth()]?.slice(0, 3)}`}
              </StripCell>
            );
          })}
        </Strip>
        <Text style={styles.label}>SAAT</Text>
        <Strip width={CELL_WIDTH} chosen={TIMES.indexOf(moment.time)}>
          {TIMES.map(time => (
            <StripCell key={time} selected={time === moment.time} onPress={() => onChange({time})}>
              {time}
            </StripCell>
          ))}
        </Strip>
        <Text style={styles.label}>KORT</Text>
        <Field placeholder="Örn. Caddebostan Tenis Kulübü, Kort 2" maxLength={80} value={venue} onChange={setVenue} />
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="Maçı kur"
          accessibilityState={{busy, disabled: busy}}
          disabled={busy}
          style={({pressed}) => [styles.save, pressed && styles.pressed]}
          onPress={save}
        >
          {busy ? <ActivityIndicator color={P.lime} /> : <Text style={styles.saveText}>Maçı kur</Text>}
        </Pressable>
      </ScrollView>
    </GlassSheet>
  );
}

const styles = StyleSheet.create({
  sheet: {maxHeight: '100%'},
  scroll: {flexGrow: 0, flexShrink: 1},
  form: {gap: 10, paddingBottom: 8},
  label: {marginTop: 4, fontFamily: Font.extrabold, fontSize: 11.5, letterSpacing: 1.2, color: P.lime},
  save: {
    height: 54,
    alignItems: 'center',
    justifyContent: 'center',
    marginTop: 8,
    borderRadius: 27,
    ...glass.primary,
  },
  pressed: {opacity: 0.85},
  saveText: {fontFamily: Font.bold, fontSize: 16.5, color: glassText.primary},
});
