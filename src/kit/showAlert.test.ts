import {Alert, type AlertButton} from 'react-native';
import {showAlert} from './showAlert';

beforeAll(() => jest.useFakeTimers());

const keep = jest.fn();
test.each<[AlertButton[] | undefined, {closes: boolean; keeps: number}]>([
  [undefined, {closes: true, keeps: 0}],
  [[{text: 'Tamam', onPress: keep}], {closes: true, keeps: 1}],
  [[{text: 'Vazgeç', style: 'cancel', onPress: keep}, {text: 'Sil'}], {closes: true, keeps: 1}],
  [[{text: 'Tekler', onPress: keep}, {text: 'Çiftler'}], {closes: false, keeps: 0}],
])('the back key takes the way out of an alert with %j', (buttons, {closes, keeps}) => {
  keep.mockClear();
  const shown = jest.spyOn(Alert, 'alert').mockReturnValue();
  showAlert('Emin misin?', undefined, buttons);
  jest.advanceTimersByTime(400);
  const [, , choices, options] = shown.mock.lastCall ?? [];
  expect(choices?.[0]?.text).toBe(buttons?.[0]?.text ?? 'Tamam');
  expect(options?.cancelable).toBe(closes);
  if (closes) options?.onDismiss?.();
  expect(keep).toHaveBeenCalledTimes(keeps);
});

test('the next alert opens 400 ms after the last press', () => {
  const shown = jest.spyOn(Alert, 'alert').mockReturnValue();
  showAlert('Emin misin?', undefined, [{text: 'Devam', onPress: () => showAlert('Gerçekten?')}]);
  jest.advanceTimersByTime(400);
  shown.mock.lastCall?.[2]?.[0]?.onPress?.();
  jest.advanceTimersByTime(399);
  expect(shown.mock.lastCall?.[0]).toBe('Emin misin?');
  jest.advanceTimersByTime(1);
  expect(shown.mock.lastCall?.[0]).toBe('Gerçekten?');
});
