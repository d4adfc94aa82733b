import {type ChallengeForm, challengeOf, newForm, withNextSlot} from './challengeForm';

const opened = new Date(2026, 10, 30, 14);
const form: ChallengeForm = {...newForm, venue: ' Moda '};
const at = (hour: number) => ({opened, now: new Date(2026, 10, 30, hour).getTime()});

test.each<[Partial<ChallengeForm>, string]>([
  [
    {slots: [{day: 13, time: '19:00'}, ...withNextSlot([{day: 13, time: '19:00'}]).slice(1)]},
    'Aynı zamanı iki kez seçtin.',
  ],
  [{slots: [{day: 0, time: '19:00'}]}, 'Önerdiğin zamanlar en az 6 saat sonra olmalı.'],
  [{venue: ' M '}, 'Kortu yaz.'],
])('%j has to be put right: %s', (change, problem) =>
  expect(challengeOf({...form, ...change}, at(14))).toEqual({problem}),
);

test('times are sent in the order in which they were offered', () => {
  const slots = [{day: 2, time: '07:30'}, newForm.slots[0] ?? {day: 1, time: '19:00'}];
  expect(challengeOf({...form, slots}, at(14))).toEqual({
    challenge: {
      slots: [new Date(2026, 11, 2, 7, 30).toISOString(), new Date(2026, 11, 1, 19).toISOString()],
      venue: 'Moda',
      courtBooked: false,
      message: '',
    },
  });
});
