import {act, fireEvent, render, screen} from '@testing-library/react-native';
import {router} from 'expo-router';
import {BackHandler} from 'react-native';
import {ModeScreen} from './ModeScreen';
import {setModesReopenHandler} from './reopenMatchModes';

jest.mock('expo-router', () => ({
  router: {canGoBack: jest.fn(), back: jest.fn(), replace: jest.fn()},
  useFocusEffect: jest.requireActual('react').useEffect,
}));

const steps: string[] = [];
beforeEach(() => {
  jest.useFakeTimers();
  steps.length = 0;
  setModesReopenHandler(slot => steps.push(`tile ${slot}`));
  jest.mocked(router.back).mockImplementation(() => steps.push('back'));
  jest.mocked(router.replace).mockImplementation(path => steps.push(`replace ${path}`));
});
afterEach(() => jest.useRealTimers());

test.each([
  ['tournament opens the launcher at its tile first', 2, true, ['tile 2', 'back']],
  ['training has no tile', 3, true, ['back']],
  ['a page opened by a link leads to the feed', 4, false, ['tile 4', 'replace /']],
])('leaving: %s, once for two presses', (_name, modeIndex, canGoBack, expected) => {
  jest.mocked(router.canGoBack).mockReturnValue(canGoBack);
  const systemBack = jest.spyOn(BackHandler, 'addEventListener');
  render(
    <ModeScreen
      modeIndex={modeIndex}
      source={1}
      tint="black"
      shade={[0, 0, 0]}
      chip={{icon: 'trophy', text: 'Turnuva'}}
      title="Turnuva"
      subtitle="Kupayı kaldır."
      accent="white"
      accentText="black"
    />,
  );
  fireEvent.press(screen.getByLabelText('Geri'));
  expect(systemBack.mock.lastCall?.[1]({} as never)).toBe(true); // the phone's own back key, which is to do no more than that
  expect(steps).toEqual([]);
  act(() => jest.advanceTimersByTime(1_000));
  expect(steps).toEqual(expected);
});
