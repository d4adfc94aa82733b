import type {PropsWithChildren} from 'react';
import {type DimensionValue, KeyboardAvoidingView, StyleSheet} from 'react-native';
import {GestureHandlerRootView} from 'react-native-gesture-handler';
import Animated, {cubicBezier, useReducedMotion} from 'react-native-reanimated';
import {Modal} from './Modal';
import {OwnLists} from './OwnLists';
import {Pressable} from './Pressable';

interface Props {
  visible: boolean;
  /** Called by a press beside the sheet and by the system's back action; the owner hides the sheet. */
  onClose: () => void;
  /** The most of the screen that the sheet takes. */
  maxHeight?: DimensionValue;
  /** How dark the ground is. */
  dim?: number;
  /** Called when the sheet is gone, where the system tells. */
  onDismiss?: () => void;
}

/**
 * Holds a sheet at the foot of the screen, over a dimmed ground. The sheet is its only child; one with a list inside has
 * `flexShrink: 1`, so that the list scrolls when the sheet grows too tall.
 */
export function Sheet({visible, onClose, maxHeight = '88%', dim, onDismiss, children}: PropsWithChildren<Props>) {
  const still = useReducedMotion();
  return (
    <Modal
      transparent
      visible={visible}
      animationType={still ? 'none' : 'fade'}
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={onClose}
      onDismiss={onDismiss}
    >
      {/* On Android a finger's drags stay in the window where their root is. */}
      <GestureHandlerRootView style={[styles.ground, dim !== undefined && {backgroundColor: `rgba(0,0,0,${dim})`}]}>
        <KeyboardAvoidingView behavior="padding" style={styles.space}>
          <Pressable feedback={false} accessibilityLabel="Kapat" style={styles.space} onPress={onClose} />
          <Animated.View style={[{maxHeight}, !still && RISING]}>
            <OwnLists>{children}</OwnLists>
          </Animated.View>
        </KeyboardAvoidingView>
      </GestureHandlerRootView>
    </Modal>
  );
}

const RISING = {
  animationName: {from: {transform: [{translateY: 420}]}, to: {transform: [{translateY: 0}]}},
  animationDuration: 340,
  animationTimingFunction: cubicBezier(0.2, 0.9, 0.25, 1),
  animationFillMode: 'both',
} as const;

const styles = StyleSheet.create({
  ground: {flex: 1, backgroundColor: 'rgba(10,13,17,0.6)'},
  space: {flex: 1},
});
