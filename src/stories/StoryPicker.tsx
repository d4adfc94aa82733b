import {Image} from 'expo-image';
import {ActivityIndicator, FlatList, StyleSheet, Text, useWindowDimensions, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {ENERGY} from '@/kit/ENERGY';
import {EnergyBackground} from '@/kit/EnergyBackground';
import {Font} from '@/kit/Font';
import {Ic, type IconName} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {useSystemBack} from '@/kit/useSystemBack';
import {cameraAvailable} from './cameraAvailable';
import type {RecentPhoto} from './recentPhotos';

interface Props {
  /** Undefined until the library has answered. */
  recent?: {photos: RecentPhoto[]; refused: boolean};
  onCamera: () => void;
  /** Opens the system's own picker. */
  onGallery: () => void;
  onPick: (photo: RecentPhoto) => void;
  onClose: () => void;
}

/** The newest photos of the phone, and the ways to another one. */
export function StoryPicker({recent, onCamera, onGallery, onPick, onClose}: Props) {
  const {top, bottom} = useSafeAreaInsets();
  const width = (useWindowDimensions().width - 36) / 3;
  const size = {width, height: 1.6 * width};
  const photos = recent?.photos ?? [];
  const back = cameraAvailable
    ? {icon: 'chevron-back' as const, label: 'Kameraya dön', onPress: onCamera}
    : {icon: 'close' as const, label: 'Kapat', onPress: onClose};
  useSystemBack(back.onPress);
  return (
    <View style={[styles.page, {paddingTop: top}]}>
      <EnergyBackground />
      <View style={styles.bar}>
        <Pressable accessibilityRole="button" accessibilityLabel={back.label} hitSlop={10} onPress={back.onPress}>
          <Text style={styles.text}>
            <Ic name={back.icon} size={26} />
          </Text>
        </Pressable>
        <Text role="heading" style={styles.title}>
          Hikâyeye ekle
        </Text>
        <View style={styles.balance} />
      </View>
      <View style={styles.head}>
        <Text style={styles.label}>Son fotoğraflar</Text>
        {photos.length > 0 && (
          <Pressable accessibilityRole="button" hitSlop={10} onPress={onGallery}>
            <Text style={styles.all}>
              <Ic name="images" size={15} />
              {'  Tümü'}
            </Text>
          </Pressable>
        )}
      </View>
      {recent ? (
        <FlatList
          numColumns={3}
          data={['camera' as const, ...photos]}
          keyExtractor={item => (item === 'camera' ? item : item.id)}
          columnWrapperStyle={styles.line}
          contentContainerStyle={[styles.grid, {paddingBottom: bottom + 20}]}
          renderItem={({item}) =>
            item === 'camera' ? (
              <>
                <Tile icon="camera" title="Kamera" label="Fotoğraf çek" size={size} onPress={onCamera} />
                {photos.length === 0 && (
                  <Tile
                    icon="images"
                    title="Galeriden seç"
                    text={
                      recent.refused
                        ? 'Fotoğraflarına erişim kapalı; buradan tek tek seçebilirsin'
                        : 'Telefonundaki fotoğraflar'
                    }
                    size={{width: 2 * width + 6, height: size.height}}
                    onPress={onGallery}
                  />
                )}
              </>
            ) : (
              <Pressable
                accessibilityRole="button"
                accessibilityLabel="Bu fotoğrafı seç"
                style={[styles.tile, size]}
                onPress={() => onPick(item)}
              >
                <Image source={item.uri} recyclingKey={item.id} contentFit="cover" style={StyleSheet.absoluteFill} />
              </Pressable>
            )
          }
        />
      ) : (
        <ActivityIndicator size="large" color={ENERGY.neon} style={styles.loading} />
      )}
    </View>
  );
}

interface TileProps {
  icon: IconName;
  title: string;
  text?: string;
  label?: string;
  size: {width: number; height: number};
  onPress: () => void;
}

function Tile({icon, title, text, label = title, size, onPress}: TileProps) {
  return (
    <Pressable accessibilityRole="button" accessibilityLabel={label} style={[styles.tile, size]} onPress={onPress}>
      <View style={styles.disc}>
        <Text>
          <Ic name={icon} size={24} />
        </Text>
      </View>
      <Text style={styles.tileTitle}>{title}</Text>
      {text && <Text style={styles.tileText}>{text}</Text>}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: '#000000'},
  bar: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', padding: 14},
  text: {color: '#FFFFFF'},
  title: {fontFamily: Font.bold, fontSize: 18, color: '#FFFFFF'},
  balance: {width: 26},
  head: {flexDirection: 'row', justifyContent: 'space-between', paddingHorizontal: 16, paddingBottom: 10},
  label: {fontFamily: Font.semibold, fontSize: 15, color: '#FFFFFF'},
  all: {fontFamily: Font.bold, fontSize: 15, color: ENERGY.neon},
  grid: {gap: 6, paddingHorizontal: 12},
  line: {gap: 6},
  tile: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    padding: 10,
    overflow: 'hidden',
    borderRadius: 14,
    backgroundColor: 'rgba(255,255,255,0.09)',
  },
  disc: {
    width: 52,
    height: 52,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 26,
    backgroundColor: ENERGY.neon,
  },
  tileTitle: {fontFamily: Font.bold, fontSize: 15, color: '#FFFFFF'},
  tileText: {
    fontFamily: Font.regular,
    fontSize: 13,
    lineHeight: 18,
    color: 'rgba(255,255,255,0.75)',
    textAlign: 'center',
  },
  loading: {marginTop: 60},
});
