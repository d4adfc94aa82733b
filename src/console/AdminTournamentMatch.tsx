import {useState} from 'react';
import {ActivityIndicator, StyleSheet, Text} from 'react-native';
import {A} from '@/admin/A';
import {AdminButton} from '@/admin/AdminButton';
import {AdminList} from '@/admin/AdminList';
import {adminStyles} from '@/admin/adminStyles';
import {Choices} from '@/admin/Choices';
import {TextField} from '@/admin/TextField';
import {useRead} from '@/admin/useRead';
import {useWrites} from '@/admin/useWrites';
import {LoadFailed} from '@/kit/LoadFailed';
import {showAlert} from '@/kit/showAlert';
import {entryName} from '@/tournaments/entryName';
import {parseLocalDateTime} from '@/tournaments/localDateTime';
import {adminAddTournamentMatchResult} from '@/tournaments/tournamentOperations';
import type {TournamentBundle, TournamentEntry, WinnerCode} from '@/tournaments/tournamentRecords';
import {useTournament} from '@/tournaments/tournaments';
import {owedMatches} from './owedMatches';
import {WhenFields} from './WhenFields';

/** Enters a tournament match that was played outside the app. */
export function AdminTournamentMatch({onDone}: {onDone: () => void}) {
  const {data, error, refetch} = useRead(['open-tournaments'], backend =>
    backend
      .from('tournaments')
      .select('id, title, kind, format, status')
      .in('status', ['registration', 'live'])
      .order('created_at', {ascending: false}),
  );
  const [chosen, setChosen] = useState<string>();
  const tournament = useTournament(chosen);
  return (
    <>
      <Text style={adminStyles.muted}>
        Uygulama dışında oynanmış turnuva maçını ekle. Sonuç turnuvanın puan tablosuna işler ve puan normal maç gibi
        PELTO sıralamasına da yansır. Lig usulünde kura gerekmez; eleme turnuvalarında maçlar kurayla oluşur.
      </Text>
      <Text style={adminStyles.label}>TURNUVA</Text>
      <AdminList
        rows={data && (data.length ? [data] : [])}
        error={error}
        onRetry={refetch}
        empty="Açık ya da süren turnuva yok."
      >
        {tournaments => (
          <Choices
            key="tournaments"
            options={tournaments.map(({id, title}) => ({value: id, label: title}))}
            value={chosen}
            onChange={setChosen}
          />
        )}
      </AdminList>
      {chosen && !tournament.data && !tournament.error && <ActivityIndicator color={A.accent} />}
      {chosen && !tournament.data && tournament.error && (
        <LoadFailed small message={tournament.error.message} onRetry={tournament.refetch} />
      )}
      {chosen && tournament.data && <MatchForm key={chosen} bundle={tournament.data} onDone={onDone} />}
    </>
  );
}

const entryOption = (entry: TournamentEntry) => ({
  value: entry.id,
  label: `${entryName(entry, true)}${entry.status === 'pending_payment' ? ' · ödeme bekliyor' : ''}`,
});

function MatchForm({bundle, onDone}: {bundle: TournamentBundle; onDone: () => void}) {
  const {write, busy} = useWrites();
  const {eligible, first, opponentsOf} = owedMatches(bundle);
  const [ids, setIds] = useState<{a?: string; b?: string}>({});
  const [winner, setWinner] = useState<WinnerCode>('A');
  const [score, setScore] = useState('');
  const [when, setWhen] = useState({date: '', time: '19:00'});
  const teamA = first.find(({id}) => id === ids.a);
  const others = teamA ? opponentsOf(teamA) : [];
  const teamB = others.find(({id}) => id === ids.b);

  async function save() {
    const alert = (text: string) => showAlert('Turnuva maçı', text);
    if (!teamA || !teamB) return alert('Turnuvayı ve iki takımı seç.');
    if (!/\d+-\d+/.test(score)) return alert("Skoru takım 1'in açısından yaz (örn. 6-4 3-6 10-8).");
    const dated = when.date.trim() !== '';
    const playedAt = dated ? parseLocalDateTime(when.date, when.time) : null;
    if (dated && !playedAt) return alert('Tarihi GG.AA.YYYY ve saati SS:DD olarak yaz.');
    const saved = await write('save', {title: 'Kaydedilemedi'}, () =>
      adminAddTournamentMatchResult({
        tournamentId: bundle.tournament.id,
        entryA: teamA.id,
        entryB: teamB.id,
        winner,
        score: score.trim(),
        playedAt,
      }),
    );
    if (!saved) return;
    const names = `${entryName(teamA, true)} - ${entryName(teamB, true)}`;
    showAlert('Kaydedildi', `${names} maçı turnuvaya işlendi; puanlar PELTO sıralamasına da yansıdı.`);
    onDone();
  }
  return (
    <>
      <Text style={adminStyles.label}>TAKIM 1</Text>
      {first.length === 0 && (
        <Text style={adminStyles.muted}>
          {eligible.length < 2 ? 'Maç için en az iki kayıtlı takım gerekli.' : 'Oynanmamış maç kalmadı.'}
        </Text>
      )}
      <Choices options={first.map(entryOption)} value={ids.a} onChange={a => setIds({a})} />
      {eligible.some(({status}) => status === 'pending_payment') && (
        <Text style={styles.note}>
          Kaydı henüz kesinleşmemiş takımlar için de maç ekleyebilirsin; ödeme şartı oyuncular için sürer.
        </Text>
      )}
      {teamA && (
        <>
          <Text style={adminStyles.label}>TAKIM 2</Text>
          <Choices options={others.map(entryOption)} value={ids.b} onChange={b => setIds({...ids, b})} />
        </>
      )}
      {teamA && teamB && (
        <>
          <Text style={adminStyles.label}>KAZANAN</Text>
          <Choices
            options={[
              {value: 'A', label: entryName(teamA, true)},
              {value: 'B', label: entryName(teamB, true)},
              {value: 'D', label: 'Berabere'},
            ]}
            value={winner}
            onChange={setWinner}
          />
          <Text style={adminStyles.label}>SKOR (TAKIM 1'İN AÇISINDAN)</Text>
          <TextField value={score} onChangeText={setScore} placeholder="Örn. 6-4 3-6 10-8" accessibilityLabel="Skor" />
          <Text style={adminStyles.label}>OYNANDIĞI TARİH (İSTEĞE BAĞLI)</Text>
          <WhenFields {...when} onChange={part => setWhen(typed => ({...typed, ...part}))} />
          <AdminButton
            kind="ok"
            icon="checkmark-circle-outline"
            label="Turnuva maçını kaydet"
            busy={busy('save')}
            onPress={save}
          />
        </>
      )}
    </>
  );
}

const styles = StyleSheet.create({note: {...adminStyles.muted, color: A.accent}});
