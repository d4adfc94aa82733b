import {router} from 'expo-router';
import {useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {A} from '@/admin/A';
import {AdminButton} from '@/admin/AdminButton';
import {AdminList} from '@/admin/AdminList';
import {AdminPage} from '@/admin/AdminPage';
import {adminStyles} from '@/admin/adminStyles';
import {Card} from '@/admin/Card';
import {SectionLabel} from '@/admin/SectionLabel';
import {Tag} from '@/admin/Tag';
import {useRead} from '@/admin/useRead';
import type {Backend} from '@/admin/useWrites';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {useOnceInFront} from '@/kit/useOnceInFront';
import {usePullRefresh} from '@/kit/usePullRefresh';
import {formatDateTime} from '@/tournaments/localDateTime';
import {FORMAT_LABEL, feeText} from '@/tournaments/tournamentLabels';
import type {Tournament, TournamentListItem, TournamentStatus} from '@/tournaments/tournamentRecords';
import {fetchAllRequests} from '@/tournaments/tournamentRequests';
import {withTaken} from '@/tournaments/tournaments';
import {RequestCard} from './RequestCard';
import {TournamentForm} from './TournamentForm';

const STATUS: Record<TournamentStatus, {label: string; tone: string}> = {
  registration: {label: 'KAYIT', tone: A.accent2},
  live: {label: 'SÜRÜYOR', tone: A.ok},
  finished: {label: 'BİTTİ', tone: '#8A94A8'},
  cancelled: {label: 'İPTAL', tone: A.danger},
};

async function readTournaments(backend: Backend) {
  const {data, error} = await backend
    .from('tournaments')
    .select('*, tournament_entries(status)')
    .order('created_at', {ascending: false})
    .limit(100);
  if (error) return {data, error};
  const rows = data.map(({tournament_entries, ...tournament}) =>
    withTaken(tournament as unknown as Tournament, tournament_entries),
  );
  return {data: rows, error};
}

/** Where operators open tournaments, reach each one's page and answer members who want one of their own. */
export function AdminTournaments() {
  const tournaments = useRead(['tournaments'], readTournaments);
  const requests = useRead(['tournament-requests'], async () => ({data: await fetchAllRequests(), error: null}));
  const [opening, setOpening] = useState(false);
  const onceInFront = useOnceInFront();
  const [withDecided, setWithDecided] = useState(false);
  const {control} = usePullRefresh({tint: A.accent});
  const pending = requests.data?.filter(({status}) => status === 'pending');
  const decided = (requests.data?.length ?? 0) - (pending?.length ?? 0);
  const manage = (id: string) => router.push(`/admin/tournament/${id}`);
  return (
    <AdminPage title="Turnuvalar" subtitle="Aç, kayıtları yönet, kurayı başlat" refreshControl={control}>
      {opening ? (
        <TournamentForm
          onCancel={() => setOpening(false)}
          onSaved={({id}) => {
            setOpening(false);
            onceInFront(() => manage(id));
          }}
        />
      ) : (
        <AdminButton icon="add-circle-outline" label="Yeni turnuva aç" onPress={() => setOpening(true)} />
      )}

      <SectionLabel>{pending?.length ? `BAŞVURULAR · ${pending.length} BEKLİYOR` : 'BAŞVURULAR'}</SectionLabel>
      {(!pending?.length && decided > 0 && !withDecided) || (
        <AdminList
          rows={withDecided ? requests.data : pending}
          error={requests.error}
          onRetry={requests.refetch}
          empty="Henüz turnuva başvurusu yok."
        >
          {request => <RequestCard key={request.id} request={request} onDecided={requests.refetch} />}
        </AdminList>
      )}
      {decided > 0 && (
        <Pressable accessibilityRole="button" hitSlop={10} onPress={() => setWithDecided(!withDecided)}>
          <Text style={styles.link}>
            {withDecided ? 'Sadece bekleyenleri göster' : 'Sonuçlanan başvuruları da göster'}
          </Text>
        </Pressable>
      )}

      <SectionLabel>TÜM TURNUVALAR</SectionLabel>
      <AdminList
        rows={tournaments.data}
        error={tournaments.error}
        onRetry={tournaments.refetch}
        empty="Henüz turnuva yok."
      >
        {tournament => (
          <TournamentRow key={tournament.id} tournament={tournament} onPress={() => manage(tournament.id)} />
        )}
      </AdminList>
    </AdminPage>
  );
}

function TournamentRow({tournament, onPress}: {tournament: TournamentListItem; onPress: () => void}) {
  const {status, taken, capacity, title, kind, format, reg_deadline} = tournament;
  return (
    <Pressable accessibilityRole="button" onPress={onPress}>
      <Card>
        <View style={styles.head}>
          <Tag {...STATUS[status]} />
          <Text style={adminStyles.muted}>{`${taken}/${capacity} · ${feeText(tournament)}`}</Text>
        </View>
        <Text style={adminStyles.strong}>{title}</Text>
        <Text style={adminStyles.muted}>
          {`${kind} · ${FORMAT_LABEL[format]} · son kayıt ${formatDateTime(reg_deadline)}`}
        </Text>
        <Text style={styles.link}>
          {'Yönet  '}
          <Ic name="chevron-forward" size={12} />
        </Text>
      </Card>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  head: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between'},
  link: {paddingVertical: 4, fontFamily: Font.bold, fontSize: 13, color: A.accent2},
});
