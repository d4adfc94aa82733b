import {Text} from 'react-native';
import {grouped} from '@/kit/grouped';
import {getLeagueSeason} from '@/matches/leagueSeason';
import {useMatches} from '@/matches/MatchesProvider';
import {usePlayers} from '@/matches/PlayersProvider';
import type {Player} from '@/matches/players';
import {modeStyles} from './ModeTile';

/** The member's points, their place in the district and how long the season still runs. */
export function LeagueStats() {
  const points = useMatches(state => state.playerPoints);
  const place = districtPlace(usePlayers(state => state.players));
  return (
    <Text style={modeStyles.stat}>
      <Text style={modeStyles.statStrong}>{grouped(points)}</Text>
      {` puan${place && ` · ${place}`} · ${getLeagueSeason().daysLeft} gün`}
    </Text>
  );
}

/** "Kadıköy #3", or nothing for a member without a district. The players come in ranking order. */
export function districtPlace(players: Player[]): string {
  const me = players.find(({isMe}) => isMe);
  if (!me?.district) return '';
  const neighbours = players.filter(({city, district}) => city === me.city && district === me.district);
  return `${me.district} #${neighbours.indexOf(me) + 1}`;
}
