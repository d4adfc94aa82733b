import {useState} from 'react';
import {StyleSheet, Text} from 'react-native';
import {A} from '@/admin/A';
import {AdminButton} from '@/admin/AdminButton';
import {adminStyles} from '@/admin/adminStyles';
import {Card} from '@/admin/Card';
import {useWrites} from '@/admin/useWrites';
import {Font} from '@/kit/Font';
import {grouped} from '@/kit/grouped';
import {Ic} from '@/kit/Ic';
import type {Unranked} from '@/matches/players';
import {entryPlayers} from '@/tournaments/entryName';
import {adminAddTournamentEntry} from '@/tournaments/tournamentOperations';
import type {TournamentBundle} from '@/tournaments/tournamentRecords';
import {MemberSearch} from './MemberSearch';
import {PickedMembers} from './PickedMembers';

/** Enters a player, or a pair, in the members' place. */
export function AddEntryCard({bundle: {tournament, entries}}: {bundle: TournamentBundle}) {
  const {write, busy} = useWrites();
  const [picked, setPicked] = useState<Unranked[]>([]);
  const doubles = tournament.kind === 'Çiftler';
  const needed = doubles ? 2 : 1;
  const taken = entries.filter(({status}) => status !== 'withdrawn').flatMap(entryPlayers);
  async function add() {
    const [player, partner] = picked;
    if (!player) return;
    const added = await write('add', {title: 'Oyuncu eklenemedi'}, () =>
      adminAddTournamentEntry(tournament.id, player.id, partner?.id ?? null),
    );
    if (added) setPicked([]);
  }
  return (
    <Card style={styles.card}>
      <Text style={styles.title}>
        <Ic name="person-add-outline" size={15} />
        {doubles ? '  Takım ekle' : '  Oyuncu ekle'}
      </Text>
      <Text style={adminStyles.muted}>
        {doubles ? 'İki oyuncuyu seç.' : 'Oyuncuyu seç.'}
        {' Ücretli turnuvada yeni kayıt ödeme bekler; kesinleşmeden oynayamaz.'}
      </Text>
      <PickedMembers members={picked} onChange={setPicked} />
      {picked.length < needed && (
        <MemberSearch
          placeholder={picked.length ? 'Partneri ara' : 'İsim ya da @kullanıcı adı ara'}
          describe={({district, points}) => [district, `${grouped(points)} puan`].filter(Boolean).join(' · ')}
          without={[...taken, ...picked.map(({id}) => id)]}
          onPick={member => setPicked([...picked, member])}
        />
      )}
      <AdminButton
        kind="ok"
        icon="add-circle-outline"
        label={doubles ? 'Takımı ekle' : 'Oyuncuyu ekle'}
        disabled={picked.length < needed}
        busy={busy('add')}
        onPress={add}
      />
    </Card>
  );
}

const styles = StyleSheet.create({
  card: {gap: 8},
  title: {fontFamily: Font.black, fontSize: 15, color: A.accent},
});
