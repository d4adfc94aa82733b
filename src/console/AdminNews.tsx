/*
 * Composes a new card and manages the existing ones. One form object holds the entry, and the
 * trimmed and defaulted values derived from it serve both the preview and the saved row, so the
 * two agree apart from the placeholder title. publish checks these values, hands them with the
 * picture to add from useCardWrites, and resets part of the form on success. The list below reads
 * the stored cards and publishes, withdraws or deletes them through the same hook.
 */
import {Image} from 'expo-image';
import {useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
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
import {dotRoom, Font} from '@/kit/Font';
import {Pressable} from '@/kit/Pressable';
import {showAlert} from '@/kit/showAlert';
import {upper} from '@/kit/upper';
import {NEWS_ASPECT} from '@/stories/NewsCarousel';
import {ActionField, actionColumns, type CardAction, NO_ACTION} from './ActionField';
import {PictureField} from './PictureField';
import {PublishedRow} from './PublishedRow';
import {useCardWrites} from './useCardWrites';

/**
 * The first colour is the default of a fresh form. The colour itself serves as key, value and
 * spoken label of its radio button, so the entries must differ.
 */
const NEWS_COLORS = ['#3B0A56', '#7A1230', '#5A3A00', '#0B5D4B', '#123C7A', '#2A2A2A'] as const;
/**
 * form.action is a position in this list, so the order matters. The first entry has neither button
 * nor route. The route 'link' is no screen but a marker that the operator types the address, and
 * publish looks for it to decide whether to check one.
 */
const NEWS_ACTIONS: CardAction[] = [
  {label: 'Yok (haber sayfası)'},
  {label: 'Maç bul', button: 'Maç bul', route: '/map-selection?mode=match'},
  {label: 'Maç oluştur', button: 'Maç oluştur', route: '/create-match'},
  {label: 'Sıralama', button: 'Sıralamaya bak', route: '/explore'},
  {label: 'SSS', button: 'Nasıl çalışır?', route: '/faq'},
  {label: 'Bağlantı (WhatsApp, site…)', button: 'Katıl', route: 'link'},
];
/**
 * form.duration is a position in this list, too. A null in days means that the card has no end.
 */
const NEWS_DURATIONS = [
  {label: '1 gün', days: 1},
  {label: '3 gün', days: 3},
  {label: '1 hafta', days: 7},
  {label: '2 hafta', days: 14},
  {label: '1 ay', days: 30},
  {label: 'Süresiz', days: null},
];
const USUAL_CATEGORY = 'DUYURU';
/**
 * The fields that publish resets. The 5 is the position of 'Süresiz' in NEWS_DURATIONS, not a
 * number of days: an entry inserted before it would silently change the default, so both must be
 * edited together.
 */
const EMPTY = {...NO_ACTION, title: '', body: '', picture: null as string | null, duration: 5};
/**
 * The form as the page opens. Category and colour stand here and not in EMPTY, so they outlast a
 * publication. The cast widens the first colour's literal type, without which the state couldn't
 * hold the other colours.
 */
const FIRST = {...EMPTY, category: USUAL_CATEGORY, color: NEWS_COLORS[0] as string};

/** The cards that slide across the top of the home tab. */
export function AdminNews() {
  // Cards older than the newest 100 don't appear, so they can't be withdrawn or deleted from this
  // page.
  const {data, error, refetch} = useRead(['news_items'], backend =>
    backend.from('news_items').select('*').order('created_at', {ascending: false}).limit(100),
  );
  const {adding, add, show, remove} = useCardWrites('news_items', 'Haber');
  const [form, setForm] = useState(FIRST);
  // Builds on the latest state and not on this render's form, so two changes in quick succession
  // both count. It makes a new object for a change, and publish relies on that to notice edits
  // made while it was saving.
  const change = (part: Partial<typeof FIRST>) => setForm(earlier => ({...earlier, ...part}));
  const title = form.title.trim();
  const body = form.body.trim();
  // A field of blanks trims to nothing and falls back to the usual category, so neither the
  // preview nor the row goes without one.
  const category = upper(form.category.trim()) || USUAL_CATEGORY;
  // The button's columns for the chosen action. action_label feeds the preview, action_route is
  // checked in publish, and the whole object is spread into the row.
  const action = actionColumns(NEWS_ACTIONS, form);

  // Works with the values of the render in which the button was pressed, so typing during the save
  // doesn't alter the card on its way. The form is reset if it is still that same object; an entry
  // begun meanwhile stays.
  async function publish() {
    // Counted after trimming, so three blanks don't pass. The body may be empty.
    if (title.length < 3) return showAlert('Haber', 'Başlık en az 3 harf olmalı.');
    const outside = NEWS_ACTIONS[form.action]?.route === 'link';
    // After the scheme come 4 to 490 characters without white space, up to the end: four pass,
    // three don't, and a blank in the middle fails. A null route is tested as an empty text and is
    // refused as well.
    if (outside && !/^https:\/\/\S{4,490}$/i.test(action.action_route ?? '')) {
      return showAlert('Haber', 'Bağlantı https:// ile başlamalı (ör. https://chat.whatsapp.com/...).');
    }
    // Computed at publishing and not when the duration is picked, as the form may stay open for
    // long in between.
    const ends_at = endsAtFrom(NEWS_DURATIONS[form.duration]?.days ?? null);
    // When the card wasn't saved, the entry stays as it is for another try, and neither the reset
    // nor the success message follows.
    if (!(await add(form.picture, {category, title, body, color: form.color, ...action, ends_at}))) return;
    // The next card is often of the same kind, and may have been begun
    setForm(now => (now === form ? {...now, ...EMPTY} : now));
    showAlert('Yayınlandı', 'Haber akışın en üstündeki kayan kartlarda görünüyor.');
  }
  // In the preview the photo comes before CardText; being absolutely placed, it would cover the
  // text if it came after. The same CardText lies over the photo in the picture field, so the
  // operator sees what the text will hide. Deleting a card goes through ask first, while switching
  // it on or off takes effect at once.
  return (
    <AdminPage title="Akış haberleri" subtitle="Ana sayfadaki kayan kartlar">
      <SectionLabel>ÖNİZLEME</SectionLabel>
      <View style={[styles.preview, {backgroundColor: form.color}]}>
        {form.picture && <Image source={form.picture} style={StyleSheet.absoluteFill} contentFit="cover" />}
        <CardText
          shaded={form.picture !== null}
          category={category}
          title={title || 'Haber başlığı burada görünür'}
          body={body}
          button={action.action_label}
        />
      </View>

      <SectionLabel>YENİ HABER</SectionLabel>
      <Card style={styles.form}>
        <Text style={adminStyles.label}>KATEGORİ</Text>
        <TextField
          value={form.category}
          onChangeText={text => change({category: text})}
          maxLength={30}
          placeholder={USUAL_CATEGORY}
          accessibilityLabel="Kategori"
          autoCapitalize="characters"
        />
        <Text style={adminStyles.label}>BAŞLIK</Text>
        <TextField
          value={form.title}
          onChangeText={text => change({title: text})}
          maxLength={90}
          placeholder="ör. Kadıköy'de hafta sonu turnuvası"
        />
        <Text style={adminStyles.label}>AYRINTI</Text>
        <TextField
          multiline
          value={form.body}
          onChangeText={text => change({body: text})}
          maxLength={4000}
          placeholder="Habere dokununca açılan metin (isteğe bağlı)"
        />
        <Text style={adminStyles.label}>FOTOĞRAF (İSTEĞE BAĞLI)</Text>
        <PictureField
          picture={form.picture}
          onChange={picture => change({picture})}
          aspect={NEWS_ASPECT}
          chooseLabel="Haber fotoğrafı seç"
          changeLabel="Haber fotoğrafını değiştir"
          hint="Fotoğraf kartın arka planı ve haber sayfasının kapağı olur. Seçince kart çerçevesine yerleştirirsin. Yoksa seçtiğin renk kullanılır."
          cropTitle="Haber fotoğrafı"
          overlay={<CardText shaded category={category} title={title || 'Haber başlığı'} body="" />}
        />
        <Text style={adminStyles.label}>KART RENGİ</Text>
        <View role="radiogroup" style={adminStyles.wrapRow}>
          {NEWS_COLORS.map(color => (
            <Pressable
              key={color}
              accessibilityRole="radio"
              accessibilityLabel={`Renk ${color}`}
              accessibilityState={{checked: color === form.color, selected: color === form.color}}
              onPress={() => change({color})}
              style={[styles.swatch, {backgroundColor: color}, color === form.color && styles.ringed]}
            />
          ))}
        </View>
        <Text style={adminStyles.label}>DÜĞME (DOKUNUNCA AÇILAN EKRAN)</Text>
        <ActionField actions={NEWS_ACTIONS} value={form} onChange={change} />
        <Text style={adminStyles.label}>NE KADAR GÖRÜNSÜN?</Text>
        <DurationPicker options={NEWS_DURATIONS} value={form.duration} onChange={duration => change({duration})} />
        <AdminButton icon="paper-plane-outline" label="Yayınla" busy={adding} onPress={publish} />
      </Card>

      <SectionLabel>HABERLER</SectionLabel>
      <AdminList
        rows={data}
        error={error}
        onRetry={refetch}
        empty="Henüz haber yok; akışta varsayılan tanıtım kartları görünüyor."
      >
        {({id, created_at, ends_at, image_url, published, ...item}) => (
          <PublishedRow
            key={id}
            thumb={
              image_url ? (
                <Image source={image_url} style={styles.picture} contentFit="cover" />
              ) : (
                <View style={[styles.bar, {backgroundColor: item.color}]} />
              )
            }
            over={[item.category, item.action_label].filter(Boolean).join(' · ')}
            title={item.title}
            status={`${published ? 'Yayında' : 'Yayında değil'} · ${dayText(created_at)}${endsText(ends_at, ' · Süresiz')}`}
            published={published}
            onPublish={on => show(id, on)}
            removeLabel="Haberi sil"
            onRemove={() => ask('Haberi sil', `"${item.title}" silinsin mi?`, 'Sil', () => remove(id))}
          />
        )}
      </AdminList>
    </AdminPage>
  );
}

interface CardTextProps {
  /**
   * Lays a half-transparent dark layer between a photo and the white text. The preview leaves it
   * off while the card has a plain colour.
   */
  shaded: boolean;
  category: string;
  title: string;
  /**
   * An empty text leaves out the line altogether, which is how the picture field's overlay goes
   * without one.
   */
  body: string;
  /**
   * Missing or null draws no button. What is drawn is plain text that doesn't react to a press.
   */
  button?: string | null;
}

/** What the card writes over its photo or colour. */
function CardText({shaded, category, title, body, button}: CardTextProps) {
  // copy stretches with flex 1, so the shade covers the full card and not just the part behind the
  // words.
  return (
    <View style={[styles.copy, shaded && styles.shade]}>
      <Text style={styles.category}>{category}</Text>
      <Text numberOfLines={2} style={styles.title}>
        {title}
      </Text>
      {body !== '' && (
        <Text numberOfLines={2} style={styles.body}>
          {body}
        </Text>
      )}
      {button && <Text style={styles.button}>{`${button}  →`}</Text>}
    </View>
  );
}

/**
 * The preview takes its ratio from the carousel's constant, which the picture field gets as well,
 * so cropping and preview follow the same shape.
 */
const styles = StyleSheet.create({
  preview: {aspectRatio: NEWS_ASPECT, minHeight: 140, overflow: 'hidden', borderRadius: 18},
  copy: {flex: 1, justifyContent: 'flex-end', gap: 4, padding: 14},
  shade: {backgroundColor: 'rgba(12,16,20,0.5)'},
  category: {fontFamily: Font.black, fontSize: 10, letterSpacing: 1.2, color: '#FFFFFF'},
  title: {...dotRoom, fontFamily: Font.displayBlack, fontSize: 19, lineHeight: 23, color: '#FFFFFF'},
  body: {fontFamily: Font.medium, fontSize: 12, lineHeight: 16, color: 'rgba(255,255,255,0.8)'},
  button: {marginTop: 2, fontFamily: Font.bold, fontSize: 12, color: '#FFFFFF'},
  form: {gap: 10},
  swatch: {width: 40, height: 40, borderRadius: 20, borderWidth: 2, borderColor: A.line},
  ringed: {borderWidth: 3, borderColor: A.accent},
  picture: {width: 44, height: 44, borderRadius: 8, backgroundColor: A.card2},
  bar: {width: 6, alignSelf: 'stretch', borderRadius: 3},
});
