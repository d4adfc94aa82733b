import {router, useLocalSearchParams} from 'expo-router';
import {ScrollView, StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {LoadFailed} from '@/kit/LoadFailed';
import {Loading} from '@/kit/Loading';
import {Notice} from '@/kit/Notice';
import {openExternal} from '@/kit/openExternal';
import {PageHeader} from '@/kit/PageHeader';
import {Pressable} from '@/kit/Pressable';
import {useClearEnd} from '@/kit/useClearEnd';
import {productOrderUrl, type ShopProduct, useProduct} from './market';
import {ProductPhoto} from './ProductPhoto';

export function ProductScreen() {
  const {id} = useLocalSearchParams<{id: string}>();
  const {data: product, isError, refetch} = useProduct(id);
  return (
    <View style={styles.page}>
      <PageHeader title="" parent="/market" />
      {product ? (
        <Product product={product} />
      ) : isError ? (
        <LoadFailed message="Ürün yüklenemedi." onRetry={refetch} />
      ) : product === null ? (
        <Notice icon="bag-handle-outline" title="Bu ürün artık satışta değil." />
      ) : (
        <Loading />
      )}
    </View>
  );
}

function Product({product}: {product: ShopProduct}) {
  const column = useClearEnd(styles.column);
  const {title, price_label: price, description} = product;
  const question = `Merhaba, "${title}"${price ? ` (${price})` : ''} hakkında bilgi almak istiyorum.`;
  return (
    <ScrollView contentContainerStyle={column}>
      <ProductPhoto product={product} iconSize={84} />
      <View style={styles.copy}>
        <Text role="heading" style={styles.title}>
          {title}
        </Text>
        {price && <Text style={styles.price}>{price}</Text>}
        <Pressable
          accessibilityRole="link"
          style={({pressed}) => [styles.button, styles.order, pressed && styles.pressed]}
          onPress={() => openExternal(productOrderUrl(product))}
        >
          <Text style={[styles.buttonText, styles.orderText]}>
            <Ic name="bag-handle" size={18} />
            {'  Sipariş ver'}
          </Text>
        </Pressable>
        <Pressable
          accessibilityRole="link"
          style={({pressed}) => [styles.button, pressed && styles.pressed]}
          onPress={() => router.push({pathname: '/messages/support', params: {text: question}})}
        >
          <Text style={styles.buttonText}>
            <Ic name="chatbubble-ellipses" size={18} />
            {'  PELTO’ya mesaj gönder'}
          </Text>
        </Pressable>
        {description && <Text style={styles.description}>{description}</Text>}
      </View>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: color.page},
  column: {paddingBottom: 48},
  copy: {gap: 12, padding: 16},
  title: {marginTop: 4, fontFamily: Font.extrabold, fontSize: 26, lineHeight: 32, color: color.text},
  price: {fontFamily: Font.extrabold, fontSize: 22, color: color.accent},
  button: {
    height: 54,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 27,
    borderWidth: 1,
    borderColor: color.line,
    backgroundColor: color.fill,
  },
  order: {borderColor: color.accent, backgroundColor: color.accent},
  pressed: {opacity: 0.75},
  buttonText: {fontFamily: Font.bold, fontSize: 16, color: color.text},
  orderText: {color: color.onAccent},
  description: {marginTop: 4, fontFamily: Font.regular, fontSize: 15, lineHeight: 23, color: color.soft},
});
