import {useIsFocused} from 'expo-router';
import {type PropsWithChildren, type ReactElement, useLayoutEffect, useState} from 'react';
import {comesInFront, ScreenInFront} from './steady';

/** A navigator's `screenLayout`: nothing on a screen takes a tap before it was seen, each time that it comes in front. */
export const framedScreen = ({children}: {children: ReactElement}) => <ScreenFrame>{children}</ScreenFrame>;

function ScreenFrame({children}: PropsWithChildren) {
  const [screen] = useState(() => ({since: 0}));
  const focused = useIsFocused();
  useLayoutEffect(() => {
    if (focused) comesInFront(screen);
  }, [screen, focused]);
  return <ScreenInFront value={screen}>{children}</ScreenInFront>;
}
