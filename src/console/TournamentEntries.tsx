import {StyleSheet, Text, View} from 'react-native';
import {A} from '@/admin/A';
import {AdminButton} from '@/admin/AdminButton';
import {adminStyles} from '@/admin/adminStyles';
import {Card} from '@/admin/Card';
import {SectionLabel} from '@/admin/SectionLabel';
import {useWrites} from '@/admin/useWrites';
import {ask} from '@/kit/ask';
import {grouped} from '@/kit/grouped';
import {entryName} from '@/tournaments/entryName';
import {formatDateTime} from '@/tournaments/localDateTime';
import {ENTRY_LABEL} from '@/tournaments/tournamentLabels';
import {adminTournamentEntry} from '@/tournaments/tournamentOperations';
import type {EntryStatus, Tournament, TournamentBundle, TournamentEntry} from '@/tournaments/tournamentRecords';

const ORDER: EntryStatus[] = ['confirmed', 'pending_payment', 'waitlist'];

/** Who plays, who still has to pay and who waits for a place. */
export function TournamentEntries({bundle: {tournament, entries}}: {bundle: TournamentBundle}) {
  const listed = ORDER.flatMap(status => entries.filter(entry => entry.status === status));
  return (
    <>
      <SectionLabel>{`KAYITLAR (${listed.length})`}</SectionLabel>
      {listed.length === 0 && <Text style={adminStyles.empty}>Henüz kayıt yok.</Text>}
      {listed.map(entry => (
        <EntryCard key={entry.id} entry={entry} tournament={tournament} />
      ))}
    </>
  );
}

function EntryCard({entry, tournament}: {entry: TournamentEntry; tournament: Tournament}) {
  const {write, busy} = useWrites();
  const {id, status, seed, group_no, player, paid_at} = entry;
  const name = entryName(entry);
  const confirmed = status === 'confirmed';
  const change = (action: 'paid' | 'unpaid' | 'remove') =>
    write('entry', {title: 'İşlem yapılamadı'}, () => adminTournamentEntry(id, action));

  const standing = [ENTRY_LABEL[status], seed && `${seed}. seri başı`, group_no && `${group_no}. grup`];
  const facts = [
    [player?.district, player?.city].filter(Boolean).join(', '),
    `${grouped(entry.rating ?? player?.points ?? 0)} puan`,
    formatDateTime(entry.created_at),
    paid_at && `ödendi ${formatDateTime(paid_at)}`,
  ];
  return (
    <Card style={styles.card}>
      <Text style={adminStyles.strong}>{name}</Text>
      <Text style={[adminStyles.muted, {color: confirmed ? A.ok : A.accent}]}>
        {standing.filter(Boolean).join(' · ')}
      </Text>
      <Text style={adminStyles.muted}>{facts.filter(Boolean).join(' · ')}</Text>
      {tournament.status === 'registration' && (
        <View style={adminStyles.wrapRow}>
          {!confirmed && (
            <AdminButton kind="ok" label="Ödedi / kesinleştir" busy={busy('entry')} onPress={() => change('paid')} />
          )}
          {confirmed && tournament.fee > 0 && (
            <AdminButton
              kind="outline"
              label="Ödeme bekliyor yap"
              disabled={busy('entry')}
              onPress={() => change('unpaid')}
            />
          )}
          <AdminButton
            kind="danger"
            label="Kaldır"
            disabled={busy('entry')}
            onPress={() => ask('Kaydı kaldır', `${name} turnuvadan çıkarılsın mı?`, 'Kaldır', () => change('remove'))}
          />
        </View>
      )}
    </Card>
  );
}

const styles = StyleSheet.create({card: {gap: 6}});
