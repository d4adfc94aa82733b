import {draftOf, problemIn, settingsOf, type TournamentDraft, withFormat} from './tournamentForm';

const draft = (answers: Partial<TournamentDraft> = {}): TournamentDraft => ({
  ...draftOf(),
  title: 'Moda Kupası',
  regDate: '01.03.2027',
  ...answers,
});

test.each([
  [{}, null],
  [{title: ' ab '}, 'Başlık en az 3 harf olmalı.'],
  [{regDate: '01.03.27'}, 'Son kayıt tarihini GG.AA.YYYY ve saati SS:DD olarak yaz.'],
  [{drawDate: 'yarın'}, 'Kura tarihini GG.AA.YYYY olarak yaz.'],
  [{capacity: '65'}, 'Kontenjan 2 ile 64 arasında olmalı.'],
  [{format: 'league', capacity: '17'}, 'Sadece grup formatında kontenjan 3 ile 16 arasında olmalı.'],
  [{paid: true, fee: 'yok'}, 'Katılım ücretini yaz.'],
  [{paid: true, fee: '150,50'}, 'Katılım ücretini kuruşsuz yaz.'],
  [{paid: true, fee: '150.5'}, 'Katılım ücretini kuruşsuz yaz.'],
  [{paid: true, fee: '12.500 TL'}, null],
] as [Partial<TournamentDraft>, string | null][])('a form with %j can be saved or says why not', (answers, problem) => {
  expect(problemIn(draft(answers), false)).toBe(problem);
});

test('after the draw only the title counts', () => {
  expect(problemIn(draft({regDate: '', capacity: ''}), true)).toBeNull();
});

test('what is typed becomes what is stored', () => {
  const paid = draft({paid: true, fee: '1.500', feeNote: ' IBAN ', minPoints: '', drawDate: ''});
  expect(settingsOf(paid, null)).toMatchObject({
    fee: 1500,
    fee_note: 'IBAN',
    min_points: null,
    draw_at: null,
    image_url: '',
  });
  expect(settingsOf({...paid, paid: false}, null)).toMatchObject({fee: 0, fee_note: ''});
});

test('a league is small and long', () => {
  expect(withFormat(draft({capacity: '32', days: 7}), 'league')).toMatchObject({capacity: '8', days: 21});
  expect(withFormat(draft({capacity: '16', days: 14}), 'league')).toMatchObject({capacity: '16', days: 14});
  expect(withFormat(draft({capacity: '8', days: 21}), 'knockout')).toMatchObject({capacity: '8', days: 7});
});
