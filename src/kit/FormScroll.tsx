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
  type LayoutChangeEvent,
  ScrollView,
  type StyleProp,
  StyleSheet,
  type TextInput,
  View,
  type ViewStyle,
} from 'react-native';
import {KeyboardRoom} from './KeyboardRoom';
import {useClearEnd} from './useClearEnd';

const FocusedField = createContext<(field: RefObject<TextInput | null> | null) => void>(() => {});

/** What a field tells the form around it: itself when it gets the focus, null when it loses it. */
export const useFocusedField = () => useContext(FocusedField);

/** A field with its label stands this far under the top. */
const ABOVE_FIELD = 48;

interface Props {
  /** An error or a confirmation at the end of the form; a new one comes into view. */
  message?: string | null;
  /** The page around it makes room for the keyboard and the phone's buttons, for what has to stay in sight under the form. */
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
  const height = useRef({room: 0, content: 0, wanted: 0});
  const toTheEdge = useClearEnd(styles.content);

  useEffect(() => {
    if (message) scroll.current?.scrollToEnd();
  }, [message]);

  function lift() {
    const field = focused.current?.current;
    if (!field || !content.current) return;
    field.measureLayout(content.current, (_left, top) => {
      const y = Math.max(0, top - ABOVE_FIELD);
      height.current.wanted = y + height.current.room;
      scroll.current?.scrollTo({y});
    });
  }
  function changeRoom({nativeEvent}: LayoutChangeEvent) {
    const before = height.current.room;
    height.current.room = nativeEvent.layout.height;
    if (height.current.room < before) lift(); // the keyboard came up
  }
  function changeContent(_: number, now: number) {
    const {content: before, wanted} = height.current;
    height.current.content = now;
    if (before < wanted && !message) lift(); // results came in under a field that could not reach the top
  }
  function changeFocus(field: RefObject<TextInput | null> | null) {
    focused.current = field;
    lift();
  }

  const Room = roomMade ? View : KeyboardRoom;
  return (
    <FocusedField value={changeFocus}>
      <Room style={styles.scroll}>
        <ScrollView
          ref={scroll}
          style={styles.scroll}
          contentContainerStyle={roomMade ? styles.content : toTheEdge}
          keyboardShouldPersistTaps="handled"
          showsVerticalScrollIndicator={false}
          onLayout={changeRoom}
          onContentSizeChange={changeContent}
        >
          <View ref={content} style={style}>
            {children}
          </View>
        </ScrollView>
      </Room>
    </FocusedField>
  );
}

const styles = StyleSheet.create({scroll: {flex: 1}, content: {flexGrow: 1, paddingBottom: 0}});
