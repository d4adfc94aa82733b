import type {PropsWithChildren} from 'react';
import {type DimensionValue, KeyboardAvoidingView, StyleSheet, Text, View} from 'react-native';
import {GestureHandlerRootView} from 'react-native-gesture-handler';
import {useReducedMotion} from 'react-native-reanimated';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {CloseButton} from './CloseButton';
import {color} from './color';
import {dotRoom, Font} from './Font';
import {Ic} from './Ic';
import {Modal} from './Modal';
import {OwnLists} from './OwnLists';
import {Pressable} from './Pressable';

interface Props {
  visible: boolean;
  /** Called by the system's back action and whatever else closes the card. */
  onClose: () => void;
  /** For a field that takes the focus: an Android phone brings up no keyboard for `autoFocus` in a card. */
  onShow?: () => void;
  kicker?: string;
  title: string;
  /** Gives the card a way back to what it showed before. */
  onBack?: () => void;
  /** A button in the corner, for a card that has no other way out. */
  closeButton?: boolean;
  /** A press beside the card closes it; leave this off where something typed would be lost. */
  closeOutside?: boolean;
  /** The most of the screen that the card takes. */
  maxHeight?: DimensionValue;
}

/** A card in the middle of the screen. Its children begin anew at each opening; a list among them may shrink. */
export function Dialog(props: PropsWithChildren<Props>) {
  const {visible, onClose, onShow, kicker, title, onBack, closeButton, closeOutside, maxHeight, children} = props;
  const {top, bottom} = useSafeAreaInsets();
  const still = useReducedMotion();
  return (
    <Modal
      transparent
      visible={visible}
      animationType={still ? 'none' : 'fade'}
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={onClose}
      onShow={onShow}
    >
      <KeyboardAvoidingView behavior="padding" style={styles.ground}>
        {/* On Android a finger's drags stay in the window where their root is. */}
        <GestureHandlerRootView style={[styles.space, {paddingTop: top + 16, paddingBottom: bottom + 16}]}>
          {closeOutside && (
            <Pressable feedback={false} accessibilityLabel="Kapat" style={StyleSheet.absoluteFill} onPress={onClose} />
          )}
          <View style={[styles.card, {maxHeight}]}>
            <View style={styles.head}>
              {onBack && (
                <Pressable
                  accessibilityRole="button"
                  accessibilityLabel="Geri"
                  hitSlop={10}
                  style={styles.back}
                  onPress={onBack}
                >
                  <Text style={styles.backIcon}>
                    <Ic name="chevron-back" size={24} />
                  </Text>
                </Pressable>
              )}
              <View style={styles.titles}>
                {kicker && <Text style={styles.kicker}>{kicker}</Text>}
                <Text role="heading" style={styles.title}>
                  {title}
                </Text>
              </View>
              {closeButton && <CloseButton onPress={onClose} />}
            </View>
            <OwnLists>{children}</OwnLists>
          </View>
        </GestureHandlerRootView>
      </KeyboardAvoidingView>
    </Modal>
  );
}

const styles = StyleSheet.create({
  ground: {flex: 1, backgroundColor: 'rgba(6,9,13,0.78)'},
  // Inside, since the keyboard's room takes the place of the ground's own lower padding.
  space: {flex: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 18},
  card: {
    width: '100%',
    maxWidth: 440,
    flexShrink: 1,
    padding: 20,
    borderRadius: 26,
    borderWidth: 1,
    borderColor: color.line,
    backgroundColor: color.card,
  },
  head: {flexDirection: 'row', alignItems: 'flex-start', gap: 12, marginBottom: 12},
  back: {paddingVertical: 6},
  backIcon: {color: color.text},
  titles: {flex: 1, gap: 6},
  kicker: {fontFamily: Font.extrabold, fontSize: 11, letterSpacing: 1.2, color: color.accent},
  title: {...dotRoom, fontFamily: Font.displayBlack, fontSize: 26, lineHeight: 29, color: color.text},
});
