import {ActivityIndicator, StyleSheet, Text, View} from 'react-native';
import {A} from '@/admin/A';
import {AdminButton} from '@/admin/AdminButton';
import {AdminList} from '@/admin/AdminList';
import {AdminPage} from '@/admin/AdminPage';
import {adminStyles} from '@/admin/adminStyles';
import {Card} from '@/admin/Card';
import {TextField} from '@/admin/TextField';
import {useRead} from '@/admin/useRead';
import {useWrites} from '@/admin/useWrites';
import {ask} from '@/kit/ask';
import {Ic} from '@/kit/Ic';
import {useChanges} from '@/kit/useChanges';
import {type MatchResult, RESULT_COLUMNS} from '@/matches/matchRecords';
import {ResultHead} from './ResultHead';
import {type Decision, sideThatWon, teamsText} from './teamText';

/** Results that a player objected to. An operator decides who won, or that the match doesn't count. */
export function AdminDisputes() {
  const {data, error, refetch} = useRead(['disputes'], backend =>
    backend
      .from('match_results')
      .select(RESULT_COLUMNS)
      .eq('status', 'disputed')
      .order('created_at', {ascending: false})
      .limit(100),
  );
  const disputes = data as MatchResult[] | undefined;
  return (
    <AdminPage title="İtirazlı maçlar" subtitle={disputes && `${disputes.length} maç karar bekliyor`}>
      <AdminList rows={disputes} error={error} onRetry={refetch} empty="İtirazlı maç yok.">
        {result => <Dispute key={result.id} result={result} onDecided={refetch} />}
      </AdminList>
    </AdminPage>
  );
}

const WINNER = {A: 'Takım 1', B: 'Takım 2', D: 'berabere'};

function Dispute({result, onDecided}: {result: MatchResult; onDecided: () => unknown}) {
  const {write, busy} = useWrites();
  const {form, change} = useChanges({score: result.score ?? ''});
  const {score} = form;
  const teams = teamsText(result, 'Oyuncu');
  const verdicts: Record<Decision, string> = {
    A: `Takım 1 kazandı (${teams.A})`,
    B: `Takım 2 kazandı (${teams.B})`,
    D: 'Berabere',
    void: 'Maç iptal, puana sayılmaz',
  };
  function decide(decision: Decision) {
    const winners = decision === 'D' && score === result.score && sideThatWon(result) !== 'D';
    const counted = decision === 'void' || winners ? '' : score.trim(); // a draw drops the winner's score
    const question = [verdicts[decision], counted && `Skor: ${counted}`, 'Puanlar buna göre işlenecek.'];
    ask('Karar ver', question.filter(Boolean).join('\n'), 'Onayla', async () => {
      const decided = await write('decision', {title: 'Karar'}, backend =>
        backend.rpc('admin_decide_result', {result_id: result.id, decision, new_score: counted}),
      );
      if (decided) await onDecided();
    });
  }
  return (
    <Card style={styles.card}>
      <ResultHead result={result} />
      <Text style={adminStyles.text}>
        <Text style={styles.first}>{'Takım 1  '}</Text>
        {teams.A}
      </Text>
      <Text style={adminStyles.text}>
        <Text style={styles.second}>{'Takım 2  '}</Text>
        {teams.B}
      </Text>
      <Text style={adminStyles.muted}>
        {`Girilen skor: ${result.score || '—'} · Kazanan: ${WINNER[sideThatWon(result)]}`}
      </Text>
      {result.dispute_reason ? (
        <Text style={styles.reason}>
          <Ic name="alert-circle" size={14} />
          {`  İtiraz sebebi: ${result.dispute_reason}`}
        </Text>
      ) : null}
      <Text style={adminStyles.label}>DOĞRU SKOR</Text>
      <TextField
        value={score}
        onChangeText={text => change({score: text})}
        placeholder="ör. 6-4 6-2"
        accessibilityLabel="Doğru skor"
      />
      {busy('decision') ? (
        <ActivityIndicator color={A.accent} />
      ) : (
        <View style={adminStyles.wrapRow}>
          <AdminButton kind="blue" label="Takım 1" style={styles.button} onPress={() => decide('A')} />
          <AdminButton kind="outline" label="Takım 2" style={styles.button} onPress={() => decide('B')} />
          <AdminButton kind="ok" label="Berabere" style={styles.button} onPress={() => decide('D')} />
          <AdminButton kind="danger" label="İptal" style={styles.button} onPress={() => decide('void')} />
        </View>
      )}
    </Card>
  );
}

const styles = StyleSheet.create({
  card: {gap: 8},
  first: {...adminStyles.strong, color: A.accent2},
  second: {...adminStyles.strong, color: A.accent},
  reason: {...adminStyles.text, color: A.danger},
  button: {flexGrow: 1, flexBasis: '40%'},
});
