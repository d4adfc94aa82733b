import {Image} from 'expo-image';
import {useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {ANNOUNCE_ASPECT, AnnouncementView} from '@/account/AnnouncementView';
import {A} from '@/admin/A';
import {AdminButton} from '@/admin/AdminButton';
import {AdminList} from '@/admin/AdminList';
import {AdminPage} from '@/admin/AdminPage';
import {adminStyles} from '@/admin/adminStyles';
import {Card} from '@/admin/Card';
import {DurationPicker} from '@/admin/DurationPicker';
import {endsAtFrom, endsText} from '@/admin/endsAt';
import {dayText} from '@/admin/moments';
import {SectionLabel} from '@/admin/SectionLabel';
import {TextField} from '@/admin/TextField';
import {useRead} from '@/admin/useRead';
import {ask} from '@/kit/ask';
import {Ic} from '@/kit/Ic';
import {showAlert} from '@/kit/showAlert';
import {ActionField, actionColumns, type CardAction, NO_ACTION} from './ActionField';
import {PictureField} from './PictureField';
import {PublishedRow} from './PublishedRow';
import {useCardWrites} from './useCardWrites';

const ANNOUNCE_ACTIONS: CardAction[] = [
  {label: 'Yok (sadece duyuru)'},
  {label: 'Maç bul', button: 'Maç bul', route: '/map-selection?mode=match'},
  {label: 'Maç oluştur', button: 'Maç oluştur', route: '/create-match'},
  {label: 'Turnuva', button: 'Turnuvalara bak', route: '/pelto-tournament'},
  {label: 'Sıralama', button: 'Sıralamaya bak', route: '/explore'},
  {label: 'Arkadaşını davet et', button: 'Davet et', route: '/invite'},
];
const ANNOUNCE_DURATIONS = [
  {label: '1 gün', days: 1},
  {label: '3 gün', days: 3},
  {label: '1 hafta', days: 7},
  {label: '2 hafta', days: 14},
  {label: '1 ay', days: 30},
];
const EMPTY = {...NO_ACTION, title: '', body: '', picture: null as string | null, duration: 2};

/** An announcement without an end of its own runs this long. */
const USUAL_RUN = 14;

/** What every member reads once, over the whole screen, when the app opens. */
export function AdminAnnouncements() {
  const {data, error, refetch} = useRead(['announcements'], backend =>
    backend
      .from('announcements')
      .select('*, announcement_seen(count)')
      .order('created_at', {ascending: false})
      .limit(50),
  );
  const {adding, add, show, remove} = useCardWrites(
    'announcements',
    'Duyuru',
    'Duyurular henüz sunucuda kurulu değil (SQL bölümünü çalıştırın).',
  );
  const [form, setForm] = useState(EMPTY);
  const change = (part: Partial<typeof EMPTY>) => setForm(earlier => ({...earlier, ...part}));
  const title = form.title.trim();
  const body = form.body.trim();
  const action = actionColumns(ANNOUNCE_ACTIONS, form);

  async function publish() {
    const ends_at = endsAtFrom(ANNOUNCE_DURATIONS[form.duration]?.days ?? null);
    if (!(await add(form.picture, {title, body, ...action, ends_at}))) return;
    setForm(now => (now === form ? EMPTY : now)); // the next one may have been begun
    showAlert('Yayınlandı', 'Oyuncular uygulamayı açtıklarında duyuruyu görecek.');
  }
  function askToPublish() {
    if (title.length < 3) return showAlert('Duyuru', 'Başlık en az 3 harf olmalı.');
    const question = 'Bütün oyuncular uygulamayı açtıklarında bu duyuruyu tam ekran görecek. Yayınlansın mı?';
    ask('Duyuruyu yayınla', question, 'Yayınla', publish, 'default');
  }
  return (
    <AdminPage title="Duyurular" subtitle="Uygulama açılınca tam ekran gösterilir">
      <SectionLabel>YENİ DUYURU</SectionLabel>
      <Card style={styles.form}>
        <Text style={adminStyles.label}>BAŞLIK</Text>
        <TextField
          value={form.title}
          onChangeText={text => change({title: text})}
          maxLength={90}
          placeholder="ör. Kış turnuvası kayıtları açıldı!"
        />
        <Text style={adminStyles.label}>METİN</Text>
        <TextField
          multiline
          value={form.body}
          onChangeText={text => change({body: text})}
          maxLength={2000}
          placeholder="Oyunculara ne söylemek istiyorsun?"
        />
        <Text style={adminStyles.label}>GÖRSEL (İSTEĞE BAĞLI)</Text>
        <PictureField
          picture={form.picture}
          onChange={picture => change({picture})}
          aspect={ANNOUNCE_ASPECT}
          chooseLabel="Görsel seç"
          changeLabel="Görseli değiştir"
          hint="Görsel duyurunun üstünde büyük görünür. Seçince çerçeveye yerleştirirsin."
          cropTitle="Duyuru görseli"
        />
        <Text style={adminStyles.label}>DÜĞME (DOKUNUNCA AÇILAN EKRAN)</Text>
        <ActionField actions={ANNOUNCE_ACTIONS} value={form} onChange={change} />
        <Text style={adminStyles.label}>NE KADAR GÖSTERİLSİN?</Text>
        <DurationPicker options={ANNOUNCE_DURATIONS} value={form.duration} onChange={duration => change({duration})} />
        <Text style={adminStyles.muted}>
          Bu süre içinde uygulamayı açan herkes duyuruyu bir kez görür; süre dolunca artık çıkmaz.
        </Text>
        <AdminButton icon="megaphone-outline" label="Yayınla" busy={adding} onPress={askToPublish} />
      </Card>

      <SectionLabel>ÖNİZLEME</SectionLabel>
      <AnnouncementView
        preview
        item={{
          id: '',
          title: title || 'Duyuru başlığı',
          body: body || 'Duyuru metni burada görünür.',
          image_url: form.picture,
          ...action,
        }}
      />

      <SectionLabel>DUYURULAR</SectionLabel>
      <AdminList rows={data} error={error} onRetry={refetch} empty="Henüz duyuru yok.">
        {({id, created_at, ends_at, image_url, published, announcement_seen: seen, ...item}) => (
          <PublishedRow
            key={id}
            thumb={
              image_url ? (
                <Image source={image_url} style={styles.picture} contentFit="cover" />
              ) : (
                <View style={styles.horn}>
                  <Text style={styles.accent}>
                    <Ic name="megaphone" size={18} />
                  </Text>
                </View>
              )
            }
            title={item.title}
            status={
              `${published ? 'Yayında' : 'Yayında değil'} · ${dayText(created_at)}` +
              `${endsText(ends_at ?? endsAtFrom(USUAL_RUN, Date.parse(created_at)))} · ${seen[0]?.count ?? 0} kişi gördü`
            }
            published={published}
            onPublish={on => show(id, on)}
            removeLabel="Duyuruyu sil"
            onRemove={() => ask('Duyuruyu sil', `"${item.title}" silinsin mi?`, 'Sil', () => remove(id))}
          />
        )}
      </AdminList>
    </AdminPage>
  );
}

const styles = StyleSheet.create({
  form: {gap: 10},
  picture: {width: 55, height: 44, borderRadius: 8, backgroundColor: A.card2},
  horn: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
    backgroundColor: A.card2,
  },
  accent: {color: A.accent},
});
