/** The members whom the app shows without a backend. Every other sample names them by these ids. */
export const samplePlayers = [
  {id: 'mert-aydin', name: 'Mert Aydın', points: 1840, wins: 24, district: 'Kadıköy', city: 'İstanbul'},
  {id: 'selin-karaca', name: 'Selin Karaca', points: 1725, wins: 21, district: 'Beşiktaş', city: 'İstanbul'},
  {id: 'cagri-tuna', name: 'Çağrı Tuna', points: 1650, wins: 19, district: 'Kadıköy', city: 'İstanbul'},
  {id: 'irem-soylu', name: 'İrem Soylu', points: 1580, wins: 17, district: 'Çankaya', city: 'Ankara'},
  {id: 'bora-ergin', name: 'Bora Ergin', points: 1490, wins: 15, district: 'Kadıköy', city: 'İstanbul'},
];

/** They join the others for the store's pictures. */
export const screenshotPlayers = [
  {id: 'naz-ozturk', name: 'Naz Öztürk', points: 1795, wins: 22},
  {id: 'emir-sahin', name: 'Emir Şahin', points: 1760, wins: 20},
  {id: 'lara-guven', name: 'Lara Güven', points: 1610, wins: 18},
  {id: 'kutay-deniz', name: 'Kutay Deniz', points: 1555, wins: 16},
  {id: 'ipek-yaman', name: 'İpek Yaman', points: 1430, wins: 13},
  {id: 'ruzgar-acar', name: 'Rüzgar Acar', points: 1380, wins: 12},
].map(player => ({...player, district: 'Kadıköy', city: 'İstanbul'}));
