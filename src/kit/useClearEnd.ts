import {useSafeAreaInsets} from 'react-native-safe-area-context';

/** The content of a list or page that scrolls down to the edge of the glass: it ends clear of the phone's own buttons. */
export function useClearEnd<Style extends {paddingBottom: number}>(content: Style): Style {
  const {bottom} = useSafeAreaInsets();
  return {...content, paddingBottom: content.paddingBottom + bottom};
}
