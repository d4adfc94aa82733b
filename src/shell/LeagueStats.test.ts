import type {Player} from '@/matches/players';
import {districtPlace} from './LeagueStats';

const player = (city: string, district: string, isMe = false) => ({city, district, isMe}) as Player;
const others = [player('İstanbul', 'Kadıköy'), player('Ankara', 'Kadıköy'), player('İstanbul', 'Şişli')];

test.each([
  [[...others, player('İstanbul', 'Kadıköy', true)], 'Kadıköy #2'],
  [[...others, player('', '', true)], ''],
  [others, ''],
])('the place in the district', (players, text) => expect(districtPlace(players)).toBe(text));
