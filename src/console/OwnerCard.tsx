import {StyleSheet, Text} from 'react-native';
import {A} from '@/admin/A';
import {adminStyles} from '@/admin/adminStyles';
import {Card} from '@/admin/Card';
import {useWrites} from '@/admin/useWrites';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {useMember} from '@/matches/useMembers';
import {adminSetTournamentOwner} from '@/tournaments/tournamentOperations';
import type {Tournament} from '@/tournaments/tournamentRecords';
import {MemberSearch} from './MemberSearch';

/** Names the member who may change what the tournament says. */
export function OwnerCard({tournament}: {tournament: Tournament}) {
  const {write} = useWrites();
  const ownerId = tournament.owner_id ?? tournament.created_by;
  const owner = useMember(ownerId);
  return (
    <Card style={styles.card}>
      <Text style={styles.title}>
        <Ic name="key-outline" size={15} />
        {'  Turnuva sahibi'}
      </Text>
      <Text style={adminStyles.muted}>
        {'Sahip, turnuva sayfasındaki "Bilgileri düzenle" ile bilgileri değiştirebilir. Şu an: '}
        <Text style={adminStyles.strong}>{ownerId ? (owner?.name ?? 'Üye') : 'Yok'}</Text>
      </Text>
      <MemberSearch
        placeholder="Yeni sahip için oyuncu ara"
        without={ownerId ? [ownerId] : []}
        action="Sahip yap"
        onPick={({id}) =>
          write('owner', {title: 'Sahip değiştirilemedi'}, () => adminSetTournamentOwner(tournament.id, id))
        }
      />
    </Card>
  );
}

const styles = StyleSheet.create({
  card: {gap: 8, marginTop: 10},
  title: {fontFamily: Font.black, fontSize: 15, color: A.accent},
});
