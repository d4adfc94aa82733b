import type {PropsWithChildren} from 'react';
import {KeyboardAvoidingView, type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native';
import Animated, {cubicBezier, useReducedMotion} from 'react-native-reanimated';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {color} from '@/kit/color';

interface Props {
  /** The card alone and at rest, to stand inside another screen. */
  preview?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** A card over the dimmed app. What may grow too long for it scrolls inside. */
export function PromptCard({preview = false, style, children}: PropsWithChildren<Props>) {
  const {top, bottom} = useSafeAreaInsets();
  const still = useReducedMotion() || preview;
  const card = <Animated.View style={[styles.card, style, !still && ENTRANCE]}>{children}</Animated.View>;
  if (preview) return card;
  return (
    // A browser moves the focus into what opens: to the whole, so that no button is ringed before anyone typed
    <KeyboardAvoidingView behavior="padding" tabIndex={-1} style={styles.backdrop}>
      <View style={[styles.space, {paddingTop: top + 20, paddingBottom: bottom + 20}]}>{card}</View>
    </KeyboardAvoidingView>
  );
}

const ENTRANCE = {
  animationName: {from: {opacity: 0, transform: [{scale: 0.92}]}, to: {opacity: 1, transform: [{scale: 1}]}},
  animationDuration: 420,
  // Grows a little past its size and settles
  animationTimingFunction: cubicBezier(1 / 3, 4.3 / 3, 2 / 3, 1),
  animationFillMode: 'both',
} as const;

const styles = StyleSheet.create({
  backdrop: {flex: 1, backgroundColor: 'rgba(6,9,16,0.78)', outlineWidth: 0},
  space: {flex: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 18},
  card: {
    width: '100%',
    maxWidth: 440,
    maxHeight: '100%',
    overflow: 'hidden',
    borderRadius: 26,
    borderWidth: 1,
    borderColor: 'rgba(221,244,0,0.35)',
    backgroundColor: color.card,
  },
});
