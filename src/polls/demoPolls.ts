import {dateText} from '@/kit/dateText';
import type {MatchPoll, PollComment, PollVoter} from './pollRules';

const names = [
  'Mert Aydın',
  'Selin Karaca',
  'Çağrı Tuna',
  'İrem Soylu',
  'Bora Ergin',
  'Naz Öztürk',
  'Emir Şahin',
  'Lara Güven',
  'Kutay Deniz',
];
const voter = (number: number): PollVoter => ({id: `p${number}`, name: names[number - 1] ?? '', avatar: null});

/** The poll that the app shows without a backend: for next Sunday evening. */
export function demoPolls(): MatchPoll[] {
  const sunday = new Date();
  sunday.setHours(23, 0, 0, 0);
  sunday.setDate(sunday.getDate() + 7 - sunday.getDay());
  return [
    {
      id: 'demo-poll',
      ownerId: 'p1',
      ownerName: voter(1).name,
      city: 'İstanbul',
      district: 'Kadıköy',
      format: 'Çiftler',
      date: dateText(sunday),
      slots: ['19:00', '20:00', '21:00', '22:00', '23:00'],
      venue: 'Caddebostan Tenis Kortları',
      note: 'Pazar akşamı çiftler, kim var?',
      closesAt: sunday.toISOString(),
      votes: {
        '19:00': [1].map(voter),
        '20:00': [1, 2, 3, 4, 5, 6, 7].map(voter),
        '21:00': [2, 3, 4].map(voter),
        '22:00': [4].map(voter),
        '23:00': [],
      },
      likeCount: 6,
      likedByMe: false,
      commentCount: 2,
      declines: [
        {...voter(8), reason: 'O gün müsait değilim'},
        {...voter(9), reason: 'Saatler bana uymuyor'},
      ],
    },
  ];
}

export const demoComments = (): PollComment[] => [
  comment(1, 2, '20:00 bana çok uyar, kortu ayarlayan olursa haber verin', 60),
  comment(2, 3, 'Ben 20 ya da 21 olur', 30),
];

function comment(id: number, author: number, body: string, minutesAgo: number): PollComment {
  const {id: userId, name, avatar} = voter(author);
  return {id, userId, name, avatar, body, createdAt: new Date(Date.now() - minutesAgo * 60_000).toISOString()};
}
