import {router} from 'expo-router';
import {ScrollView, StyleSheet, Text, View} from 'react-native';
import {useBlocks} from '@/account/BlocksProvider';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {HeaderLink} from '@/kit/HeaderLink';
import {Ic} from '@/kit/Ic';
import {LoadFailed} from '@/kit/LoadFailed';
import {Loading} from '@/kit/Loading';
import {openExternal} from '@/kit/openExternal';
import {PageHeader} from '@/kit/PageHeader';
import {Pressable} from '@/kit/Pressable';
import {Rise} from '@/kit/Rise';
import {useClearEnd} from '@/kit/useClearEnd';
import {useFocusReload} from '@/kit/useFocusReload';
import {usePullRefresh} from '@/kit/usePullRefresh';
import {PELTO_INSTAGRAM_URL} from '@/sharing/shareRewards';
import {SAMPLE_PRODUCTS, type ShopProduct, useProducts} from './market';
import {ProductPhoto} from './ProductPhoto';

/** The shop window of the app's own products. */
export function MarketScreen() {
  const column = useClearEnd(styles.column);
  const {data, isLive, isLoading, isError, refetch} = useProducts();
  const isAdmin = useBlocks(state => state.isAdmin);
  const {control} = usePullRefresh();
  useFocusReload(refetch);

  const sold = isLive && data?.length ? data : null;
  const samples = !sold && (!isLive || isAdmin);
  const products = sold ?? (samples ? SAMPLE_PRODUCTS : []);
  return (
    <View style={styles.page}>
      <PageHeader
        title="Mağaza"
        right={
          isLive && isAdmin && <HeaderLink label="Ekle" name="Ürün ekle" onPress={() => router.push('/admin/market')} />
        }
      />
      {isLoading ? (
        <Loading />
      ) : isError && !data ? (
        <LoadFailed message="Mağaza yüklenemedi." onRetry={refetch} />
      ) : (
        <ScrollView refreshControl={isLive ? control : undefined} contentContainerStyle={column}>
          {samples && (
            <Text style={styles.note}>{isLive ? 'Örnek vitrin: ürün eklediğinde böyle görünür' : 'Örnek ürünler'}</Text>
          )}
          <View style={styles.grid}>
            {products.map((product, place) => (
              <Rise key={product.id} index={place} style={styles.cell}>
                <ProductCell product={product} />
              </Rise>
            ))}
          </View>
          {products.length === 0 && <ComingSoon />}
        </ScrollView>
      )}
    </View>
  );
}

function ProductCell({product}: {product: ShopProduct}) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={product.title}
      style={({pressed}) => pressed && styles.pressed}
      onPress={() => router.push(`/market/product/${product.id}`)}
    >
      <ProductPhoto product={product} style={styles.photo} />
      <Text numberOfLines={2} style={styles.title}>
        {product.title}
      </Text>
      {product.price_label && <Text style={styles.price}>{product.price_label}</Text>}
    </Pressable>
  );
}

function ComingSoon() {
  return (
    <View style={styles.soon}>
      <Text style={styles.soonIcon}>
        <Ic name="bag-handle" size={34} />
      </Text>
      <Text role="heading" style={styles.soonTitle}>
        Ürünler çok yakında
      </Text>
      <Text style={styles.soonText}>
        Formalar, toplar ve kort ekipmanları hazırlanıyor. İlk duyan olmak için Instagram’da takip et.
      </Text>
      <Pressable accessibilityRole="link" style={styles.follow} onPress={() => openExternal(PELTO_INSTAGRAM_URL)}>
        <Text style={styles.followText}>
          <Ic name="logo-instagram" size={17} />
          {'  Takip et'}
        </Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: color.page},
  column: {gap: 14, padding: 16, paddingBottom: 48},
  note: {fontFamily: Font.medium, fontSize: 13, color: color.faint},
  grid: {flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 22},
  cell: {width: '48%'},
  photo: {borderRadius: 20},
  pressed: {opacity: 0.8},
  title: {marginTop: 10, fontFamily: Font.semibold, fontSize: 15, lineHeight: 20, color: color.text},
  price: {marginTop: 3, fontFamily: Font.extrabold, fontSize: 16, color: color.accent},
  soon: {alignItems: 'center', gap: 10, marginTop: 24, padding: 28, borderRadius: 24, backgroundColor: color.card},
  soonIcon: {color: color.accent},
  soonTitle: {fontFamily: Font.extrabold, fontSize: 20, color: color.text},
  soonText: {fontFamily: Font.regular, fontSize: 15, lineHeight: 22, color: color.soft, textAlign: 'center'},
  follow: {
    height: 48,
    justifyContent: 'center',
    marginTop: 6,
    paddingHorizontal: 24,
    borderRadius: 24,
    backgroundColor: color.accent,
  },
  followText: {fontFamily: Font.bold, fontSize: 15, color: color.onAccent},
});
