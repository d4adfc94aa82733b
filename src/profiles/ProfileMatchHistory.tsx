import {useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Pressable} from '@/kit/Pressable';
import type {MatchItem} from '@/matches/matchItems';
import {Figures} from './Figures';
import {OUTCOMES, outcomeOf, playedMatches, tallyOf} from './matchRecord';
import {OutcomeMark} from './OutcomeMark';
import {ProfileCard} from './ProfileCard';

const SHORT = 5;

/** Every match that the member has played, the newest first. */
export function ProfileMatchHistory({matches}: {matches: MatchItem[]}) {
  const [expanded, setExpanded] = useState(false);
  const played = playedMatches(matches);
  const {won, drew, lost} = tallyOf(played);
  return (
    <ProfileCard
      eyebrow="LİGE KATILDIĞINDAN BERİ"
      title="Maç kayıtları"
      badge={
        played.length ? (
          <View accessible accessibilityLabel="Son 5 maç" style={styles.form}>
            {played.slice(0, SHORT).map(match => (
              <OutcomeMark key={match.id} round size={20} outcome={outcomeOf(match)} />
            ))}
          </View>
        ) : (
          '0 MAÇ'
        )
      }
    >
      <Figures
        figures={[
          {value: played.length, label: 'MAÇ'},
          {value: won, label: 'GALİBİYET', tone: color.accent},
          {value: drew, label: 'BERABERLİK', tone: '#A8A8A8'},
          {value: lost, label: 'MAĞLUBİYET', tone: OUTCOMES.lost.color},
        ]}
      />
      <View style={styles.rows}>
        {played.slice(0, expanded ? undefined : SHORT).map(match => (
          <MatchRow key={match.id} match={match} />
        ))}
      </View>
      {played.length === 0 && (
        <Text style={styles.none}>Henüz tamamlanan maçın yok. Skor girilen maçların burada görünür.</Text>
      )}
      {played.length > SHORT && (
        <Pressable accessibilityRole="button" style={styles.more} onPress={() => setExpanded(!expanded)}>
          <Text style={styles.moreText}>{expanded ? 'Daha az göster' : `Tümünü göster (${played.length})`}</Text>
        </Pressable>
      )}
    </ProfileCard>
  );
}

function MatchRow({match}: {match: MatchItem}) {
  const {opponent, date, format, venue, unranked, pointsChange: change = 0} = match;
  const tone = unranked || !change ? color.faint : change > 0 ? color.accent : '#A8A8A8';
  return (
    <View style={styles.row}>
      <OutcomeMark outcome={outcomeOf(match)} />
      <View style={styles.copy}>
        <Text numberOfLines={1} style={styles.opponent}>
          {opponent ? `Rakip: ${opponent}` : 'Rakip bilgisi yok'}
        </Text>
        <Text numberOfLines={1} style={styles.detail}>
          {[date, format, venue].filter(Boolean).join(' · ')}
        </Text>
      </View>
      <Text style={[styles.change, {color: tone}]}>{unranked ? 'Puansız' : change > 0 ? `+${change}` : change}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  form: {flexDirection: 'row', gap: 5},
  rows: {marginTop: 14},
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 54,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: color.line,
  },
  copy: {flex: 1, minWidth: 0, gap: 2},
  opponent: {fontFamily: Font.semibold, fontSize: 14.5, color: color.text},
  detail: {fontFamily: Font.regular, fontSize: 12.5, color: color.faint},
  change: {fontFamily: Font.extrabold, fontSize: 15},
  none: {fontFamily: Font.regular, fontSize: 14.5, lineHeight: 21, color: color.soft, textAlign: 'center'},
  more: {alignSelf: 'center', minHeight: 44, justifyContent: 'center'},
  moreText: {fontFamily: Font.bold, fontSize: 14, color: color.accent},
});
