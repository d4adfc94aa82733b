import {atTime} from '@/kit/locative';
import {lower} from '@/kit/lower';
import type {SectionRow} from '@/kit/SectionCard';
import {twoDigits} from '@/kit/twoDigits';
import {upper} from '@/kit/upper';
import {useNow} from '@/kit/useNow';
import {courtFeeLabel, formatConfirmTime, isPairFormat} from '@/matches/listingRules';
import {useMatches} from '@/matches/MatchesProvider';
import type {MatchItem} from '@/matches/matchItems';
import {usePlayers} from '@/matches/PlayersProvider';
import {calculateMatchPointChange, START_POINTS} from '@/matches/projectElo';

/** The cards of the listings that a visitor has opened on this device, the next one first. */
export function useDeviceListings(onResult: (id: string) => void): SectionRow[] {
  const now = useNow(1000);
  const {matches, matchPolls, voteOnMatch, ...own} = useMatches();
  const playerPoints = own.playerPoints ?? START_POINTS;
  const players = usePlayers(state => state.players);

  /** What the member would gain with this voter as the partner, or against them. */
  function projection(voter: string, format: string) {
    const known = players.find(({name}) => name !== null && lower(name) === lower(voter));
    const points = known?.points ?? START_POINTS;
    const pair = isPairFormat(format);
    const match = pair ? {teammatePoints: points, opponentPoints: playerPoints} : {opponentPoints: points};
    return {
      projectedPoints: calculateMatchPointChange({playerPoints, won: true, ...match}),
      projectionLabel: pair ? 'ÇİFTLERDE GALİBİYET' : 'GALİBİYETTE',
    };
  }

  return matches
    .filter(({completed, expiresAt}) => !completed && Date.parse(expiresAt) > now)
    .map(match => {
      const {id, ownerName, ownerAvatarUri, format, expiresAt} = match;
      const {joinVoters = [], passVoters = [], myVote = null} = matchPolls[id] ?? {};
      return {
        key: id,
        sortAt: Date.parse(expiresAt),
        owned: true,
        eyebrow: `SENİN İLANIN · ${upper(format)}`,
        title: ownerName,
        avatar: {
          initials: ownerName
            .split(/\s+/)
            .map(word => word.slice(0, 1))
            .join('')
            .slice(0, 2),
          uri: ownerAvatarUri,
        },
        detail: detailOf(match, now),
        trailing: 'RAKİP ARIYOR',
        countdown: `SON ${longCountdown(Date.parse(expiresAt), now)}`,
        poll: {
          joinVoters: joinVoters.map(voter => ({id: voter.name, ...voter, ...projection(voter.name, format)})),
          passVoters: passVoters.map(voter => ({id: voter.name, ...voter})),
          selected: myVote,
          onVote: (vote: 'join' | 'pass') => voteOnMatch(id, vote),
        },
        onResult: () => onResult(id),
      };
    })
    .sort((a, b) => a.sortAt - b.sortAt);
}

function detailOf(match: MatchItem, now: number): string {
  const {date, time, venue, region, courtBooked, courtFee, confirmAt, activeDays} = match;
  const roster = !confirmAt
    ? `${activeDays} gün aktif`
    : Date.parse(confirmAt) > now
      ? `Kadro ${atTime(formatConfirmTime(confirmAt))} kesinleşir`
      : 'Kadro kesinleşti';
  return [
    date,
    time,
    venue,
    region,
    courtBooked ? 'Kort alındı' : 'Kort alınmadı',
    courtFeeLabel(courtFee),
    roster,
  ].join(' · ');
}

/** "1 GÜN  02 SA  03 DK  04 SN" */
export function longCountdown(target: number, now: number): string {
  const seconds = Math.max(0, Math.floor((target - now) / 1000));
  if (!seconds) return 'SÜRE DOLDU';
  const part = (size: number, of: number) => twoDigits(Math.floor((seconds % of) / size));
  return `${Math.floor(seconds / 86_400)} GÜN  ${part(3600, 86_400)} SA  ${part(60, 3600)} DK  ${part(1, 60)} SN`;
}
