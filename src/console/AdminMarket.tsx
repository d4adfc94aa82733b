import {Image} from 'expo-image';
import {useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {pickSquarePhoto} from '@/account/photos';
import {A} from '@/admin/A';
import {AdminButton} from '@/admin/AdminButton';
import {AdminList} from '@/admin/AdminList';
import {AdminPage} from '@/admin/AdminPage';
import {adminStyles} from '@/admin/adminStyles';
import {Card} from '@/admin/Card';
import {Choices} from '@/admin/Choices';
import {SectionLabel} from '@/admin/SectionLabel';
import {TextField} from '@/admin/TextField';
import {useRead} from '@/admin/useRead';
import {useWrites} from '@/admin/useWrites';
import {ask} from '@/kit/ask';
import {grouped} from '@/kit/grouped';
import {Ic, type IconName} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {showAlert} from '@/kit/showAlert';
import {CATEGORIES} from '@/market/market';
import {PELTO_INSTAGRAM_URL} from '@/sharing/shareRewards';
import {PublishedRow} from './PublishedRow';
import {useCardWrites} from './useCardWrites';

const TABS = [
  {value: 'products', label: 'PELTO ürünleri'},
  {value: 'listings', label: 'Oyuncu ilanları'},
] as const;

/** The shop's products, and what members sell to each other. */
export function AdminMarket() {
  const [tab, setTab] = useState<'products' | 'listings'>('products');
  return (
    <AdminPage title="Mağaza" subtitle="PELTO ürünleri ve oyuncu ilanları">
      <Choices options={TABS} value={tab} onChange={setTab} />
      {/* It keeps what is typed while the operator looks at the members' listings. */}
      <View style={tab !== 'products' && styles.gone}>
        <NewProduct />
      </View>
      {tab === 'products' ? <Products /> : <Listings />}
    </AdminPage>
  );
}

const EMPTY = {title: '', price: '', description: '', link: PELTO_INSTAGRAM_URL, photo: null as string | null};

function NewProduct() {
  const {adding, add} = useCardWrites('shop_products', 'Ürün');
  const [form, setForm] = useState(EMPTY);
  const change = (part: Partial<typeof EMPTY>) => setForm(earlier => ({...earlier, ...part}));

  async function choosePhoto() {
    const photo = await pickSquarePhoto().catch(() => null);
    if (photo) change({photo});
  }
  async function submit() {
    const title = form.title.trim();
    const buy_url = form.link.trim() || PELTO_INSTAGRAM_URL;
    if (title.length < 2) return showAlert('Ürün', 'Ürün adını yaz.');
    if (!/^https:\/\/[^\s.]+\.\S+$/.test(buy_url)) {
      return showAlert(
        'Ürün',
        'Sipariş bağlantısı https:// ile başlamalı (Instagram gönderisinin bağlantısını kopyalayıp yapıştır).',
      );
    }
    const description = form.description.trim() || null;
    const price_label = form.price.trim() || null;
    if (!(await add(form.photo, {title, description, price_label, buy_url}))) return;
    setForm(now => (now === form ? EMPTY : now)); // the next one may have been begun
    showAlert('Eklendi', 'Ürün mağazada "PELTO ürünleri" bölümünde görünüyor.');
  }
  return (
    <>
      <SectionLabel>YENİ ÜRÜN</SectionLabel>
      <Card style={styles.form}>
        <View style={styles.head}>
          <Pressable
            accessibilityRole="button"
            accessibilityLabel="Ürün fotoğrafı seç"
            style={styles.photo}
            onPress={choosePhoto}
          >
            {form.photo ? (
              <Image source={form.photo} style={StyleSheet.absoluteFill} contentFit="cover" />
            ) : (
              <Text style={styles.choose}>
                <Ic name="camera-outline" size={22} />
                {'\nFotoğraf'}
              </Text>
            )}
          </Pressable>
          <View style={[adminStyles.fill, styles.form]}>
            <TextField
              value={form.title}
              onChangeText={title => change({title})}
              maxLength={80}
              placeholder="Ürün adı (ör. PELTO forması)"
            />
            <TextField
              value={form.price}
              onChangeText={price => change({price})}
              maxLength={30}
              placeholder="Fiyat (ör. 799 TL)"
            />
          </View>
        </View>
        <TextField
          multiline
          value={form.description}
          onChangeText={description => change({description})}
          maxLength={600}
          placeholder="Açıklama (isteğe bağlı)"
        />
        <Text style={adminStyles.label}>SİPARİŞ BAĞLANTISI (INSTAGRAM)</Text>
        <Text style={adminStyles.muted}>
          {'Ürünün Instagram gönderisini aç, Paylaş > Bağlantıyı kopyala, buraya yapıştır. ' +
            'Boş bırakırsan PELTO Instagram profili açılır.'}
        </Text>
        <TextField
          value={form.link}
          onChangeText={link => change({link})}
          placeholder="https://www.instagram.com/p/..."
          accessibilityLabel="Sipariş bağlantısı"
          keyboardType="url"
          autoCapitalize="none"
          autoCorrect={false}
        />
        <AdminButton icon="add-circle-outline" label="Ürünü ekle" busy={adding} onPress={submit} />
      </Card>
    </>
  );
}

function Products() {
  const {data, error, refetch} = useRead(['shop_products'], backend =>
    backend
      .from('shop_products')
      .select('id, title, description, price_label, image_url, buy_url, active, sort_order')
      .order('sort_order')
      .order('created_at', {ascending: false}),
  );
  const {show, remove} = useCardWrites('shop_products', 'Ürün');
  return (
    <>
      <SectionLabel>ÜRÜNLER</SectionLabel>
      <AdminList rows={data} error={error} onRetry={refetch} empty={'Henüz ürün yok; mağazada "çok yakında" yazıyor.'}>
        {({id, title, price_label, image_url, active}) => (
          <PublishedRow
            key={id}
            thumb={<Thumb url={image_url} icon="shirt-outline" />}
            title={title}
            status={`${price_label || 'Fiyat yok'} · ${active ? 'Mağazada' : 'Gizli'}`}
            published={active}
            onPublish={on => show(id, on)}
            removeLabel="Ürünü sil"
            onRemove={() => ask('Ürünü sil', `"${title}" silinsin mi?`, 'Sil', () => remove(id))}
          />
        )}
      </AdminList>
    </>
  );
}

function Listings() {
  const {data, error, refetch} = useRead(['market_listings'], backend =>
    backend
      .from('market_listings')
      .select(
        'id, title, price, category, status, image_url, created_at, seller:profiles!market_listings_seller_id_fkey(full_name)',
      )
      .order('created_at', {ascending: false})
      .limit(150),
  );
  const {write} = useWrites();
  async function remove(id: string) {
    const told = {title: 'Kaldırılamadı', failure: 'İlan kaldırılamadı. Biraz sonra tekrar dene.'};
    await write(id, told, backend => backend.from('market_listings').delete().eq('id', id));
    refetch();
  }
  return (
    <>
      <SectionLabel>OYUNCU İLANLARI</SectionLabel>
      <AdminList rows={data} error={error} onRetry={refetch} empty="Oyuncu ilanı yok.">
        {({id, title, price, category, status, image_url, seller}) => {
          const name = seller?.full_name || 'Üye';
          const question = `${name} adlı kullanıcının "${title}" ilanı kaldırılsın mı?`;
          return (
            <PublishedRow
              key={id}
              thumb={<Thumb url={image_url} icon="pricetag-outline" />}
              title={title}
              status={
                `${grouped(price)} TL · ${CATEGORIES[category as keyof typeof CATEGORIES] ?? category} · ${name}` +
                (status === 'sold' ? ' · satıldı' : '')
              }
              removeLabel="İlanı kaldır"
              onRemove={() => ask('İlanı kaldır', question, 'Kaldır', () => remove(id))}
            />
          );
        }}
      </AdminList>
    </>
  );
}

const Thumb = ({url, icon}: {url: string | null; icon: IconName}) =>
  url ? (
    <Image source={url} style={styles.thumb} contentFit="cover" />
  ) : (
    <View style={styles.thumb}>
      <Text style={styles.icon}>
        <Ic name={icon} size={20} />
      </Text>
    </View>
  );

const styles = StyleSheet.create({
  gone: {display: 'none'},
  form: {gap: 10},
  head: {flexDirection: 'row', gap: 12},
  photo: {
    width: 98,
    height: 98,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: 14,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: A.accent,
    backgroundColor: A.card2,
  },
  choose: {...adminStyles.muted, textAlign: 'center'},
  thumb: {
    width: 46,
    height: 46,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    backgroundColor: A.card2,
  },
  icon: {color: A.muted},
});
