import type {BoardTicket} from '@/board/rows/BoardTicket';
import {boardItems, filterCount, filtered, NO_FILTERS} from './boardFilters';

const ticket = (key: string, facts: Partial<BoardTicket>) =>
  ({key, format: 'Tekler', mine: false, ...facts}) as BoardTicket;
const tickets = [
  ticket('late', {stage: 'open', matchAt: 9, date: '06.11.2026', format: 'Karma çiftler'}),
  ticket('old', {stage: 'played', matchAt: 1, date: '01.11.2026', mine: true}),
  ticket('soon', {stage: 'open', matchAt: 5, date: '05.11.2026', format: 'Çiftler'}),
  ticket('new', {stage: 'played', matchAt: 4, date: '04.11.2026'}),
  ticket('undated', {stage: 'played', matchAt: Number.NaN, date: ''}),
];

test('what comes next stands first, what was played last stands first', () => {
  const rows = boardItems(tickets.slice(0, 4)).map(item =>
    'head' in item ? `${item.head.title} ${item.head.count}` : item.key,
  );
  expect(rows).toEqual(['AÇIK İLANLAR 2', 'soon', 'late', 'SONUÇLAR 2', 'new', 'old']);
});

test.each([
  [{}, 'late old soon new undated'],
  [{format: 'Çiftler' as const}, 'soon'],
  [{stage: 'open' as const, date: '06.11.2026'}, 'late'],
  [{mine: true, stage: 'played' as const}, 'old'],
  [{date: '02.11.2026'}, ''],
])('%j leaves %s', (filters, keys) => {
  const all = {...NO_FILTERS, ...filters};
  expect(
    filtered(tickets, all)
      .map(({key}) => key)
      .join(' '),
  ).toBe(keys);
  expect(filterCount(all)).toBe(Object.keys(filters).length);
});
