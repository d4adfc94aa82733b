import {
  createContext,
  type PropsWithChildren,
  type Ref,
  type RefObject,
  useContext,
  useEffect,
  useImperativeHandle,
  useRef,
} from 'react';
import {
  KeyboardAvoidingView,
  ScrollView,
  type StyleProp,
  StyleSheet,
  type TextInput,
  View,
  type ViewStyle,
} from 'react-native';

const FocusedField = createContext<(field: RefObject<TextInput | null> | null) => void>(() => {});

/** What a field tells the form around it: itself when it gets the focus, null when it loses it. */
export const useFocusedField = () => useContext(FocusedField);

/** A field with its label stands this far under the top. */
const ABOVE_FIELD = 48;

interface Props {
  /** An error or a confirmation at the end of the form; a new one comes into view. */
  message?: string | null;
  /** The page around it makes room for the keyboard, for something under the form that has to stay in sight. */
  roomMade?: boolean;
  ref?: Ref<ScrollView>;
  style?: StyleProp<ViewStyle>;
}

/**
 * The scrolling body of a form. Where the keyboard leaves little room, the field that is typed in moves to the top:
 * what follows it, like the results of a search, matters more than what stood before.
 */
export function FormScroll({message, roomMade, ref, style, children}: PropsWithChildren<Props>) {
  const scroll = useRef<ScrollView>(null);
  useImperativeHandle(ref, () => scroll.current as ScrollView);
  const content = useRef<View>(null);
  const focused = useRef<RefObject<TextInput | null> | null>(null);

  useEffect(() => {
    if (message) scroll.current?.scrollToEnd();
  }, [message]);

  function lift() {
    const field = focused.current?.current;
    if (!field || !content.current) return;
    field.measureLayout(content.current, (_left, top) => scroll.current?.scrollTo({y: Math.max(0, top - ABOVE_FIELD)}));
  }
  function changeFocus(field: RefObject<TextInput | null> | null) {
    focused.current = field;
    lift();
  }

  return (
    <FocusedField value={changeFocus}>
      {/* An Android phone lays its keyboard over the window and leaves the window as it is. */}
      <KeyboardAvoidingView behavior="padding" enabled={!roomMade} style={styles.scroll}>
        <ScrollView
          ref={scroll}
          style={styles.scroll}
          contentContainerStyle={styles.content}
          keyboardShouldPersistTaps="handled"
          showsVerticalScrollIndicator={false}
          onLayout={lift} // the keyboard came up
          onContentSizeChange={() => !message && lift()} // results came in
        >
          <View ref={content} style={style}>
            {children}
          </View>
        </ScrollView>
      </KeyboardAvoidingView>
    </FocusedField>
  );
}

const styles = StyleSheet.create({scroll: {flex: 1}, content: {flexGrow: 1}});
