import {Image} from 'expo-image';
import {type StyleProp, StyleSheet, Text, View, type ViewStyle} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import type {ShopProduct} from './market';

interface Props {
  product: ShopProduct;
  /** Of the shirt that stands in for a missing photo. */
  iconSize?: number;
  style?: StyleProp<ViewStyle>;
}

export function ProductPhoto({product, iconSize = 44, style}: Props) {
  const {local, image_url} = product;
  return (
    <View style={[styles.photo, style]}>
      {local || image_url ? (
        <Image source={local ?? image_url} contentFit="cover" transition={150} style={StyleSheet.absoluteFill} />
      ) : (
        <Text style={styles.icon}>
          <Ic name="shirt" size={iconSize} />
        </Text>
      )}
      {local && <Text style={styles.sample}>ÖRNEK</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  photo: {
    aspectRatio: 4 / 5,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    backgroundColor: color.raised,
  },
  icon: {color: color.faint},
  sample: {
    position: 'absolute',
    top: 10,
    right: 10,
    overflow: 'hidden',
    paddingHorizontal: 9,
    paddingVertical: 4,
    borderRadius: 10,
    fontFamily: Font.extrabold,
    fontSize: 10,
    letterSpacing: 0.8,
    color: color.text,
    backgroundColor: 'rgba(12,16,20,0.72)',
  },
});
