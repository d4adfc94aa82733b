import {useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {A} from '@/admin/A';
import {AdminButton} from '@/admin/AdminButton';
import {adminStyles} from '@/admin/adminStyles';
import {Card} from '@/admin/Card';
import {Choices} from '@/admin/Choices';
import {TextField} from '@/admin/TextField';
import {useWrites} from '@/admin/useWrites';
import {ask} from '@/kit/ask';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {useChanges} from '@/kit/useChanges';
import type {MatchResult} from '@/matches/matchRecords';
import {ResultHead} from './ResultHead';
import {type Decision, sideThatWon, teamsText} from './teamText';

interface Props {
  result: MatchResult;
  onChanged: () => unknown;
  /** Opens the page where results are decided that a player objected to. */
  onDispute: () => void;
}

const WINNERS = [
  {value: 'A', label: 'Takım 1'},
  {value: 'B', label: 'Takım 2'},
  {value: 'D', label: 'Berabere'},
] as const;
const OUTCOME = {A: 'Takım 1 kazandı', B: 'Takım 2 kazandı', D: 'Berabere'};

/** A match played. An operator corrects its result or takes it out of the league. */
export function ResultCard({result, onChanged, onDispute}: Props) {
  const {write, busy} = useWrites();
  const [editing, setEditing] = useState(false);
  const teams = teamsText(result);
  const stored = result.score ?? '';

  async function revise(decision: Decision, score: string) {
    const revised = await write('revise', {title: 'Hata'}, backend =>
      backend.rpc('admin_revise_result', {result_id: result.id, decision, new_score: score}),
    );
    if (!revised) return;
    setEditing(false);
    await onChanged();
  }
  function askToVoid() {
    const question = 'Maç iptal edilecek; puana sayılmayacak ve verilen puanlar geri alınacak.';
    ask('Maçı iptal et', question, 'İptal et', () => revise('void', ''));
  }
  function askToCorrect(winner: 'A' | 'B' | 'D', score: string) {
    const outcome = winner === 'D' ? 'Berabere' : `${teams[winner]} kazandı`;
    const question = `Yeni sonuç: ${outcome}${score && ` · ${score}`}\nEski puanlar geri alınıp yenisi işlenecek.`;
    ask('Sonucu düzelt', question, 'Kaydet', () => revise(winner, score), 'default');
  }
  return (
    <Card style={styles.card}>
      <ResultHead result={result} />
      <Text style={adminStyles.strong}>
        {teams.A}
        <Text style={adminStyles.muted}>{'  vs  '}</Text>
        {teams.B}
      </Text>
      <Text style={adminStyles.muted}>
        {`Skor: ${stored || '—'} · ${OUTCOME[sideThatWon(result)]} · ${result.post?.venue ?? ''}`}
      </Text>
      {result.status === 'disputed' && (
        <Pressable accessibilityRole="link" hitSlop={8} onPress={onDispute}>
          <Text style={styles.link}>
            {'İtirazlı maçlarda karar ver '}
            <Ic name="chevron-forward" size={12} />
          </Text>
        </Pressable>
      )}
      {result.status === 'confirmed' && editing && (
        <Correction
          stored={{winner: sideThatWon(result), score: stored.replace(/\s*\(yarıda\)/i, '')}}
          busy={busy('revise')}
          onSave={askToCorrect}
          onClose={() => setEditing(false)}
        />
      )}
      {result.status === 'confirmed' && !editing && (
        <View style={adminStyles.row}>
          <AdminButton
            icon="create-outline"
            label="Düzenle"
            style={adminStyles.fill}
            onPress={() => setEditing(true)}
          />
          <AdminButton
            kind="danger"
            icon="close-circle-outline"
            label="İptal et"
            busy={busy('revise')}
            style={adminStyles.fill}
            onPress={askToVoid}
          />
        </View>
      )}
    </Card>
  );
}

interface CorrectionProps {
  stored: {winner: 'A' | 'B' | 'D'; score: string};
  busy: boolean;
  onSave: (winner: 'A' | 'B' | 'D', score: string) => void;
  onClose: () => void;
}

function Correction({stored, busy, onSave, onClose}: CorrectionProps) {
  const {form, change} = useChanges(stored);
  return (
    <>
      <Text style={adminStyles.label}>DOĞRU SKOR</Text>
      <TextField
        value={form.score}
        onChangeText={score => change({score})}
        placeholder="ör. 6-4 6-2"
        accessibilityLabel="Doğru skor"
      />
      <Text style={adminStyles.label}>KAZANAN</Text>
      <Choices options={WINNERS} value={form.winner} onChange={winner => change({winner})} />
      <View style={adminStyles.row}>
        <AdminButton
          icon="checkmark"
          label="Kaydet"
          busy={busy}
          style={adminStyles.fill}
          onPress={() => onSave(form.winner, form.score.trim())}
        />
        <AdminButton kind="outline" label="Vazgeç" style={adminStyles.fill} onPress={onClose} />
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  card: {gap: 8},
  link: {paddingVertical: 4, fontFamily: Font.bold, fontSize: 13, color: A.accent2},
});
