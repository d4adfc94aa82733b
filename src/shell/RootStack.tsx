import {Stack} from 'expo-router';
import type {ComponentProps} from 'react';
import {useReducedMotion} from 'react-native-reanimated';
import {wholeScreen} from '@/kit/screenFrames';

type Options = Exclude<ComponentProps<typeof Stack>['screenOptions'], ((...args: never[]) => unknown) | undefined>;

const everyScreen: Options = {
  headerShown: false,
  animation: 'ios_from_right',
  animationDuration: 260,
  gestureEnabled: true,
  fullScreenGestureEnabled: true,
  contentStyle: {backgroundColor: '#121418'},
};

/** The routes that come in another way than from the right. */
const otherways: Record<string, Options> = {
  auth: {animation: 'fade', animationDuration: 200},
  'match-menu': {animation: 'fade', animationDuration: 160},
  'create-match': {animation: 'slide_from_bottom', animationDuration: 280},
  'pelto-league': {animation: 'fade', animationDuration: 160},
  'pelto-tournament': {animation: 'fade', animationDuration: 160},
  'pelto-training': {animation: 'fade', animationDuration: 160},
  'story/[id]': {animation: 'fade', animationDuration: 180, presentation: 'fullScreenModal'},
  'story/new': {animation: 'slide_from_bottom', animationDuration: 260, presentation: 'fullScreenModal'},
};

/** All routes of the app above each other, the tabs at the bottom. */
export function RootStack() {
  const calm: Options = useReducedMotion() ? {animation: 'none'} : {};
  return (
    <Stack screenOptions={{...everyScreen, ...calm}} screenLayout={wholeScreen}>
      {Object.entries(otherways).map(([name, options]) => (
        <Stack.Screen key={name} name={name} options={{...options, ...calm}} />
      ))}
    </Stack>
  );
}
