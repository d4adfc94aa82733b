import {router} from 'expo-router';
import {memo} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {grouped} from '@/kit/grouped';
import {Ic} from '@/kit/Ic';
import {MemberPhoto} from '@/kit/MemberPhoto';
import {Pressable} from '@/kit/Pressable';
import type {Player} from '@/matches/players';
import {LiveDot} from './LiveDot';
import {RankMove} from './RankMove';
import {RatingChart} from './RatingChart';
import {SampleHistory} from './SampleHistory';

export const ROW_HEIGHT = 58;
export const MEDAL_COLORS = ['#FFC93C', '#C9D3DD', '#E3A06B'];

interface Props {
  player: Player;
  place: number;
  /** Places moved within a week. */
  change: number;
  /** Not where everybody is from the same one. */
  withDistrict: boolean;
  nameLines: number;
  isLive: boolean;
  /** Whether the points' history shows below. */
  expanded: boolean;
  onToggle: (id: string) => void;
}

export const RankingRow = memo(function RankingRow(props: Props) {
  const {player, place, change, withDistrict, nameLines, isLive, expanded, onToggle} = props;
  const medal = MEDAL_COLORS[place - 1];
  const name = player.name?.trim().split(/\s+/).join(' ') || 'Oyuncu';
  const nameText = (
    <Text numberOfLines={nameLines} style={styles.name}>
      {name}
    </Text>
  );
  return (
    <>
      <View style={[styles.row, player.isMe && styles.mine]}>
        <Pressable
          accessibilityRole="button"
          style={({pressed}) => [styles.member, pressed && styles.pressed]}
          onPress={() => router.push(`/player/${player.id}`)}
        >
          <Text style={[styles.place, medal !== undefined && [styles.medal, {backgroundColor: medal}]]}>{place}</Text>
          <MemberPhoto
            name={name}
            url={player.avatarUrl}
            size={34}
            style={{borderWidth: 2, borderColor: medal ?? 'transparent'}}
          />
          <View style={styles.copy}>
            {isLive ? (
              nameText
            ) : (
              <View style={styles.nameRow}>
                {nameText}
                <LiveDot id={player.id} />
              </View>
            )}
            {withDistrict && player.district !== '' && (
              <Text numberOfLines={1} style={styles.district}>
                <Ic name="location-sharp" size={10} /> {player.district}
              </Text>
            )}
          </View>
          {change !== 0 && <RankMove change={change} />}
          <Text style={styles.points}>{grouped(player.points)}</Text>
        </Pressable>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={`${name} detayları`}
          accessibilityState={{expanded}}
          style={styles.more}
          onPress={() => onToggle(player.id)}
        >
          <Text style={styles.moreText}>{expanded ? '−' : '+'}</Text>
        </Pressable>
      </View>
      {expanded &&
        (isLive ? (
          <RatingChart userId={player.id} currentPoints={player.points} />
        ) : (
          <SampleHistory points={player.points} />
        ))}
    </>
  );
});

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', minHeight: ROW_HEIGHT, paddingHorizontal: 8, borderRadius: 14},
  mine: {
    borderLeftWidth: 3,
    borderLeftColor: color.accent,
    paddingLeft: 5,
    backgroundColor: 'rgba(221,244,0,0.14)',
  },
  member: {flex: 1, flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: ROW_HEIGHT},
  pressed: {opacity: 0.75},
  place: {minWidth: 26, textAlign: 'center', fontFamily: Font.bold, fontSize: 14, lineHeight: 26, color: color.soft},
  medal: {overflow: 'hidden', borderRadius: 13, fontFamily: Font.black, color: '#16181D'},
  copy: {flex: 1, minWidth: 0, gap: 2},
  nameRow: {flexDirection: 'row', alignItems: 'center', gap: 6},
  name: {flexShrink: 1, fontFamily: Font.semibold, fontSize: 15, lineHeight: 19, color: color.text},
  district: {fontFamily: Font.regular, fontSize: 12, color: color.faint},
  points: {minWidth: 44, textAlign: 'right', fontFamily: Font.extrabold, fontSize: 16, color: color.text},
  more: {width: 46, height: 52, marginHorizontal: -6, alignItems: 'center', justifyContent: 'center'},
  moreText: {fontFamily: Font.bold, fontSize: 20, lineHeight: 24, color: color.faint},
});
