import {AppState, DeviceEventEmitter, TextInput} from 'react-native';

const appChanges = jest.spyOn(AppState, 'addEventListener');
require('./endTyping');
const leaveApp = () => appChanges.mock.calls[0]?.[1]('background');
const keyboard = (change: 'Show' | 'Hide') => DeviceEventEmitter.emit(`keyboardDid${change}`, {endCoordinates: {}});

test.each([
  ['hidden by the back key ends the typing', () => {}, 1],
  ['that comes back for the same field leaves it the focus', () => keyboard('Show'), 0],
  ['hidden since another app is in front leaves the focus', leaveApp, 0],
])('a keyboard %s', (_, meanwhile, blurs) => {
  jest.useFakeTimers();
  const blur = jest.fn();
  const field = {blur} as unknown as ReturnType<typeof TextInput.State.currentlyFocusedInput>;
  jest.spyOn(TextInput.State, 'currentlyFocusedInput').mockReturnValue(field);
  keyboard('Show');
  keyboard('Hide');
  meanwhile();
  jest.runAllTimers();
  expect(blur).toHaveBeenCalledTimes(blurs);
});
