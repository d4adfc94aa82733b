import {useMemo} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {dotRoom, Font} from '@/kit/Font';
import type {MatchItem} from '@/matches/matchItems';
import {Figures} from './Figures';
import {outcomeOf, statistics, tallyText} from './matchRecord';
import {OutcomeMark} from './OutcomeMark';
import {ProfileCard} from './ProfileCard';

/** What the member's matches say: form, streaks, formats and rivals. */
export function DetailedStats({matches}: {matches: MatchItem[]}) {
  const {played, winRate, longestStreak, biggestGain, singles, doubles, rivals} = useMemo(
    () => statistics(matches),
    [matches],
  );
  return (
    <ProfileCard title="Detaylı istatistik" badge={<Text style={styles.rate}>{`%${winRate}`}</Text>}>
      {played.length === 0 ? (
        <Text style={styles.text}>İlk onaylı maçından sonra istatistiklerin burada görünecek.</Text>
      ) : (
        <View style={styles.groups}>
          <Figures
            figures={[
              {value: `%${winRate}`, label: 'KAZANMA', tone: color.accent},
              {value: longestStreak, label: 'EN UZUN SERİ'},
              {value: biggestGain ? `+${biggestGain}` : '—', label: 'EN BÜYÜK KAZANÇ'},
            ]}
          />
          <View style={styles.group}>
            <Text style={styles.heading}>Son 5 maç</Text>
            <View style={styles.row}>
              {played.slice(0, 5).map(match => (
                <OutcomeMark key={match.id} round size={26} outcome={outcomeOf(match)} grounds={FORM} />
              ))}
            </View>
          </View>
          <View style={styles.group}>
            <Text style={styles.heading}>Tekler / Çiftler</Text>
            <View style={[styles.row, styles.formats]}>
              <Text style={styles.text}>
                Tekler: <Text style={styles.strong}>{tallyText(singles, ' ')}</Text>
              </Text>
              <Text style={styles.text}>
                Çiftler: <Text style={styles.strong}>{tallyText(doubles, ' ')}</Text>
              </Text>
            </View>
          </View>
          {rivals.length > 0 && (
            <View>
              <Text style={styles.heading}>Rakiplere karşı</Text>
              {rivals.map(rival => (
                <View key={rival.name} style={styles.rival}>
                  <Text numberOfLines={1} style={[styles.text, styles.name]}>
                    {rival.name}
                  </Text>
                  <Text style={[styles.record, {color: rival.won >= rival.lost ? FORM.won : FORM.lost}]}>
                    {tallyText(rival)}
                  </Text>
                </View>
              ))}
            </View>
          )}
        </View>
      )}
    </ProfileCard>
  );
}

const FORM = {won: '#C8DD00', drew: '#7A7F87', lost: '#E0566B'};

const styles = StyleSheet.create({
  rate: {...dotRoom, fontFamily: Font.displayBlack, fontSize: 26, lineHeight: 31, color: color.accent},
  groups: {gap: 18},
  group: {gap: 10},
  heading: {fontFamily: Font.bold, fontSize: 13, color: color.faint},
  row: {flexDirection: 'row', gap: 8},
  formats: {flexWrap: 'wrap', columnGap: 22},
  text: {fontFamily: Font.regular, fontSize: 14.5, lineHeight: 21, color: color.soft},
  strong: {fontFamily: Font.bold, color: color.text},
  rival: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 42,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: color.line,
  },
  name: {flex: 1},
  record: {fontFamily: Font.bold, fontSize: 14},
});
