import {router, useLocalSearchParams} from 'expo-router';
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdminButton} from '@/admin/AdminButton';
import {AdminList} from '@/admin/AdminList';
import {AdminPage} from '@/admin/AdminPage';
import {Choices} from '@/admin/Choices';
import {useHeld} from '@/admin/useHeld';
import {useRead} from '@/admin/useRead';
import type {Backend} from '@/admin/useWrites';
import {reload} from '@/backend/reload';
import {type MatchPost, type MatchResult, POST_COLUMNS, RESULT_COLUMNS} from '@/matches/matchRecords';
import {AddMatch} from './AddMatch';
import {ListingCard, type ListingForm} from './ListingCard';
import type {MatchKind} from './MatchEntryForm';
import {ResultCard} from './ResultCard';

const KINDS: {value: MatchKind; label: string}[] = [
  {value: 'confirmed', label: 'Kadrosu kesin'},
  {value: 'open', label: 'Açık ilanlar'},
  {value: 'played', label: 'Oynanmış'},
];

/** The next match first, then those that have begun, the latest first. */
async function readListings(backend: Backend, kind: MatchKind) {
  const read = (ahead: boolean) => {
    const listings = backend.from('match_posts').select(POST_COLUMNS);
    const wanted =
      kind === 'open'
        ? listings.is('roster_confirmed_at', null).eq('status', 'open')
        : listings.not('roster_confirmed_at', 'is', null).not('status', 'in', '(cancelled,completed)');
    return wanted
      .filter('expires_at', ahead ? 'gt' : 'lte', 'now')
      .order('expires_at', {ascending: ahead})
      .order('id') // many begin at the same hour
      .limit(100);
  };
  const [ahead, begun] = await Promise.all([read(true), read(false)]);
  if (ahead.error || begun.error) return {data: null, error: ahead.error ?? begun.error};
  return {data: [...ahead.data, ...begun.data] as MatchPost[], error: null};
}

const readResults = (backend: Backend) =>
  backend
    .from('match_results')
    .select(RESULT_COLUMNS)
    .in('status', ['confirmed', 'disputed'])
    .order('created_at', {ascending: false})
    .limit(100);

/** Matches ahead and matches played, and the form that adds one. */
export function AdminMatches() {
  const {kind: asked} = useLocalSearchParams<{kind?: string}>();
  const [kind, setKind] = useState<MatchKind>(asked === 'open' || asked === 'played' ? asked : 'confirmed');
  const [adding, setAdding] = useState(false);
  return (
    <AdminPage title="Maçlar" subtitle="Düzenle, iptal et, yeni maç ekle">
      <View style={styles.head}>
        <AdminButton
          kind={adding ? 'outline' : 'solid'}
          icon={adding ? 'close' : 'add-circle-outline'}
          label={adding ? 'Maç eklemeyi kapat' : 'Maç ekle'}
          onPress={() => setAdding(!adding)}
        />
        {adding && (
          <AddMatch
            onAdded={added => {
              setAdding(false);
              setKind(added);
              reload(['console', 'matches']);
            }}
          />
        )}
        <Choices options={KINDS} value={kind} onChange={setKind} />
      </View>
      {kind === 'played' ? <Results /> : <Listings key={kind} kind={kind} />}
    </AdminPage>
  );
}

function Listings({kind}: {kind: MatchKind}) {
  const {data, error, refetch} = useRead(['matches', kind], backend => readListings(backend, kind));
  /** The form that is open in a listing, by the listing's id. */
  const [forms, setForms] = useState<Record<string, ListingForm | undefined>>({});
  const [listings, show] = useHeld(data, Object.values(forms).some(Boolean));
  /** Brings in what became of one listing, while the others may be held. */
  async function showChanged(id: string) {
    const {data: latest} = await refetch();
    const changed = latest?.filter(listing => listing.id === id);
    if (changed) show(shown => shown?.flatMap(listing => (listing.id === id ? changed : listing)));
  }
  return (
    <AdminList rows={listings} error={error} onRetry={refetch} empty="Bu görünümde maç yok.">
      {listing => (
        <ListingCard
          key={listing.id}
          listing={listing}
          open={forms[listing.id]}
          onOpen={form => setForms(others => ({...others, [listing.id]: form}))}
          onChanged={() => showChanged(listing.id)}
        />
      )}
    </AdminList>
  );
}

function Results() {
  const {data, error, refetch} = useRead(['matches', 'played'], readResults);
  return (
    <AdminList rows={data as MatchResult[] | undefined} error={error} onRetry={refetch} empty="Oynanmış maç yok.">
      {result => (
        <ResultCard
          key={result.id}
          result={result}
          onChanged={refetch}
          onDispute={() => router.push('/admin/disputes')}
        />
      )}
    </AdminList>
  );
}

const styles = StyleSheet.create({head: {gap: 12, marginBottom: 14}});
