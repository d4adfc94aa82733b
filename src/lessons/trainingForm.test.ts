import {newForm, type TrainingForm, trainingOf} from './trainingForm';

const opened = new Date(2026, 10, 30, 20, 10);
const member = {opened, points: 150, isCoach: false, now: opened.getTime()};
const form: TrainingForm = {...newForm, venue: ' Moda '};

test.each<[Partial<TrainingForm>, string]>([
  [{day: 0, time: '21:00'}, 'Antrenman en az 1 saat sonra olmalı.'],
  [{day: 0, time: '21:00', venue: ''}, 'Antrenman en az 1 saat sonra olmalı.'],
  [{venue: ' M '}, 'Kortu yaz.'],
  [{band: 'custom', lowest: '1300', highest: '1100'}, 'Puan aralığını kontrol et.'],
])('%j has to be put right: %s', (change, problem) =>
  expect(trainingOf({...form, ...change}, member)).toEqual({problem}),
);

test.each<[string, Partial<TrainingForm>, object]>([
  ['tomorrow is the next month', {}, {starts_at: new Date(2026, 11, 1, 19).toISOString(), venue: 'Moda'}],
  ['a band may begin below zero', {}, {min_points: -50, max_points: 350}],
  ['one bound is enough', {band: 'custom', lowest: '1100'}, {min_points: 1100, max_points: null}],
  ['a fee is for coaches', {fee: '450'}, {fee: 0}],
])('%s', (_, change, sent) =>
  expect(trainingOf({...form, ...change}, member)).toEqual({training: expect.objectContaining(sent)}),
);
