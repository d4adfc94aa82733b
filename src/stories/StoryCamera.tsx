import {CameraView, useCameraPermissions} from 'expo-camera';
import {Image} from 'expo-image';
import {useEffect, useRef, useState} from 'react';
import {ActivityIndicator, Linking, Platform, StyleSheet, Text, View} from 'react-native';
import Animated, {
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {useForeground} from '@/backend/useForeground';
import type {PickedPhoto} from '@/kit/cropToJpeg';
import {ENERGY} from '@/kit/ENERGY';
import {Font} from '@/kit/Font';
import {GlassSurface} from '@/kit/GlassSurface';
import {GradientFill} from '@/kit/GradientFill';
import {Ic, type IconName} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';

interface Props {
  onCapture: (photo: PickedPhoto) => void;
  onGallery: () => void;
  onClose: () => void;
  /** The newest photo of the library. */
  galleryThumb?: string;
}

/** The camera of the story composer. It asks for the permission by itself. */
export function StoryCamera(props: Props) {
  const [permission, request, look] = useCameraPermissions();
  useForeground(look); // the settings may have given it meanwhile
  const asks = permission && !permission.granted && permission.canAskAgain;
  useEffect(() => {
    if (asks) request().catch(() => {});
  }, [asks, request]);

  if (!permission) return <ActivityIndicator size="large" color={ENERGY.neon} style={styles.page} />;
  return permission.granted ? (
    <Camera {...props} />
  ) : (
    <NoPermission {...props} canAsk={permission.canAskAgain} onAsk={request} />
  );
}

function Camera({onCapture, onGallery, onClose, galleryThumb}: Props) {
  const camera = useRef<CameraView>(null);
  const [facing, setFacing] = useState<'back' | 'front'>('back');
  const [flash, setFlash] = useState<'off' | 'on'>('off');
  const [ready, setReady] = useState(false);
  const [shooting, setShooting] = useState(false);
  const {top, bottom} = useSafeAreaInsets();
  const veil = useSharedValue(0);
  const veiled = useAnimatedStyle(() => ({opacity: veil.get()}));

  async function shoot() {
    if (shooting || !ready) return;
    setShooting(true);
    veil.set(1);
    veil.set(withTiming(0, {duration: 260}));
    const shot = await camera.current?.takePictureAsync({quality: 0.9}).catch(() => null);
    setShooting(false);
    if (shot) onCapture({uri: shot.uri, width: shot.width, height: shot.height});
  }
  return (
    <View style={[styles.page, {paddingTop: top}]}>
      <View style={styles.preview}>
        <CameraView
          // A browser with one camera would not say again that it is ready. On a phone the view before would end the new camera.
          key={Platform.OS === 'web' ? facing : undefined}
          ref={camera}
          facing={facing}
          flash={flash}
          style={StyleSheet.absoluteFill}
          onCameraReady={() => setReady(true)}
          onMountError={onGallery} // no camera answers: a photo can still be chosen
        />
        <Animated.View style={[styles.veil, veiled]} />
        <View style={styles.top}>
          <GlassIcon icon="close" label="Kapat" onPress={onClose} />
          <GlassSurface tint="rgba(0,0,0,0.28)" style={styles.pill}>
            <Text style={styles.pillText}>
              <Ic name="aperture" size={14} />
              {'  HİKÂYE'}
            </Text>
          </GlassSurface>
          <GlassIcon
            icon={flash === 'on' ? 'flash' : 'flash-off'}
            label={flash === 'on' ? 'Flaşı kapat' : 'Flaşı aç'}
            active={flash === 'on'}
            onPress={() => setFlash(flash === 'on' ? 'off' : 'on')}
          />
        </View>
      </View>
      <View style={[styles.controls, {paddingBottom: bottom + 18}]}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="Galeriden seç"
          hitSlop={10}
          style={styles.gallery}
          onPress={onGallery}
        >
          {galleryThumb ? (
            <Image source={galleryThumb} contentFit="cover" style={StyleSheet.absoluteFill} />
          ) : (
            <Text style={styles.white}>
              <Ic name="images" size={22} />
            </Text>
          )}
        </Pressable>
        <Shutter busy={shooting} onPress={shoot} />
        <GlassIcon
          icon="camera-reverse"
          label="Kamerayı çevir"
          onPress={() => {
            setReady(false);
            setFacing(facing === 'back' ? 'front' : 'back');
          }}
        />
      </View>
    </View>
  );
}

function Shutter({busy, onPress}: {busy: boolean; onPress: () => void}) {
  const still = useReducedMotion();
  const press = useSharedValue(0);
  const pressed = useAnimatedStyle(() => ({transform: [{scale: 1 - 0.14 * press.get()}]}));
  return (
    <Pressable
      feedback={false}
      accessibilityRole="button"
      accessibilityLabel="Fotoğraf çek"
      style={styles.shutter}
      onPress={onPress}
      onPressIn={() => press.set(withSpring(1))}
      onPressOut={() => press.set(withSpring(0))}
    >
      <Animated.View style={[styles.halo, !still && pulsing]}>
        <GradientFill id="shutter" from={ENERGY.neon} to={ENERGY.teal} radius={48} />
      </Animated.View>
      <Animated.View style={[styles.disc, pressed]}>{busy && <ActivityIndicator color="#000000" />}</Animated.View>
    </Pressable>
  );
}

const pulsing = {
  animationName: {from: {opacity: 0.35, transform: [{scale: 1}]}, to: {opacity: 0.8, transform: [{scale: 1.08}]}},
  animationDuration: '1400ms',
  animationTimingFunction: 'ease-in-out',
  animationIterationCount: 'infinite',
  animationDirection: 'alternate',
} as const;

interface NoPermissionProps extends Props {
  canAsk: boolean;
  onAsk: () => void;
}

function NoPermission({canAsk, onAsk, onGallery, onClose}: NoPermissionProps) {
  const {top} = useSafeAreaInsets();
  return (
    <View style={[styles.page, {paddingTop: top + 12}]}>
      <View style={styles.top}>
        <GlassIcon icon="close" label="Kapat" onPress={onClose} />
      </View>
      <View style={styles.ask}>
        <View style={styles.badge}>
          <GradientFill id="camera-permission" from={ENERGY.neon} to={ENERGY.teal} radius={44} />
          <Text>
            <Ic name="camera" size={38} />
          </Text>
        </View>
        <Text role="heading" style={styles.title}>
          Kameraya izin ver
        </Text>
        <Text style={styles.text}>Hikâye fotoğrafı çekmek için PELTO’nun kamerana erişmesi gerekiyor.</Text>
        <Pressable
          accessibilityRole="button"
          style={styles.allow}
          onPress={() => (canAsk ? onAsk() : Linking.openSettings().catch(() => {}))}
        >
          <Text style={styles.allowText}>{canAsk ? 'İzin ver' : 'Ayarları aç'}</Text>
        </Pressable>
        <Pressable accessibilityRole="button" hitSlop={10} onPress={onGallery}>
          <Text style={styles.pillText}>
            <Ic name="images" size={16} />
            {'  Galeriden seç'}
          </Text>
        </Pressable>
      </View>
    </View>
  );
}

interface GlassIconProps {
  icon: IconName;
  label: string;
  onPress: () => void;
  active?: boolean;
}

function GlassIcon({icon, label, onPress, active = false}: GlassIconProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      hitSlop={10}
      style={({pressed}) => pressed && styles.pressed}
      onPress={onPress}
    >
      <GlassSurface tint={active ? `${ENERGY.neon}4D` : 'rgba(0,0,0,0.28)'} style={styles.glass}>
        <Text style={{color: active ? ENERGY.neon : '#FFFFFF'}}>
          <Ic name={icon} size={22} />
        </Text>
      </GlassSurface>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: '#000000'},
  preview: {flex: 1, overflow: 'hidden', borderRadius: 26, backgroundColor: '#16181D'},
  veil: {...StyleSheet.absoluteFill, backgroundColor: '#FFFFFF', pointerEvents: 'none'},
  top: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', padding: 14},
  pill: {height: 34, justifyContent: 'center', paddingHorizontal: 14, borderRadius: 17},
  pillText: {fontFamily: Font.bold, fontSize: 14, letterSpacing: 1.2, color: '#FFFFFF'},
  controls: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 30,
    paddingTop: 18,
  },
  gallery: {
    width: 46,
    height: 46,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: 12,
    borderWidth: 2,
    borderColor: '#FFFFFF',
  },
  white: {color: '#FFFFFF'},
  shutter: {width: 96, height: 96, alignItems: 'center', justifyContent: 'center'},
  halo: {...StyleSheet.absoluteFill, opacity: 0.35},
  disc: {
    width: 76,
    height: 76,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 38,
    borderWidth: 4,
    borderColor: '#000000',
    backgroundColor: '#FFFFFF',
  },
  glass: {width: 46, height: 46, alignItems: 'center', justifyContent: 'center', borderRadius: 23},
  pressed: {transform: [{scale: 0.92}]},
  ask: {flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 32},
  badge: {width: 88, height: 88, alignItems: 'center', justifyContent: 'center'},
  title: {fontFamily: Font.extrabold, fontSize: 24, color: '#FFFFFF'},
  text: {fontFamily: Font.regular, fontSize: 16, lineHeight: 23, color: 'rgba(255,255,255,0.8)', textAlign: 'center'},
  allow: {height: 52, justifyContent: 'center', paddingHorizontal: 32, borderRadius: 26, backgroundColor: ENERGY.neon},
  allowText: {fontFamily: Font.bold, fontSize: 16, color: '#0C1014'},
});
