import {useState} from 'react';
import {StyleSheet, Text} from 'react-native';
import {A} from '@/admin/A';
import {adminStyles} from '@/admin/adminStyles';
import {Card} from '@/admin/Card';
import {Choices} from '@/admin/Choices';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {AdminTournamentMatch} from './AdminTournamentMatch';
import {type MatchEntry, MatchEntryForm, type MatchKind, NO_MATCH} from './MatchEntryForm';

const MODES = [
  {
    value: 'players',
    label: 'Oyuncularıyla maç',
    help: 'Oyuncuları sen seçersin. Sonucu yazarsan oynanmış maç olarak kaydedilir ve puan işler; yazmazsan kadrosu kesin yaklaşan maç olur.',
  },
  {
    value: 'listing',
    label: 'Açık ilan',
    help: 'Bir üye adına ilan açılır; ilk katılanlar kadroya girer, kadro maçtan 24 saat önce kesinleşir.',
  },
  {value: 'tournament', label: 'Turnuva maçı', help: null},
] as const;

/** Enters a match for the members. What was typed stays while the operator looks at the other kinds. */
export function AddMatch({onAdded}: {onAdded: (kind: MatchKind) => void}) {
  const [mode, setMode] = useState<(typeof MODES)[number]['value']>('players');
  const [form, setForm] = useState(NO_MATCH);
  const change = (part: Partial<MatchEntry>) => setForm(earlier => ({...earlier, ...part}));
  const help = MODES.find(({value}) => value === mode)?.help;
  return (
    <Card style={styles.card}>
      <Text role="heading" style={styles.title}>
        <Ic name="add-circle" size={16} />
        {'  Yeni maç'}
      </Text>
      <Choices options={MODES} value={mode} onChange={setMode} />
      {help && <Text style={adminStyles.muted}>{help}</Text>}
      {mode === 'tournament' ? (
        <AdminTournamentMatch onDone={() => onAdded('played')} />
      ) : (
        <MatchEntryForm mode={mode} form={form} change={change} onAdded={onAdded} />
      )}
    </Card>
  );
}

const styles = StyleSheet.create({
  card: {gap: 10},
  title: {fontFamily: Font.black, fontSize: 16, color: A.accent},
});
