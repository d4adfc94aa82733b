import {router, useLocalSearchParams} from 'expo-router';
import {useState} from 'react';
import {ActivityIndicator, StyleSheet, Text, View} from 'react-native';
import {A} from '@/admin/A';
import {AdminButton} from '@/admin/AdminButton';
import {AdminPage} from '@/admin/AdminPage';
import {adminStyles} from '@/admin/adminStyles';
import {Card} from '@/admin/Card';
import {useWrites} from '@/admin/useWrites';
import {inServerTime} from '@/backend/serverTime';
import {ask} from '@/kit/ask';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {LoadFailed} from '@/kit/LoadFailed';
import {showAlert} from '@/kit/showAlert';
import {useFocusReload} from '@/kit/useFocusReload';
import {useOnceInFront} from '@/kit/useOnceInFront';
import {usePullRefresh} from '@/kit/usePullRefresh';
import {useWatched} from '@/kit/useWatched';
import {conditionsText} from '@/tournaments/eligibility';
import {formatDateTime} from '@/tournaments/localDateTime';
import {FORMAT_LABEL, feeText} from '@/tournaments/tournamentLabels';
import {adminCancelTournament, adminCloseGroups, adminStartDraw} from '@/tournaments/tournamentOperations';
import type {TournamentBundle, TournamentStatus} from '@/tournaments/tournamentRecords';
import {useTournament} from '@/tournaments/tournaments';
import {AddEntryCard} from './AddEntryCard';
import {OwnerCard} from './OwnerCard';
import {TournamentDecisions} from './TournamentDecisions';
import {TournamentEntries} from './TournamentEntries';
import {TournamentForm} from './TournamentForm';
import {TournamentLiveForm} from './TournamentLiveForm';

/** One tournament, as operators run it. */
export function AdminTournament() {
  const {id, edit} = useLocalSearchParams<{id: string; edit?: string}>();
  const {data, error, refetch, dataUpdatedAt} = useTournament(id, {watched: useWatched()});
  useFocusReload(refetch);
  const {control} = usePullRefresh({tint: A.accent});
  const [editing, setEditing] = useState(edit === '1');
  if (!data) {
    return (
      <AdminPage title="Turnuva">
        {error ? (
          <LoadFailed message={error.message} onRetry={refetch} />
        ) : (
          <ActivityIndicator color={A.accent} style={adminStyles.loading} />
        )}
      </AdminPage>
    );
  }
  const {tournament} = data;
  const {status, kind, format} = tournament;
  const stopEditing = () => setEditing(false);
  const form = {onCancel: stopEditing, onSaved: stopEditing};
  return (
    <AdminPage
      title={tournament.title}
      subtitle={`${kind} · ${FORMAT_LABEL[format]} · ${feeText(tournament)}`}
      refreshControl={control}
    >
      {error && <LoadFailed small message="Yenilenemedi; gördüklerin eski olabilir." onRetry={refetch} />}
      {editing && status === 'live' && <TournamentLiveForm tournament={tournament} {...form} />}
      {editing && status === 'registration' && <TournamentForm initial={tournament} {...form} />}
      {(!editing || status === 'finished' || status === 'cancelled') && (
        <StatusCard bundle={data} onEdit={() => setEditing(true)} />
      )}
      {status === 'registration' && <DrawCard bundle={data} />}
      <CloseGroups bundle={data} />
      {status !== 'registration' && <TournamentDecisions bundle={data} now={inServerTime(dataUpdatedAt)} />}
      <OwnerCard tournament={tournament} />
      {status === 'registration' && <AddEntryCard bundle={data} />}
      <TournamentEntries bundle={data} />
    </AdminPage>
  );
}

const STATUS: Record<TournamentStatus, string> = {
  registration: 'Kayıt açık',
  live: 'Sürüyor',
  finished: 'Bitti',
  cancelled: 'İptal',
};

