import photo from '@assets/images/match-layer-doubles.jpg';
import {Image} from 'expo-image';
import {StyleSheet, View} from 'react-native';
import Animated, {interpolate, type SharedValue, useAnimatedStyle} from 'react-native-reanimated';
import {ownPicture} from '@/backend/ownPicture';
import {Bands} from '@/kit/Bands';

const HEIGHT = 520;

interface Props {
  image: string | null;
  /** How far the page has been scrolled. */
  scrolled: SharedValue<number>;
}

/** Behind a tournament's page: its logo or a court at the top. It goes as the page is scrolled, so that tables are easily read. */
export function TournamentBackdrop({image, scrolled}: Props) {
  const going = useAnimatedStyle(() => ({opacity: interpolate(scrolled.get(), [0, HEIGHT], [1, 0.2], 'clamp')}));
  return (
    <View aria-hidden style={styles.page}>
      <Animated.View style={[styles.top, going]}>
        <Image source={ownPicture(image) ?? photo} contentFit="cover" style={StyleSheet.absoluteFill} />
        <Bands color={[18, 21, 25]} count={12} alpha={down => down ** 3} />
      </Animated.View>
      <View style={[StyleSheet.absoluteFill, styles.tint]} />
      <View style={StyleSheet.absoluteFill}>
        <Bands color={[24, 4, 36]} count={24} alpha={down => 0.25 + 0.7 * down ** 1.2} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: {...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none'},
  top: {height: HEIGHT},
  tint: {backgroundColor: 'rgba(38,42,48,0.45)'},
});
