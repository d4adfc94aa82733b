import {Image} from 'expo-image';
import {router} from 'expo-router';
import {useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {useAuth} from '@/account/AuthProvider';
import {pickSquarePhoto} from '@/account/photos';
import {useMemberId} from '@/account/useMemberId';
import {Chips} from '@/kit/Chips';
import {color} from '@/kit/color';
import {Field} from '@/kit/Field';
import {Font} from '@/kit/Font';
import {FormScroll} from '@/kit/FormScroll';
import {Ic} from '@/kit/Ic';
import {LimePill} from '@/kit/LimePill';
import {PageHeader} from '@/kit/PageHeader';
import {Pressable} from '@/kit/Pressable';
import {useFormError} from '@/kit/useFormError';
import {useLeftBehind} from '@/kit/useLeftBehind';
import {useOnceInFront} from '@/kit/useOnceInFront';
import {CATEGORIES, CONDITIONS, createListing, type NewMarketListing} from './market';

type Category = NewMarketListing['category'];
type Condition = NewMarketListing['condition'];
const categories = Object.keys(CATEGORIES) as Category[];
const conditions = Object.keys(CONDITIONS) as Condition[];

interface Typed {
  photo: string | null;
  title: string;
  price: string;
  category: Category | null;
  condition: Condition | null;
  description: string;
}

/** The form with which a member sells gear. */
export function NewListingScreen() {
  const me = useMemberId();
  const {profile} = useAuth();
  const {found, isOpen, leave} = useLeftBehind<Typed>(`gear ${me}`);
  const [photo, setPhoto] = useState(found?.photo ?? null);
  const [title, setTitle] = useState(found?.title ?? '');
  const [price, setPrice] = useState(found?.price ?? '');
  const [category, setCategory] = useState(found?.category ?? null);
  const [condition, setCondition] = useState(found?.condition ?? null);
  const [description, setDescription] = useState(found?.description ?? '');
  const [busy, setBusy] = useState(false);
  const [error, setError] = useFormError('İlan ver');
  const onceInFront = useOnceInFront();

  async function pick() {
    const picked = await pickSquarePhoto().catch(() => setError('Fotoğraf seçilemedi.'));
    if (picked) setPhoto(picked);
  }

  async function publish() {
    if (!me) return setError('İlan vermek için giriş yapmalısın.');
    if (title.trim().length < 3) return setError('Başlık en az 3 harf olmalı.');
    if (!price) return setError('Fiyat yaz (ücretsiz için 0).');
    if (!category) return setError('Kategori seç.');
    if (!condition) return setError('Ürünün durumunu seç.');
    setBusy(true);
    setError(null);
    const {city = null, district = null} = profile ?? {};
    const listing = {title, description, price: Number(price), category, condition, city, district};
    const result = await createListing(me, listing, photo);
    setBusy(false);
    if (result.id) return onceInFront(() => router.replace(`/market/${result.id}`));
    if (!isOpen()) leave({photo, title, price, category, condition, description});
    setError(result.error ?? 'İlan yayınlanamadı.');
  }

  const place = profile?.district ? [profile.district, profile.city].filter(Boolean).join(', ') : 'profilindeki semt';
  return (
    <View style={styles.page}>
      <PageHeader title="İlan ver" parent="/market" />
      <FormScroll style={styles.column} message={error}>
        {photo ? (
          <View style={styles.photo}>
            <Image source={photo} contentFit="cover" style={StyleSheet.absoluteFill} />
            <Pressable
              accessibilityRole="button"
              accessibilityLabel="Fotoğrafı kaldır"
              style={styles.remove}
              onPress={() => setPhoto(null)}
            >
              <Text style={styles.white}>
                <Ic name="close" size={20} />
              </Text>
            </Pressable>
          </View>
        ) : (
          <Pressable accessibilityRole="button" style={[styles.photo, styles.empty]} onPress={pick}>
            <Text style={styles.white}>
              <Ic name="camera" size={34} />
            </Text>
            <Text style={styles.label}>FOTOĞRAF EKLE</Text>
          </Pressable>
        )}
        <Text style={styles.label}>BAŞLIK</Text>
        <Field value={title} onChange={setTitle} placeholder="Örn. Wilson Pro Staff 97 raket" maxLength={80} />
        <Text style={styles.label}>FİYAT (₺)</Text>
        <Field
          value={price}
          onChange={text => setPrice(text.replace(/\D/g, '').slice(0, 7))}
          placeholder="0 = ücretsiz"
          keyboardType="number-pad"
        />
        <Text style={styles.label}>KATEGORİ</Text>
        <Chips value={category} options={categories} label={value => CATEGORIES[value]} onChange={setCategory} />
        <Text style={styles.label}>DURUMU</Text>
        <Chips value={condition} options={conditions} label={value => CONDITIONS[value]} onChange={setCondition} />
        <Text style={styles.label}>AÇIKLAMA</Text>
        <Field
          multiline
          value={description}
          onChange={setDescription}
          placeholder="Ürünün durumu, kullanım süresi, teslim şekli…"
          maxLength={1000}
        />
        <Text style={styles.hint}>
          <Ic name="location" size={13} /> Konum: {place} · Alıcılar sana mesajla ulaşır.
        </Text>
        {error && (
          <Text role="alert" style={styles.error}>
            {error}
          </Text>
        )}
        <LimePill busy={busy} style={styles.publish} onPress={publish}>
          İLANI YAYINLA
        </LimePill>
      </FormScroll>
    </View>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: color.page},
  column: {gap: 10, padding: 16, paddingBottom: 56},
  photo: {aspectRatio: 1, overflow: 'hidden', borderRadius: 24, backgroundColor: color.card},
  empty: {
    aspectRatio: 16 / 9,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    borderWidth: 1.5,
    borderStyle: 'dashed',
    borderColor: 'rgba(255,255,255,0.3)',
  },
  remove: {
    position: 'absolute',
    top: 12,
    right: 12,
    width: 40,
    height: 40,
    borderRadius: 20,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(12,16,20,0.7)',
  },
  white: {color: color.text},
  label: {marginTop: 8, fontFamily: Font.extrabold, fontSize: 12, letterSpacing: 1.2, color: color.soft},
  hint: {fontFamily: Font.regular, fontSize: 13, lineHeight: 19, color: color.faint},
  error: {fontFamily: Font.semibold, fontSize: 14, color: color.danger},
  publish: {marginTop: 6},
});
