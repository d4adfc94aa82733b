import {Image} from 'expo-image';
import {router, useLocalSearchParams} from 'expo-router';
import {ScrollView, StyleSheet, Text, View} from 'react-native';
import {useMemberId} from '@/account/useMemberId';
import {useReportBlockMenu} from '@/account/useReportBlockMenu';
import {ask} from '@/kit/ask';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {goBack} from '@/kit/goBack';
import {Ic} from '@/kit/Ic';
import {LimePill} from '@/kit/LimePill';
import {LoadFailed} from '@/kit/LoadFailed';
import {Loading} from '@/kit/Loading';
import {MemberPhoto} from '@/kit/MemberPhoto';
import {Notice} from '@/kit/Notice';
import {PageHeader} from '@/kit/PageHeader';
import {Pressable} from '@/kit/Pressable';
import {showAlert} from '@/kit/showAlert';
import {Tags} from '@/kit/Tags';
import {useClearEnd} from '@/kit/useClearEnd';
import {useOnceInFront} from '@/kit/useOnceInFront';
import {
  CATEGORIES,
  CONDITIONS,
  deleteListing,
  formatPrice,
  type MarketListing,
  markListingSold,
  useListing,
} from './market';

/** One piece of second-hand gear, for its buyer and its seller. */
export function ListingScreen() {
  const {id} = useLocalSearchParams<{id: string}>();
  const me = useMemberId();
  const {data: listing, isError, refetch} = useListing(id);
  const others = listing && listing.seller_id !== me ? listing : null;
  const menu = useReportBlockMenu(
    others && {id: others.seller_id, name: others.seller?.full_name || 'Satıcı', listingId: others.id},
  );
  return (
    <View style={styles.page}>
      <PageHeader
        title="İlan"
        parent="/market"
        right={
          others && (
            <Pressable accessibilityRole="button" accessibilityLabel="Şikâyet et" hitSlop={8} onPress={menu.open}>
              <Text style={styles.white}>
                <Ic name="ellipsis-horizontal" size={22} />
              </Text>
            </Pressable>
          )
        }
      />
      {listing ? (
        <Listing listing={listing} mine={!others} />
      ) : isError ? (
        <LoadFailed message="İlan yüklenemedi." onRetry={refetch} />
      ) : listing === null ? (
        <Notice icon="pricetag-outline" title="Bu ilan bulunamadı ya da kaldırıldı." />
      ) : (
        <Loading />
      )}
      {menu.modal}
    </View>
  );
}

const published = new Intl.DateTimeFormat('tr-TR', {day: 'numeric', month: 'long'});

function Listing({listing, mine}: {listing: MarketListing; mine: boolean}) {
  const column = useClearEnd(styles.column);
  const {seller_id, seller, district, city} = listing;
  const sold = listing.status === 'sold';
  return (
    <ScrollView contentContainerStyle={column}>
      <View style={styles.photo}>
        {listing.image_url ? (
          <Image source={listing.image_url} contentFit="cover" transition={150} style={StyleSheet.absoluteFill} />
        ) : (
          <Text style={styles.faint}>
            <Ic name="tennisball" size={72} />
          </Text>
        )}
      </View>
      <View style={styles.body}>
        <View style={styles.card}>
          {sold && <Text style={styles.sold}>SATILDI</Text>}
          <Text style={styles.price}>{formatPrice(listing.price)}</Text>
          <Text role="heading" style={styles.title}>
            {listing.title}
          </Text>
          <Tags
            tags={[
              CATEGORIES[listing.category],
              CONDITIONS[listing.condition],
              ...(district ? [[district, city].filter(Boolean).join(', ')] : []),
            ]}
          />
          {listing.description && <Text style={styles.text}>{listing.description}</Text>}
          <Text style={styles.faint}>{published.format(new Date(listing.created_at))} tarihinde yayınlandı</Text>
        </View>
        <Pressable
          accessibilityRole="button"
          disabled={mine}
          style={[styles.card, styles.seller]}
          onPress={() => router.push(`/player/${seller_id}`)}
        >
          <MemberPhoto name={seller?.full_name ?? null} url={seller?.avatar_url ?? null} size={46} />
          <View style={styles.copy}>
            <Text style={styles.label}>SATICI</Text>
            <Text numberOfLines={1} style={styles.name}>
              {mine ? 'Sen' : seller?.full_name || 'Oyuncu'}
            </Text>
          </View>
          {!mine && (
            <Text style={styles.faint}>
              <Ic name="chevron-forward" size={18} />
            </Text>
          )}
        </Pressable>
        {mine && <SellerActions id={listing.id} sold={sold} />}
        {!mine && !sold && (
          <LimePill onPress={() => router.push(`/messages/${seller_id}`)}>
            <Ic name="chatbubble" size={17} />
            {'  SATICIYA MESAJ AT'}
          </LimePill>
        )}
        <Text style={styles.note}>
          PELTO alışverişe aracılık etmez. Ürünü görerek, yüz yüze teslim almanı öneririz; önceden para gönderme.
        </Text>
      </View>
    </ScrollView>
  );
}

function SellerActions({id, sold}: {id: string; sold: boolean}) {
  const onceInFront = useOnceInFront();
  async function mark() {
    const {error} = await markListingSold(id, !sold);
    if (error) showAlert('Olmadı', error);
  }
  async function remove() {
    const {error} = await deleteListing(id);
    if (error) showAlert('Silinemedi', error);
    else onceInFront(() => goBack('/market'));
  }
  return (
    <>
      <LimePill onPress={mark}>{sold ? 'TEKRAR SATIŞA AÇ' : 'SATILDI OLARAK İŞARETLE'}</LimePill>
      <LimePill
        style={styles.danger}
        textStyle={styles.dangerText}
        onPress={() => ask('İlan silinsin mi?', undefined, 'Sil', remove)}
      >
        <Ic name="trash-outline" size={17} />
        {'  İLANI SİL'}
      </LimePill>
    </>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: color.page},
  white: {color: color.text},
  column: {paddingBottom: 48},
  photo: {aspectRatio: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: color.raised},
  body: {gap: 12, padding: 16},
  card: {gap: 8, padding: 16, borderRadius: 20, backgroundColor: color.card},
  sold: {
    alignSelf: 'flex-start',
    overflow: 'hidden',
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderRadius: 10,
    fontFamily: Font.extrabold,
    fontSize: 12,
    letterSpacing: 0.8,
    color: '#FFFFFF',
    backgroundColor: '#D92C4A',
  },
  price: {fontFamily: Font.black, fontSize: 30, lineHeight: 36, color: color.accent},
  title: {fontFamily: Font.bold, fontSize: 19, lineHeight: 25, color: color.text},
  text: {fontFamily: Font.regular, fontSize: 15, lineHeight: 22, color: color.soft},
  faint: {fontFamily: Font.regular, fontSize: 13, color: color.faint},
  seller: {flexDirection: 'row', alignItems: 'center', gap: 12},
  copy: {flex: 1, gap: 2},
  label: {fontFamily: Font.extrabold, fontSize: 11, letterSpacing: 1, color: color.faint},
  name: {fontFamily: Font.bold, fontSize: 16, color: color.text},
  danger: {borderWidth: 1, borderColor: color.danger, backgroundColor: 'transparent'},
  dangerText: {color: color.danger},
  note: {fontFamily: Font.regular, fontSize: 13, lineHeight: 19, color: color.faint},
});
