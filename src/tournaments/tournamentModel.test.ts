import type {Profile} from '@/account/profile';
import {drawPhase} from '@/tournaments/draw/drawPhase';
import {bracketRounds} from './bracketRounds';
import {type Conditions, conditionsText, eligibilityProblem} from './eligibility';
import {eligibilityCases, member} from './eligibility.cases';
import {entryName} from './entryName';
import {formatDateTime, parseLocalDateTime, splitLocalDateTime} from './localDateTime';
import {DEMO_TOURNAMENTS} from './sampleTournaments';
import {feeText, roundName} from './tournamentLabels';
import type {TournamentEntry} from './tournamentRecords';
import {fetchTournament, fetchTournaments} from './tournaments';

const openToAll: Conditions = {
  gender: null,
  city: null,
  district: null,
  min_points: null,
  max_points: null,
  min_age: null,
  max_age: null,
};
const [, cup] = DEMO_TOURNAMENTS;

test('a member learns why they may not enter', () => {
  for (const [conditions, differs, problem] of eligibilityCases)
    expect([conditions, eligibilityProblem({...openToAll, ...conditions}, {...member, ...differs} as Profile)]).toEqual(
      [conditions, problem],
    );
  expect(eligibilityProblem(openToAll, null)).toBe('Katılmak için giriş yap.');
});

test.each<[Partial<Conditions>, string]>([
  [{}, 'Herkese açık'],
  [{city: 'İstanbul', min_age: 35}, 'İstanbul oyuncuları · 35+ yaş'],
  [
    {gender: 'K', city: 'İstanbul', district: 'Kadıköy', min_points: 900, max_points: 1400, max_age: 45},
    'Kadınlar · Kadıköy, İstanbul oyuncuları · 900–1400 puan · 45 yaş ve altı',
  ],
])('the conditions %j read "%s"', (conditions, text) => {
  expect(conditionsText({...openToAll, ...conditions})).toBe(text);
});

test('entries are called by whoever is known of them', () => {
  const named = (player: string | null, partner?: string) =>
    ({player: {full_name: player}, partner: partner && {full_name: partner}}) as TournamentEntry;
  expect(entryName(null)).toBe('');
  expect(entryName(named(null))).toBe('Oyuncu');
  expect(entryName(named('Elif Su Yıldız', 'Can'))).toBe('Elif Su Yıldız / Can');
  expect(entryName(named('Elif Su Yıldız', 'Can'), true)).toBe('Elif Y. / Can');
});

test('the draw is revealed by the clock alone', () => {
  const start = Date.UTC(2027, 0, 5, 17);
  const draw = {
    draw_started_at: new Date(start).toISOString(),
    draw_step: 4,
    draw_reveal: cup?.tournament.draw_reveal ?? [],
  };
  const at = (seconds: number) => {
    const {phase, revealed, secondsToStart} = drawPhase(draw, start + seconds * 1000);
    return [phase, revealed, secondsToStart];
  };
  expect([-9.2, 0, 3.9, 4, 28, 34.9, 35].map(at)).toEqual([
    ['countdown', 0, 10],
    ['revealing', 1, 0],
    ['revealing', 1, 0],
    ['revealing', 2, 0],
    ['revealing', 8, 0],
    ['revealing', 8, 0],
    ['done', 8, 0],
  ]);
  expect(drawPhase({...draw, draw_reveal: null}, start)).toMatchObject({phase: 'none'});
});

test('typed dates become moments and back', () => {
  const typed = splitLocalDateTime(parseLocalDateTime('5/3/2027', '18.30'));
  expect(typed).toEqual({date: '05.03.2027', time: '18:30'});
  expect(splitLocalDateTime(parseLocalDateTime('05.03.2027', ''))).toEqual({date: '05.03.2027', time: '00:00'});
  expect(formatDateTime(parseLocalDateTime('05.03.2027', '9:05'))).toMatch(/^5 Mart.*09:05$/);
  for (const [date, time] of [
    ['2027-03-05', ''],
    ['5.3.27', ''],
    ['05.03.2027', 'akşam'],
  ])
    expect(parseLocalDateTime(date ?? '', time ?? '')).toBeNull();
  expect([formatDateTime(null), splitLocalDateTime(null)]).toEqual(['–', {date: '', time: ''}]);
});

test('rounds and fees have their names', () => {
  expect([1, 2, 3].map(round => roundName(round, 3))).toEqual(['Çeyrek final', 'Yarı final', 'Final']);
  expect(roundName(1, 6)).toBe('1. tur');
  expect([0, 750, 1500].map(fee => feeText({fee}))).toEqual(['Ücretsiz', '750 TL', '1.500 TL']);
  expect(bracketRounds(cup?.matches ?? []).rounds.map(({length}) => length)).toEqual([4, 2, 1]);
  expect(bracketRounds([])).toEqual({total: 0, rounds: []});
});

test('without a backend there are two samples', async () => {
  expect((await fetchTournaments()).map(({taken, capacity}) => [taken, capacity])).toEqual([
    [5, 16],
    [8, 8],
  ]);
  await expect(fetchTournament('yok')).rejects.toThrow('Turnuva bulunamadı.');
});
