interface LevelQuestion {
  question: string;
  /** In rising order of skill: their place is the answer. */
  options: [string, string, string, string];
}

export const LEVEL_QUESTIONS: LevelQuestion[] = [
  {
    question: 'Ne zamandır tenis oynuyorsun?',
    options: ['6 aydan az', '6 ay – 2 yıl', '2 – 5 yıl', '5 yıldan fazla'],
  },
  {
    question: 'Ne sıklıkla oynuyorsun?',
    options: ['Ayda birkaç kez', 'Haftada 1', 'Haftada 2–3', 'Haftada 4 ve üstü'],
  },
  {
    question: 'Rallin nasıl?',
    options: [
      'Topu karşıya geçirmekte zorlanırım',
      '5–10 vuruşluk ralli yapabilirim',
      'Yön ve tempoyu kontrol ederim',
      'Derinlik, spin ve tempo değiştiririm',
    ],
  },
  {
    question: 'Servisin nasıl?',
    options: [
      'Servisi sokmakta zorlanırım',
      'İkinci servisle oyuna sokarım',
      'İlk servisim güvenilir',
      'Servisle sık puan kazanırım',
    ],
  },
  {
    question: 'Maç deneyimin?',
    options: [
      'Hiç maç yapmadım',
      'Arkadaşlarla maç yaparım',
      'Kulüp / lig maçları oynadım',
      'Lisanslı turnuvalarda oynadım',
    ],
  },
  {
    question: 'File önü ve vole?',
    options: ['Nadiren fileye çıkarım', 'Temel voleleri atarım', 'File önünde rahatım', 'Vole ve smaçım güçlü'],
  },
];

export function levelOfScore(score: number): string {
  if (score <= 4) return 'Başlangıç';
  if (score <= 9) return 'Orta';
  return score <= 14 ? 'İleri' : 'Turnuva';
}
