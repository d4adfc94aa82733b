import {useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {A} from '@/admin/A';
import {AdminButton} from '@/admin/AdminButton';
import {adminStyles} from '@/admin/adminStyles';
import {Card} from '@/admin/Card';
import {Tag} from '@/admin/Tag';
import {TextField} from '@/admin/TextField';
import {useWrites} from '@/admin/useWrites';
import {ask} from '@/kit/ask';
import {upper} from '@/kit/upper';
import {useChanges} from '@/kit/useChanges';
import type {MatchPost} from '@/matches/matchRecords';
import {CourtTerms, FEE_TEXT, type Fee} from './CourtTerms';
import {WhenFields} from './WhenFields';

export type ListingForm = 'edit' | 'cancel';

interface Props {
  listing: MatchPost;
  open?: ListingForm;
  /** Opens a form, or closes the one that is open. */
  onOpen: (form?: ListingForm) => void;
  onChanged: () => unknown;
}

/** A match ahead. An operator changes its time and court or calls it off. */
export function ListingCard({listing, open, onOpen, onChanged}: Props) {
  const close = () => onOpen();
  const done = () => {
    close();
    onChanged();
  };
  const selected = listing.selected_ids?.length ?? 0;
  const terms = [
    `İlan sahibi: ${listing.owner?.full_name || '—'}`,
    listing.court_booked ? 'Kort alındı' : 'Kort alınmadı',
    FEE_TEXT[termsOf(listing).fee],
    selected > 0 && `Kadro ${selected + 1} kişi`,
  ];
  return (
    <Card style={styles.card}>
      <View style={styles.head}>
        <Text style={[adminStyles.caption, adminStyles.fill]}>
          {`${upper(listing.format)} · ${listing.district}, ${listing.city}`}
        </Text>
        {listing.roster_confirmed_at ? <Tag label="KADRO KESİN" tone={A.ok} /> : <Tag label="AÇIK" tone={A.accent2} />}
      </View>
      <Text style={adminStyles.strong}>{`${listing.match_date} · ${listing.match_time}`}</Text>
      <Text style={adminStyles.text}>{listing.venue}</Text>
      <Text style={adminStyles.muted}>{terms.filter(Boolean).join(' · ')}</Text>
      {open === 'edit' && <EditForm listing={listing} onDone={done} onClose={close} />}
      {open === 'cancel' && <CancelForm listing={listing} onDone={done} onClose={close} />}
      {!open && (
        <View style={adminStyles.row}>
          <AdminButton icon="create-outline" label="Düzenle" style={adminStyles.fill} onPress={() => onOpen('edit')} />
          <AdminButton
            kind="danger"
            icon="close-circle-outline"
            label="İptal et"
            style={adminStyles.fill}
            onPress={() => onOpen('cancel')}
          />
        </View>
      )}
    </Card>
  );
}

/** What operators change of a listing. */
const termsOf = ({match_date, match_time, venue, court_booked, court_fee}: Omit<MatchPost, 'owner'>) => ({
  date: match_date,
  time: match_time,
  venue,
  booked: court_booked,
  fee: (court_fee === 'host' ? 'host' : 'split') as Fee,
});

interface FormProps {
  listing: MatchPost;
  onDone: () => void;
  onClose: () => void;
}

function EditForm({listing, onDone, onClose}: FormProps) {
  const {write, busy} = useWrites();
  const {form, changes, change} = useChanges(termsOf(listing));
  async function save() {
    const saved = await write('edit', {title: 'Düzenle'}, async backend => {
      // All is saved at once, so the rest must be as it is now.
      const {data: latest, error} = await backend.from('match_posts').select('*').eq('id', listing.id).single();
      if (error) return {error};
      const terms = {...termsOf(latest), ...changes};
      return backend.rpc('admin_update_post', {
        p_post: listing.id,
        p_date: terms.date.trim(),
        p_time: terms.time.trim(),
        p_venue: terms.venue.trim(),
        p_court_booked: terms.booked,
        p_court_fee: terms.fee,
      });
    });
    if (saved) onDone();
  }
  return (
    <>
      <WhenFields date={form.date} time={form.time} onChange={change} />
      <TextField value={form.venue} onChangeText={venue => change({venue})} placeholder="Kort / tesis" />
      <CourtTerms booked={form.booked} fee={form.fee} onChange={change} />
      <View style={adminStyles.row}>
        <AdminButton icon="checkmark" label="Kaydet" busy={busy('edit')} style={adminStyles.fill} onPress={save} />
        <AdminButton kind="outline" label="Vazgeç" style={adminStyles.fill} onPress={onClose} />
      </View>
    </>
  );
}

function CancelForm({listing, onDone, onClose}: FormProps) {
  const {write, busy} = useWrites();
  const [reason, setReason] = useState('');
  function cancel() {
    const match = `${listing.match_date} ${listing.match_time} · ${listing.venue}`;
    const question = `${match}\nMaç iptal edilecek, oyunculara PELTO SUPPORT'tan bildirim gidecek.`;
    ask('Maçı iptal et', question, 'İptal et', async () => {
      const cancelled = await write('cancel', {title: 'İptal'}, backend =>
        backend.rpc('admin_cancel_post', {p_post: listing.id, reason: reason.trim()}),
      );
      if (cancelled) onDone();
    });
  }
  return (
    <>
      <TextField value={reason} onChangeText={setReason} placeholder="İptal sebebi (oyunculara gösterilir)" />
      <View style={adminStyles.row}>
        <AdminButton
          kind="danger"
          icon="close-circle-outline"
          label="Maçı iptal et"
          busy={busy('cancel')}
          style={adminStyles.fill}
          onPress={cancel}
        />
        <AdminButton kind="outline" label="Vazgeç" onPress={onClose} />
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  card: {gap: 8},
  head: {flexDirection: 'row', alignItems: 'center', gap: 8},
});
