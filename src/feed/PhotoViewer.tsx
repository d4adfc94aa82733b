import {Image} from 'expo-image';
import {StyleSheet, Text, useWindowDimensions, View} from 'react-native';
import {Gesture, GestureDetector, GestureHandlerRootView} from 'react-native-gesture-handler';
import Animated, {useAnimatedStyle, useSharedValue, withTiming} from 'react-native-reanimated';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {Modal} from '@/kit/Modal';
import {Pressable} from '@/kit/Pressable';
import {playOf, within} from '@/kit/zoomedPhoto';

interface Props {
  /** The viewer is open while there is one. */
  uri: string | null;
  onClose: () => void;
}

/** One photo over the whole screen, to zoom with two fingers or a double tap. */
export function PhotoViewer({uri, onClose}: Props) {
  const {top, bottom} = useSafeAreaInsets();
  return (
    <Modal
      transparent
      visible={Boolean(uri)}
      animationType="fade"
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={onClose}
    >
      <GestureHandlerRootView style={styles.ground}>
        {uri && <ZoomArea uri={uri} />}
        <View style={[styles.top, {paddingTop: top + 8}]}>
          <Pressable accessibilityRole="button" accessibilityLabel="Kapat" style={styles.close} onPress={onClose}>
            <Text style={styles.icon}>
              <Ic name="close" size={26} />
            </Text>
          </Pressable>
        </View>
        <Text style={[styles.hint, {bottom: bottom + 14}]}>İki parmakla yakınlaştır · çift dokun</Text>
      </GestureHandlerRootView>
    </Modal>
  );
}

const SMALLEST = 0.8;
const LARGEST = 5;
const DOUBLE_TAP = 2.5;

function ZoomArea({uri}: {uri: string}) {
  const {width, height} = useWindowDimensions();
  const zoom = useSharedValue(1);
  const x = useSharedValue(0);
  const y = useSharedValue(0);
  /** The zoom with which the next pinch begins. */
  const atRest = useSharedValue(1);

  function glideTo(rest: {zoom: number; x: number; y: number}) {
    'worklet';
    atRest.set(rest.zoom);
    zoom.set(withTiming(rest.zoom));
    x.set(withTiming(rest.x));
    y.set(withTiming(rest.y));
  }
  /** What was let go too small or too far away comes back. */
  function settle() {
    'worklet';
    const scale = Math.max(1, zoom.get());
    const [playX, playY] = [playOf(width, width, scale), playOf(height, height, scale)];
    glideTo({zoom: scale, x: within(x.get(), -playX, playX), y: within(y.get(), -playY, playY)});
  }
  const pinch = Gesture.Pinch()
    .onUpdate(event => zoom.set(within(atRest.get() * event.scale, SMALLEST, LARGEST)))
    .onEnd(settle);
  const pan = Gesture.Pan()
    .averageTouches(true) // else Android follows the last finger, and a pinch pushes the photo away
    .onChange(event => {
      if (zoom.get() <= 1) return;
      x.set(x.get() + event.changeX);
      y.set(y.get() + event.changeY);
    })
    .onEnd(settle);
  const doubleTap = Gesture.Tap()
    .numberOfTaps(2)
    .onEnd(() => glideTo({zoom: zoom.get() > 1.05 ? 1 : DOUBLE_TAP, x: 0, y: 0}));
  const moved = useAnimatedStyle(() => ({
    transform: [{translateX: x.get()}, {translateY: y.get()}, {scale: zoom.get()}],
  }));

  return (
    <GestureDetector gesture={Gesture.Race(doubleTap, Gesture.Simultaneous(pinch, pan))}>
      <View style={StyleSheet.absoluteFill}>
        <Animated.View style={[styles.photo, {width, height}, moved]}>
          <Image source={uri} contentFit="contain" accessibilityLabel="Fotoğraf" style={StyleSheet.absoluteFill} />
        </Animated.View>
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  ground: {flex: 1, overflow: 'hidden', backgroundColor: 'rgba(0,0,0,0.96)'},
  photo: {pointerEvents: 'none'}, // a browser would drag the picture away
  top: {position: 'absolute', top: 0, right: 12, pointerEvents: 'box-none'},
  close: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
    backgroundColor: 'rgba(30,33,38,0.85)',
  },
  icon: {color: color.text},
  hint: {
    position: 'absolute',
    alignSelf: 'center',
    fontFamily: Font.regular,
    fontSize: 12.5,
    color: color.faint,
    pointerEvents: 'none',
  },
});
