import {type PropsWithChildren, useLayoutEffect} from 'react';
import {Platform, type StyleProp, View, type ViewProps, type ViewStyle} from 'react-native';
import {comesInFront} from './steady';

interface Props {
  covered: boolean;
  style?: StyleProp<ViewStyle>;
}

/**
 * Holds what a layer in the same window may cover. While it is covered, neither a finger, the keyboard nor a screen reader
 * reaches it; afterwards the focus returns to where it was.
 */
export function Beneath({covered, style, children}: PropsWithChildren<Props>) {
  // biome-ignore lint/correctness/useExhaustiveDependencies: what covers it comes, or goes
  useLayoutEffect(() => comesInFront(), [covered]);
  useLayoutEffect(() => {
    if (!covered || Platform.OS !== 'web') return;
    const focused = document.activeElement as HTMLElement | null;
    return () => focused?.focus({preventScroll: true});
  }, [covered]);
  // Only browsers know `inert`; phones hide what `aria-hidden` says.
  const inert = {inert: covered} as ViewProps;
  return (
    <View {...inert} aria-hidden={covered} style={style}>
      {children}
    </View>
  );
}
