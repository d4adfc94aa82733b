import {type PropsWithChildren, useEffect, useEffectEvent, useLayoutEffect, useRef, useState} from 'react';
import {Keyboard, Platform, type StyleProp, View, type ViewStyle} from 'react-native';
import {notePlaces} from './steady';

/**
 * Keeps its foot above the keyboard, which an Android phone lays over the window. The system's `KeyboardAvoidingView` takes
 * its parent for the whole window, so it is right only where it fills one, as in a `Modal`.
 */
export function KeyboardRoom({style, children}: PropsWithChildren<{style?: StyleProp<ViewStyle>}>) {
  const room = useRef<View>(null);
  const [covered, setCovered] = useState(0);

  function look() {
    if (Platform.OS === 'web') return; // a browser makes its window smaller by itself
    const keyboard = Keyboard.metrics();
    if (!keyboard) return setCovered(0);
    room.current?.measure((_x, _y, _width, height, _left, top) =>
      setCovered(Math.max(0, top + height - keyboard.screenY)),
    );
  }
  const onKeyboard = useEffectEvent(look);
  useEffect(() => {
    const shown = Keyboard.addListener('keyboardDidShow', () => onKeyboard());
    const hidden = Keyboard.addListener('keyboardDidHide', () => onKeyboard());
    return () => {
      shown.remove();
      hidden.remove();
    };
  }, []);

  const noted = useRef(0);
  useLayoutEffect(() => {
    if (covered !== noted.current) notePlaces(); // whoever types moves the page by this as if by scrolling
    noted.current = covered;
  }, [covered]);
  return (
    <View ref={room} style={[style, {paddingBottom: covered}]} onLayout={look}>
      {children}
    </View>
  );
}
