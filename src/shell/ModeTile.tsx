import {Image, type ImageSource} from 'expo-image';
import type {ReactNode} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import Animated, {interpolate, type SharedValue, useAnimatedStyle} from 'react-native-reanimated';
import {Bands} from '@/kit/Bands';
import {color} from '@/kit/color';
import {dotRoom, Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';

interface Props {
  source: ImageSource | number;
  kicker: string;
  title: string;
  subtitle?: string;
  /** The large tile at the top. */
  hero?: boolean;
  /** How far the tile has come in, 0 to 1. */
  reveal: SharedValue<number>;
  /** How far its text has gone again. */
  fade?: SharedValue<number>;
  /** Stands under the subtitle. */
  children?: ReactNode;
}

/** A match mode as a photograph with its name. */
export function ModeTile({source, kicker, title, subtitle, hero = false, reveal, fade, children}: Props) {
  const body = useAnimatedStyle(() => ({
    opacity: interpolate(reveal.get(), [0.6, 1], [0, 1], 'clamp') * (1 - (fade?.get() ?? 0)),
    transform: [{translateY: 10 * (1 - reveal.get())}],
  }));
  return (
    <View style={styles.tile}>
      <Image source={source} style={StyleSheet.absoluteFill} contentFit="cover" />
      <View style={styles.shade}>
        <Bands color={[12, 16, 20]} count={28} alpha={down => 0.12 + down ** 1.4 * 0.8} />
      </View>
      <Animated.View style={[hero ? styles.heroBody : styles.body, body]}>
        <View style={styles.texts}>
          <Text numberOfLines={1} style={styles.kicker}>
            {kicker}
          </Text>
          <Text numberOfLines={1} adjustsFontSizeToFit style={hero ? styles.heroTitle : styles.title}>
            {title}
          </Text>
          {subtitle && (
            <Text numberOfLines={1} style={styles.subtitle}>
              {subtitle}
            </Text>
          )}
          {children}
        </View>
        {hero && (
          <Text style={styles.arrow}>
            <Ic name="arrow-forward" size={28} />
          </Text>
        )}
      </Animated.View>
    </View>
  );
}

/** Text styles for what stands in a tile. */
export const modeStyles = StyleSheet.create({
  stat: {fontFamily: Font.medium, fontSize: 13, color: '#FFFFFF'},
  statStrong: {fontFamily: Font.bold, fontSize: 20},
});

const styles = StyleSheet.create({
  tile: {flex: 1, justifyContent: 'flex-end', backgroundColor: '#16181D'},
  shade: {...StyleSheet.absoluteFill, pointerEvents: 'none'},
  heroBody: {flexDirection: 'row', alignItems: 'flex-end', gap: 10, paddingHorizontal: 16, paddingBottom: 14},
  body: {paddingHorizontal: 12, paddingBottom: 11},
  texts: {flexShrink: 1, flexGrow: 1},
  kicker: {fontFamily: Font.extrabold, fontSize: 9.5, letterSpacing: 1.3, color: color.accent},
  heroTitle: {...dotRoom, fontFamily: Font.displayBlack, fontSize: 30, lineHeight: 34, color: '#FFFFFF'},
  title: {
    fontFamily: Font.displayBlack,
    fontSize: 20,
    lineHeight: 24,
    color: '#FFFFFF',
    textShadowColor: 'rgba(0,0,0,0.6)',
    textShadowOffset: {width: 0, height: 1},
    textShadowRadius: 6,
  },
  subtitle: {fontFamily: Font.regular, fontSize: 12, marginTop: 1, color: 'rgba(255,255,255,0.72)'},
  arrow: {color: color.accent},
});