function StatusCard({bundle: {tournament}, onEdit}: {bundle: TournamentBundle; onEdit: () => void}) {
  const {write, busy} = useWrites();
  const {id, status, draw_at} = tournament;
  const running = status === 'registration' || status === 'live';
  function cancel() {
    const question = 'Turnuva iptal edilir, katılımcılara bildirim gider. Oynanan maçların puanları değişmez.';
    ask('Turnuvayı iptal et', question, 'İptal et', () =>
      write('cancel', {title: 'İşlem yapılamadı'}, () => adminCancelTournament(id, '')),
    );
  }
  const dates = [
    `Son kayıt ${formatDateTime(tournament.reg_deadline)}`,
    draw_at && `kura ${formatDateTime(draw_at)}`,
    `tur ${tournament.round_days} gün`,
  ];
  return (
    <Card style={styles.card}>
      <Text style={adminStyles.text}>
        {'Durum: '}
        <Text style={adminStyles.strong}>{STATUS[status]}</Text>
      </Text>
      <Text style={adminStyles.muted}>{dates.filter(Boolean).join(' · ')}</Text>
      <Text style={adminStyles.muted}>{`Şart: ${conditionsText(tournament)} · kontenjan ${tournament.capacity}`}</Text>
      {tournament.prize && <Text style={adminStyles.muted}>{`Ödül: ${tournament.prize}`}</Text>}
      <View style={adminStyles.wrapRow}>
        {running && <AdminButton kind="blue" icon="create-outline" label="Düzenle" onPress={onEdit} />}
        <AdminButton
          kind="outline"
          icon="open-outline"
          label="Turnuva sayfası"
          onPress={() => router.push(`/tournament/${id}`)}
        />
        {tournament.draw_started_at && (
          <AdminButton
            kind="outline"
            icon="shuffle"
            label="Canlı kura"
            onPress={() => router.push(`/tournament/draw/${id}`)}
          />
        )}
        {running && (
          <AdminButton
            kind="danger"
            icon="close-circle-outline"
            label="İptal et"
            busy={busy('cancel')}
            onPress={cancel}
          />
        )}
      </View>
    </Card>
  );
}

const LEAST = {league: 'Lig için en az 3', groups: 'Grup usulü için en az 3', knockout: 'Eleme için en az 2'};

function DrawCard({bundle: {tournament, entries}}: {bundle: TournamentBundle}) {
  const {write, busy} = useWrites();
  const {id, format} = tournament;
  const count = (status: string) => entries.filter(entry => entry.status === status).length;
  const onceInFront = useOnceInFront();
  const [confirmed, unpaid, waiting] = [count('confirmed'), count('pending_payment'), count('waitlist')];
  async function start() {
    if (await write('draw', {title: 'İşlem yapılamadı'}, () => adminStartDraw(id))) {
      onceInFront(() => router.push(`/tournament/draw/${id}`));
    }
  }
  function askToStart() {
    const question = [
      `${confirmed} kesin kayıt kuraya girer.`,
      unpaid + waiting > 0 &&
        `Ödeme bekleyen ${unpaid} ve yedekteki ${waiting} kayıt kuranın dışında kalır, turnuvada oynayamaz.`,
      '30 saniye geri sayımdan sonra kura canlı açılır; katılımcılara bildirim gider. Kura geri alınamaz.',
    ];
    ask('Kurayı başlat', question.filter(Boolean).join(' '), 'Başlat', start, 'default');
  }
  return (
    <Card style={[styles.card, styles.draw]}>
      <Text style={styles.title}>
        <Ic name="shuffle" size={15} />
        {'  Kura'}
      </Text>
      <Text style={adminStyles.muted}>
        {`${confirmed} kesin · ${unpaid} ödeme bekliyor · ${waiting} yedek. ${LEAST[format]} kesin kayıt gerekir.`}
      </Text>
      <AdminButton
        kind="ok"
        icon="play-circle-outline"
        label="Kurayı başlat"
        busy={busy('draw')}
        onPress={askToStart}
      />
    </Card>
  );
}

/** Ends the group stage: the tree follows, or in a league the champion. */
function CloseGroups({bundle: {tournament, matches}}: {bundle: TournamentBundle}) {
  const {write, busy} = useWrites();
  const grouped = matches.some(({stage}) => stage === 'group') && !matches.some(({stage}) => stage === 'ko');
  if (tournament.status !== 'live' || !grouped) return null;
  const close = async (success: string) => {
    if (await write('groups', {title: 'İşlem yapılamadı'}, () => adminCloseGroups(tournament.id))) {
      showAlert('Tamam', success);
    }
  };
  const league = tournament.format === 'league';
  const askToEnd = () =>
    ask(
      'Ligi bitir',
      'Oynanmamış maçlar geçersiz sayılır; puan durumunda 1. olan şampiyon olur. Katılımcılara bildirim gider.',
      'Bitir',
      () => close('Lig bitti, şampiyon ilan edildi.'),
    );
  const askToClose = () =>
    ask(
      'Grup aşamasını kapat',
      'Oynanmamış grup maçları geçersiz sayılır; her gruptan ilk 2 eleme ağacına çıkar.',
      'Kapat',
      () => close('Eleme ağacı kuruldu.'),
    );
  return (
    <AdminButton
      kind="blue"
      icon={league ? 'trophy-outline' : 'git-network-outline'}
      label={league ? 'Ligi bitir, şampiyonu ilan et' : 'Grup aşamasını kapat, elemeyi kur'}
      busy={busy('groups')}
      onPress={league ? askToEnd : askToClose}
    />
  );
}

const styles = StyleSheet.create({
  card: {gap: 8},
  draw: {borderColor: A.ok},
  title: {fontFamily: Font.black, fontSize: 15, color: A.ok},
});
