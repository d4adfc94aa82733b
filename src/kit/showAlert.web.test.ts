/** @jest-environment jsdom */
import {showAlert} from './showAlert.web';

// The test's browser knows dialogs but can't open them.
HTMLDialogElement.prototype.showModal = function () {
  this.open = true;
};
HTMLDialogElement.prototype.close = function () {
  this.open = false;
  this.dispatchEvent(new Event('close'));
};

/** How long an alert has been open when it is answered. */
let openFor = 400;
jest.spyOn(performance, 'now').mockImplementation(() => Date.now() - openFor);

const dialogs = () => [...document.querySelectorAll('dialog')];
const press = (text: string) => [...document.querySelectorAll('button')].find(b => b.textContent === text)?.click();
/** Escape: the dialog closes unless it refuses. */
const pressEscape = () => {
  const dialog = dialogs().at(-1);
  if (dialog?.dispatchEvent(new Event('cancel', {cancelable: true}))) dialog.close();
};

afterEach(() => {
  document.body.replaceChildren();
  openFor = 400;
});

test('a pressed button runs its own action once and closes the alert, before the next one opens', () => {
  const keep = jest.fn();
  const remove = jest.fn(() => showAlert('Silindi'));
  showAlert('Silinsin mi?', 'Geri alınamaz.', [
    {text: 'Vazgeç', style: 'cancel', onPress: keep},
    {text: 'Sil', style: 'destructive', onPress: remove},
  ]);
  press('Sil');
  expect([keep.mock.calls.length, remove.mock.calls.length]).toEqual([0, 1]);
  expect(dialogs().map(dialog => dialog.querySelector('h2')?.textContent)).toEqual(['Silindi']);
  press('Tamam');
  expect(dialogs()).toHaveLength(0);
});

test('Escape chooses "cancel"; a question without it stays until it is answered', () => {
  const keep = jest.fn();
  showAlert('Silinsin mi?', undefined, [{text: 'Vazgeç', style: 'cancel', onPress: keep}, {text: 'Sil'}]);
  pressEscape();
  expect(keep).toHaveBeenCalledTimes(1);
  expect(dialogs()).toHaveLength(0);

  showAlert('Hangisi?', undefined, [{text: 'Tekler'}, {text: 'Çiftler'}]);
  pressEscape();
  expect(dialogs()).toHaveLength(1);
});

test('what was pressed before anybody could read the alert chooses nothing', () => {
  const keep = jest.fn();
  openFor = 300;
  showAlert('Silinsin mi?', undefined, [
    {text: 'Vazgeç', style: 'cancel', onPress: keep},
    {text: 'Sil', onPress: keep},
  ]);
  press('Sil');
  pressEscape();
  expect(keep).not.toHaveBeenCalled();
  expect(dialogs()).toHaveLength(1);
});
