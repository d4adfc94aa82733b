import {useIsFocused} from 'expo-router';
import {type ReactElement, useLayoutEffect, useState} from 'react';
import {comesInFront, ScreenInFront} from './steady';

interface Props {
  children: ReactElement;
  /** Whether the dock stands beside the screen and stays. */
  tab?: boolean;
}

// Each is the `screenLayout` of a navigator. Nothing on a screen takes a tap before it was seen, whenever it comes in front.
export const wholeScreen = ({children}: Props) => <Frame>{children}</Frame>;
export const tabScreen = ({children}: Props) => <Frame tab>{children}</Frame>;

function Frame({tab, children}: Props) {
  const [screen] = useState(() => ({since: 0}));
  const focused = useIsFocused();
  useLayoutEffect(() => {
    if (focused) comesInFront(tab ? screen : undefined);
  }, [tab, screen, focused]);
  return <ScreenInFront value={screen}>{children}</ScreenInFront>;
}
