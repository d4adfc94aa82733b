import {foundRow, GoneError} from './foundRow';

const read = (error: {code: string; message: string} | null) => () =>
  foundRow({data: null, error}, 'Kort bulunamadı.', () => 'Kort yüklenemedi.');

test('only what another try can bring is a failed load', () => {
  expect(read(null)).toThrow(new GoneError('Kort bulunamadı.'));
  expect(read({code: '22P02', message: 'invalid input syntax for type uuid'})).toThrow(GoneError);
  expect(read({code: '', message: 'TypeError: Failed to fetch'})).toThrow('Kort yüklenemedi.');
  expect(read({code: '57014', message: 'canceling statement'})).not.toThrow(GoneError);
});
