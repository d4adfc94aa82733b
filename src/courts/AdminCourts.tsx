import {useState} from 'react';
import {StyleSheet, Text, TextInput, View} from 'react-native';
import {A} from '@/admin/A';
import {AdminButton} from '@/admin/AdminButton';
import {AdminPage} from '@/admin/AdminPage';
import {adminStyles} from '@/admin/adminStyles';
import {Card} from '@/admin/Card';
import {SectionLabel} from '@/admin/SectionLabel';
import type {Outcome} from '@/backend/Outcome';
import {ask} from '@/kit/ask';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {LoadFailed} from '@/kit/LoadFailed';
import {Pressable} from '@/kit/Pressable';
import {showAlert} from '@/kit/showAlert';
import {useFocusReload} from '@/kit/useFocusReload';
import {CourtForm} from './CourtForm';
import {adminDeleteCourt, adminSaveCourt, type Court, INDOOR_LABEL, isFound, useCourts} from './courts';

const day = new Intl.DateTimeFormat('tr-TR');

/** The operators' side of the court directory: what members suggest, and all that is published. */
export function AdminCourts() {
  const {data: courts, error, refetch} = useCourts(true);
  useFocusReload(refetch);
  const [editing, setEditing] = useState<Court | 'new' | null>(null);
  const [search, setSearch] = useState('');
  const pending = courts?.filter(({status}) => status === 'pending') ?? [];
  const approved = courts?.filter(({status}) => status === 'approved') ?? [];

  if (editing) {
    const leave = () => {
      setEditing(null);
      refetch();
    };
    return <Editor court={editing === 'new' ? undefined : editing} onLeave={leave} />;
  }
  return (
    <AdminPage title="Kort rehberi" subtitle={courts && `${approved.length} kort · ${pending.length} öneri`}>
      <AdminButton label="Yeni kort ekle" icon="add-circle-outline" onPress={() => setEditing('new')} />
      {error && !courts && <LoadFailed message={error.message} onRetry={refetch} />}
      {pending.length > 0 && <SectionLabel>{`ONAY BEKLEYEN ÖNERİLER (${pending.length})`}</SectionLabel>}
      {pending.map(court => (
        <Pressable key={court.id} accessibilityRole="button" onPress={() => setEditing(court)}>
          <Card style={styles.waiting}>
            <Text style={adminStyles.strong}>{court.name}</Text>
            <Text style={adminStyles.muted}>
              {[
                `${court.district}, ${court.city}`,
                court.indoor && INDOOR_LABEL[court.indoor],
                day.format(new Date(court.created_at)),
              ]
                .filter(Boolean)
                .join(' · ')}
            </Text>
            <Text style={styles.link}>
              İncele ve onayla <Ic name="chevron-forward" size={12} />
            </Text>
          </Card>
        </Pressable>
      ))}
      <SectionLabel>KORTLAR</SectionLabel>
      <TextInput
        value={search}
        onChangeText={setSearch}
        placeholder="Ara"
        accessibilityLabel="Ara"
        placeholderTextColor={A.faint}
        style={[adminStyles.input, styles.search]}
      />
      {approved
        .filter(court => isFound(court, search))
        .map(court => (
          <Pressable key={court.id} accessibilityRole="button" onPress={() => setEditing(court)}>
            <Card>
              <Text style={adminStyles.strong}>{court.name}</Text>
              <Text style={adminStyles.muted}>
                {[`${court.district}, ${court.city}`, court.phone || 'telefon yok', court.price_note]
                  .filter(Boolean)
                  .join(' · ')}
              </Text>
            </Card>
          </Pressable>
        ))}
    </AdminPage>
  );
}

function Editor({court, onLeave}: {court: Court | undefined; onLeave: () => void}) {
  const [busy, setBusy] = useState(false);
  const pending = court?.status === 'pending';

  async function run(write: () => Outcome, failure: string) {
    setBusy(true);
    const {error} = await write();
    setBusy(false);
    if (error) showAlert(failure, error);
    else onLeave();
  }
  function remove({id, name}: Court) {
    ask('Kortu sil', `${name} rehberden silinsin mi?`, 'Sil', () => run(() => adminDeleteCourt(id), 'Silinemedi'));
  }
  return (
    <AdminPage
      title={court ? 'Kortu düzenle' : 'Yeni kort'}
      subtitle={pending ? 'Oyuncu önerisi · onay bekliyor' : undefined}
    >
      <Card>
        <CourtForm
          initial={court}
          busy={busy}
          submitLabel={pending ? 'Onayla ve yayınla' : 'Kaydet'}
          onSubmit={(values, typed) =>
            // Another operator may have changed the rest since
            run(() => adminSaveCourt(court ? typed : values, court?.id, 'approved'), 'Kaydedilemedi')
          }
          extra={
            court && (
              <View style={adminStyles.row}>
                {pending && (
                  <AdminButton
                    kind="danger"
                    label="Reddet"
                    disabled={busy}
                    style={styles.half}
                    onPress={() => run(() => adminSaveCourt({}, court.id, 'rejected'), 'Kaydedilemedi')}
                  />
                )}
                <AdminButton
                  kind="danger"
                  label="Sil"
                  icon="trash-outline"
                  disabled={busy}
                  style={styles.half}
                  onPress={() => remove(court)}
                />
              </View>
            )
          }
        />
      </Card>
      <AdminButton kind="outline" label="Vazgeç" onPress={onLeave} />
    </AdminPage>
  );
}

const styles = StyleSheet.create({
  waiting: {borderColor: A.accent},
  link: {marginTop: 4, fontFamily: Font.bold, fontSize: 13, color: A.accent},
  search: {marginBottom: 10},
  half: {flex: 1},
});
