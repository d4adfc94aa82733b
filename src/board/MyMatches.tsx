import {router} from 'expo-router';
import {type ReactNode, useMemo, useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {useAuth} from '@/account/AuthProvider';
import type {BoardTicket} from '@/board/rows/BoardTicket';
import type {MatchPhoto} from '@/board/rows/boardRows';
import {BoardSheets, type OpenedSheet} from '@/board/sheets/BoardSheets';
import {FilterSheet} from '@/board/sheets/FilterSheet';
import {MatchPhotoViewer} from '@/board/sheets/MatchPhotoViewer';
import {MatchTicket} from '@/board/ticket/MatchTicket';
import {PulseDot} from '@/board/ticket/PulseDot';
import {LIVE} from '@/board/ticket/ticketTexts';
import {isInArea} from '@/kit/areaScope';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {grouped} from '@/kit/grouped';
import {LoadFailed} from '@/kit/LoadFailed';
import {Loading} from '@/kit/Loading';
import {Notice} from '@/kit/Notice';
import {SectionCard, type SectionRow} from '@/kit/SectionCard';
import {SectionScreen} from '@/kit/SectionScreen';
import {Sheet} from '@/kit/Sheet';
import {useFocusReload} from '@/kit/useFocusReload';
import {useInTime} from '@/kit/useInTime';
import {usePullRefresh} from '@/kit/usePullRefresh';
import {TrainingStrip} from '@/lessons/TrainingStrip';
import {useTrainings} from '@/lessons/trainings';
import {useMatches} from '@/matches/MatchesProvider';
import {BoardControls, type SheetName} from './BoardControls';
import {type BoardFilters, type BoardItem, boardItems, filterCount, filtered, NO_FILTERS} from './boardFilters';
import {FilterBar} from './FilterBar';

interface Props {
  tickets: BoardTicket[];
  loading?: boolean;
  /** Loads again what could not be loaded; absent while all is well. */
  onRetry?: () => void;
  /** In the header. */
  ticker?: ReactNode;
  /** The listing of the match that a link names. It stands first and opened, until the member filters the board. */
  linkedId?: string;
  /** Above the board. */
  inbox?: ReactNode;
  /** The linked match has something in the inbox, which stands above it then. */
  inboxFirst?: boolean;
  /** Below it: the listings that live on this device only. */
  listings?: SectionRow[];
}

type Row = BoardItem | {key: string; listing: SectionRow; expanded?: never};

const NO_LISTINGS: SectionRow[] = [];
const NO_TICKETS: BoardTicket[] = [];

/** The matches tab: the board with its filters, and whatever its tickets open. */
export function MyMatches(props: Props) {
  const {tickets: known, loading, onRetry, linkedId, inbox, inboxFirst, listings = NO_LISTINGS} = props;
  const points = useMatches(state => state.playerPoints);
  const {data: trainings, isFetched: trainingsRead, refetch: reloadTrainings} = useTrainings();
  useFocusReload(reloadTrainings);
  const strip = useInTime(trainings !== undefined);
  const {control} = usePullRefresh();
  const [filters, setFilters] = useState(NO_FILTERS);
  const [filtering, setFiltering] = useState(false);
  // By its listing: a match stays open when its result takes the place of the listing.
  const [expandedId, setExpandedId] = useState(linkedId ?? null);
  const [opened, setOpened] = useState<OpenedSheet | null>(null);
  const [photo, setPhoto] = useState<MatchPhoto | null>(null);
  const controls = useMemo(
    () => ({
      toggle: ({postId}: BoardTicket) => setExpandedId(now => (now === postId ? null : postId)),
      openSheet: (name: SheetName, card: BoardTicket) => setOpened({name, card}),
      openPhoto: setPhoto,
    }),
    [],
  );

  // All shows at once: what came later would push the rest away.
  const waiting = loading || (strip === 'waiting' && !trainingsRead);
  const tickets = waiting ? NO_TICKETS : known;
  const linked = filterCount(filters) ? undefined : tickets.find(({postId}) => postId === linkedId);
  const shown = useMemo(() => filtered(tickets, filters), [tickets, filters]);
  const rows = useMemo<Row[]>(
    () => [
      ...boardItems(shown.filter(ticket => ticket !== linked)),
      ...listings.map(listing => ({key: `listing ${listing.key}`, listing})),
    ],
    [shown, linked, listings],
  );
  const renderRow = (row: Row) => <BoardRow row={row} expandedId={expandedId} />;

  return (
    <BoardControls value={controls}>
      <SectionScreen
        theme="night"
        title="Maçlar"
        subtitle={`Maçlarını takip et. Güncel PELTO puanın: ${grouped(points)}.`}
        refreshControl={control}
        headerTicker={props.ticker}
        middleContent={
          waiting ? (
            <Loading />
          ) : (
            <>
              {inboxFirst && inbox}
              {linked && renderRow({key: linked.key, ticket: linked})}
              {!inboxFirst && inbox}
              <View style={styles.top}>
                <FilterBar filters={filters} onOpen={() => setFiltering(true)} onClear={() => setFilters(NO_FILTERS)} />
                {onRetry && tickets.length > 0 && (
                  <LoadFailed small message="Maçlar güncellenemedi." onRetry={onRetry} />
                )}
                {tickets.length > 0 && !shown.length && <NoMatch filters={filters} />}
                {strip === 'shown' && <Trainings />}
                {!tickets.length &&
                  (onRetry ? <LoadFailed message="Maçlar yüklenemedi." onRetry={onRetry} /> : <EmptyCard />)}
              </View>
            </>
          )
        }
        data={rows}
        renderItem={renderRow}
      />
      <Sheet visible={filtering} onClose={() => setFiltering(false)}>
        <FilterSheet tickets={tickets} filters={filters} onChange={setFilters} onClose={() => setFiltering(false)} />
      </Sheet>
      <BoardSheets
        opened={opened}
        tickets={tickets}
        onOpen={controls.openSheet}
        onClose={closed => setOpened(now => (now === closed ? null : now))}
      />
      <MatchPhotoViewer photo={photo} onClose={() => setPhoto(null)} />
    </BoardControls>
  );
}

function BoardRow({row, expandedId}: {row: Row; expandedId: string | null}) {
  if ('listing' in row) {
    return (
      <View style={styles.listing}>
        <SectionCard raised row={row.listing} />
      </View>
    );
  }
  if ('ticket' in row) {
    return (
      <View style={styles.ticket}>
        <MatchTicket card={row.ticket} expanded={row.ticket.postId === expandedId} />
      </View>
    );
  }
  const {stage, title, count} = row.head;
  const live = stage === 'playing';
  return (
    <View style={styles.head}>
      {live && <PulseDot />}
      <Text role="heading" style={[styles.title, live && styles.live]}>
        {title}
      </Text>
      <Text style={styles.count}>{count}</Text>
    </View>
  );
}

/** The group trainings of the member's district; of every district while they have named none. */
function Trainings() {
  const {profile} = useAuth();
  return <TrainingStrip inArea={place => !profile?.district || isInArea(place, profile, 'district')} />;
}

const NoMatch = ({filters: {date}}: {filters: BoardFilters}) => (
  <Text style={[styles.dashed, styles.noMatch]}>
    {date ? `${date.slice(0, 5).replace('.', ' ')} tarihinde` : 'Bu filtreye uyan'} maç yok.
  </Text>
);

const EmptyCard = () => (
  <View style={styles.dashed}>
    <Notice
      icon="tennisball-outline"
      title="Henüz maçın yok"
      message="Kadrosu kesinleşen, kortta olan ve oynadığın maçlar burada listelenir."
      actionIcon="add"
      actionLabel="Maç oluştur"
      onAction={() => router.push('/create-match')}
    />
  </View>
);

const styles = StyleSheet.create({
  top: {gap: 14, marginBottom: 6},
  head: {flexDirection: 'row', alignItems: 'center', gap: 8, marginTop: 10, marginBottom: 10},
  title: {fontFamily: Font.extrabold, fontSize: 13, lineHeight: 18, letterSpacing: 1, color: color.text},
  live: {color: LIVE},
  count: {fontFamily: Font.bold, fontSize: 13, lineHeight: 18, color: color.faint},
  ticket: {marginBottom: 8},
  listing: {marginTop: 11},
  dashed: {borderRadius: 18, borderWidth: 1, borderStyle: 'dashed', borderColor: 'rgba(255,255,255,0.22)'},
  noMatch: {padding: 16, fontFamily: Font.medium, fontSize: 14, textAlign: 'center', color: color.soft},
});
