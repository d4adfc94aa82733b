import {Image} from 'expo-image';
import {type ReactNode, useEffect, useRef, useState} from 'react';
import {ActivityIndicator, StyleSheet, Text, useWindowDimensions, View} from 'react-native';
import {Gesture, GestureDetector, GestureHandlerRootView} from 'react-native-gesture-handler';
import Animated, {useAnimatedStyle, useSharedValue} from 'react-native-reanimated';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {color} from './color';
import {cropToJpeg, type PickedPhoto} from './cropToJpeg';
import {Font} from './Font';
import {Ic} from './Ic';
import {Modal} from './Modal';
import {Pressable} from './Pressable';
import {cropLayout, framedPart, playOf, within} from './zoomedPhoto';

interface Props {
  /** The cropper is open while there is one. */
  photo: PickedPhoto | null;
  /** The frame's width over its height. */
  aspect: number;
  /** The most pixels that the result is wide. */
  outWidth: number;
  title?: string;
  /** Drawn inside the frame over the photo, for example the text of the card that it is for. */
  overlay?: ReactNode;
  onCancel: () => void;
  /** Receives the framed part as a JPEG data URI. */
  onDone: (dataUri: string) => void;
}

/** Lets the member fit a photo into a frame by dragging and pinching it. */
export function PhotoCropper({photo, ...props}: Props) {
  return (
    <Modal
      visible={photo !== null}
      animationType="slide"
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={props.onCancel}
    >
      <GestureHandlerRootView style={styles.root}>
        {photo && <CropArea {...props} photo={photo} />}
      </GestureHandlerRootView>
    </Modal>
  );
}

const LARGEST = 4;
const SIDE = 16;
const ABOVE = 90;

function CropArea(props: Props & {photo: PickedPhoto}) {
  const {photo, aspect, outWidth, title = 'Fotoğrafı yerleştir', overlay, onCancel, onDone} = props;
  const {top, bottom} = useSafeAreaInsets();
  const layout = cropLayout(photo, aspect, useWindowDimensions().width);
  const {frame, laid} = layout;
  const [busy, setBusy] = useState(false);
  const open = useRef(false);
  useEffect(() => {
    open.current = true;
    return () => {
      open.current = false;
    };
  }, []);

  const zoom = useSharedValue(1);
  const x = useSharedValue(0);
  const y = useSharedValue(0);
  // Each gesture goes on from where it began: one finger may leave before the other.
  const zoomBefore = useSharedValue(1);
  const shiftBefore = useSharedValue({x: 0, y: 0});

  function moveTo(toX: number, toY: number) {
    'worklet';
    const playX = playOf(laid.width, frame.width, zoom.get());
    const playY = playOf(laid.height, frame.height, zoom.get());
    x.set(within(toX, -playX, playX));
    y.set(within(toY, -playY, playY));
  }
  const pinch = Gesture.Pinch()
    .onStart(() => zoomBefore.set(zoom.get()))
    .onUpdate(event => {
      zoom.set(within(zoomBefore.get() * event.scale, 1, LARGEST));
      moveTo(x.get(), y.get());
    });
  const pan = Gesture.Pan()
    .averageTouches(true) // else Android follows the last finger, and a pinch pushes the photo away
    .onStart(() => shiftBefore.set({x: x.get(), y: y.get()}))
    .onUpdate(event => moveTo(shiftBefore.get().x + event.translationX, shiftBefore.get().y + event.translationY));
  const moved = useAnimatedStyle(() => ({
    transform: [{translateX: x.get()}, {translateY: y.get()}, {scale: zoom.get()}],
  }));

  async function confirm() {
    const part = framedPart(layout, zoom.get(), {x: x.get(), y: y.get()});
    setBusy(true);
    const dataUri = await cropToJpeg(photo, part, outWidth).catch(() => null);
    setBusy(false);
    if (dataUri && open.current) onDone(dataUri);
  }

  return (
    <View style={[styles.page, {paddingTop: top, paddingBottom: bottom}]}>
      <View style={styles.header}>
        <Pressable accessibilityRole="button" hitSlop={8} style={styles.action} onPress={onCancel}>
          <Text style={styles.cancel}>Vazgeç</Text>
        </Pressable>
        <Text role="heading" numberOfLines={1} style={styles.title}>
          {title}
        </Text>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="Fotoğrafı kullan"
          accessibilityState={{busy, disabled: busy}}
          disabled={busy}
          style={[styles.action, styles.use]}
          onPress={confirm}
        >
          {busy ? <ActivityIndicator color={color.onAccent} /> : <Text style={styles.useText}>Kullan</Text>}
        </Pressable>
      </View>
      <View style={styles.middle}>
        <GestureDetector gesture={Gesture.Simultaneous(pinch, pan)}>
          <View style={[styles.area, {height: frame.height + 2 * ABOVE}]}>
            <Animated.View
              style={[
                styles.photo,
                laid,
                {left: SIDE + (frame.width - laid.width) / 2, top: ABOVE + (frame.height - laid.height) / 2},
                moved,
              ]}
            >
              <Image source={photo.uri} accessibilityLabel="Seçilen fotoğraf" style={StyleSheet.absoluteFill} />
            </Animated.View>
            <View style={[styles.dim, {left: 0, right: 0, top: 0, height: ABOVE}]} />
            <View style={[styles.dim, {left: 0, right: 0, bottom: 0, height: ABOVE}]} />
            <View style={[styles.dim, {left: 0, width: SIDE, top: ABOVE, height: frame.height}]} />
            <View style={[styles.dim, {left: SIDE + frame.width, right: 0, top: ABOVE, height: frame.height}]} />
            <View style={[styles.frame, frame]}>{overlay}</View>
          </View>
        </GestureDetector>
        <Text style={styles.hint}>
          <Ic name="hand-left-outline" size={14} />
          {'  Sürükleyerek kaydır, iki parmakla büyüt'}
        </Text>
        <Text style={styles.hint}>Çerçevede görünen kısım kartta görünür.</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  root: {flex: 1},
  page: {flex: 1, backgroundColor: color.page},
  header: {flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 16, paddingVertical: 8},
  action: {minWidth: 76, height: 40, justifyContent: 'center'},
  cancel: {fontFamily: Font.semibold, fontSize: 16, color: color.soft},
  title: {flex: 1, textAlign: 'center', fontFamily: Font.bold, fontSize: 17, color: color.text},
  use: {alignItems: 'center', borderRadius: 20, backgroundColor: color.accent},
  useText: {fontFamily: Font.bold, fontSize: 15, color: color.onAccent},
  middle: {flex: 1, justifyContent: 'center'},
  area: {overflow: 'hidden', marginBottom: 12},
  photo: {position: 'absolute', pointerEvents: 'none'}, // a browser would drag the picture away
  dim: {position: 'absolute', backgroundColor: 'rgba(8,10,13,0.72)', pointerEvents: 'none'},
  frame: {
    position: 'absolute',
    left: SIDE,
    top: ABOVE,
    overflow: 'hidden',
    borderRadius: 22,
    borderWidth: 2,
    borderColor: color.accent,
    pointerEvents: 'none',
  },
  hint: {fontFamily: Font.regular, fontSize: 14, lineHeight: 22, color: color.faint, textAlign: 'center'},
});
