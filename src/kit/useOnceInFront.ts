import {useNavigation} from 'expo-router';

/**
 * For what follows a write: the way to the next page, a word of thanks. It comes at once while this screen is in front, else
 * when the member is back on it, and never once they have closed it. A late answer moves nobody who has gone on; a failure
 * is told wherever they are.
 */
export function useOnceInFront(): (then: () => void) => void {
  const navigation = useNavigation();
  return then => {
    if (navigation.isFocused()) return then();
    const stop = navigation.addListener('focus', () => {
      stop();
      then();
    });
  };
}
