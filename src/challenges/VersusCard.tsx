import {StyleSheet, Text, View} from 'react-native';
import type {Profile} from '@/account/profile';
import {Font} from '@/kit/Font';
import {grouped} from '@/kit/grouped';
import {MemberPhoto} from '@/kit/MemberPhoto';
import {P} from '@/kit/P';
import {upper} from '@/kit/upper';
import {CHALLENGE_BONUS, projectElo} from '@/matches/projectElo';
import type {Opponent} from './challenges';

interface Props {
  me: Profile;
  opponent: Opponent;
}

/** The two players side by side, and what a match between them would do to the challenger's points. */
export function VersusCard({me, opponent: {player, myRank, rank}}: Props) {
  const ranked = typeof myRank === 'number' && typeof rank === 'number';
  const stakes = projectElo(me.points, [], [player.points]);
  return (
    <>
      <View style={styles.card}>
        <Side label="SEN" player={me} rank={ranked ? myRank : null} />
        <View style={styles.versus}>
          <Text style={styles.versusText}>VS</Text>
        </View>
        <Side label={upper(player.district ?? '')} player={player} rank={ranked ? rank : null} />
      </View>
      {stakes && (
        <View style={styles.stakes}>
          <Stake
            value={`+${stakes.win + CHALLENGE_BONUS}`}
            label={`KAZANIRSAN\n(+${CHALLENGE_BONUS} meydan okuma bonusu)`}
            color={P.lime}
          />
          <Stake value={String(stakes.loss)} label="KAYBEDERSEN" color={P.red} />
          <Stake value={`%${Math.round(stakes.chance * 100)}`} label={'KAZANMA\nİHTİMALİN'} color={P.text} />
        </View>
      )}
    </>
  );
}

interface SideProps {
  label: string;
  player: Pick<Profile, 'full_name' | 'points' | 'avatar_url'>;
  rank: number | null;
}

function Side({label, player, rank}: SideProps) {
  return (
    <View style={styles.side}>
      <MemberPhoto name={player.full_name} url={player.avatar_url} size={56} />
      <Text numberOfLines={1} style={styles.label}>
        {label}
      </Text>
      <Text numberOfLines={2} style={styles.name}>
        {player.full_name ?? 'Oyuncu'}
      </Text>
      <Text style={styles.points}>{grouped(player.points)}</Text>
      {rank ? <Text style={styles.rank}>{`#${rank} semtte`}</Text> : null}
    </View>
  );
}

function Stake({value, label, color}: {value: string; label: string; color: string}) {
  return (
    <View style={styles.stake}>
      <Text style={[styles.value, {color}]}>{value}</Text>
      <Text style={styles.stakeLabel}>{label}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {flexDirection: 'row', gap: 8, padding: 16, borderRadius: 24, backgroundColor: P.purple},
  side: {flex: 1, alignItems: 'center', gap: 3},
  label: {marginTop: 6, fontFamily: Font.extrabold, fontSize: 11, letterSpacing: 1.2, color: P.lime},
  name: {fontFamily: Font.bold, fontSize: 16, lineHeight: 21, color: P.text, textAlign: 'center'},
  points: {fontFamily: Font.displayBlack, fontSize: 24, lineHeight: 28, color: P.text},
  rank: {fontFamily: Font.medium, fontSize: 12.5, color: P.muted},
  versus: {
    marginTop: 7, // level with the photos
    width: 42,
    height: 42,
    borderRadius: 21,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: P.lime,
  },
  versusText: {fontFamily: Font.displayBlack, fontSize: 16, color: P.limeText},
  stakes: {flexDirection: 'row', gap: 8},
  stake: {
    flex: 1,
    alignItems: 'center',
    gap: 4,
    paddingVertical: 14,
    paddingHorizontal: 6,
    borderRadius: 18,
    backgroundColor: P.card,
  },
  value: {fontFamily: Font.displayBlack, fontSize: 26, lineHeight: 30},
  stakeLabel: {fontFamily: Font.semibold, fontSize: 11, lineHeight: 15, color: P.muted, textAlign: 'center'},
});
