import {useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {GlassSegment} from '@/kit/GlassSegment';
import {Ic, type IconName} from '@/kit/Ic';
import {MatchPollStrip} from '@/polls/MatchPollStrip';
import {WhoWinsFeed} from '@/predictions/WhoWinsFeed';

type Tab = 'polls' | 'wins';

const HINTS: Record<Tab, string> = {
  polls: 'Hangi saat sana uyar? Oy ver, en çok oy alan saate ilan açılsın.',
  wins: 'Kazanacağını düşündüğün takıma dokun, ilk tahmine +1 puan (ayda 30).',
};

/**
 * The open polls and the matches to predict, one of them at a time. Both lists stay mounted, also while they are not
 * shown: what they count decides what is.
 */
export function FeedHighlights() {
  const [chosen, setChosen] = useState<Tab>('polls');
  const [polls, setPolls] = useState(0);
  const [wins, setWins] = useState(0);
  const shown: Tab = chosen === 'polls' && !polls && wins ? 'wins' : chosen;
  return (
    <View style={[styles.block, !polls && !wins && styles.gone]}>
      <View style={styles.head}>
        <GlassSegment<Tab>
          height={42}
          value={shown}
          onChange={setChosen}
          options={[
            option('polls', 'stats-chart', 'Maç anketleri', polls),
            option('wins', 'flame', 'Kim kazanır?', wins),
          ]}
        />
        <Text style={styles.hint}>{HINTS[shown]}</Text>
      </View>
      <View style={shown !== 'polls' && styles.gone}>
        <MatchPollStrip bare hideWhenEmpty onCount={setPolls} />
      </View>
      <View style={shown !== 'wins' && styles.gone}>
        <WhoWinsFeed bare onCount={setWins} />
        {!wins && <Text style={styles.none}>Şu an tahmin edilecek maç yok.</Text>}
      </View>
    </View>
  );
}

const option = (value: Tab, icon: IconName, label: string, count: number) => ({
  value,
  label,
  render: (selected: boolean) => (
    <View style={styles.option}>
      <Text numberOfLines={1} style={[styles.label, selected && styles.selected]}>
        <Ic name={icon} size={13} />
        {`  ${label}`}
      </Text>
      {count > 0 && (
        <Text style={[styles.count, selected && styles.selectedCount]} aria-label={`${count} tane`}>
          {count}
        </Text>
      )}
    </View>
  ),
});

const styles = StyleSheet.create({
  block: {gap: 10},
  gone: {display: 'none'},
  head: {gap: 8, paddingHorizontal: 12},
  hint: {fontFamily: Font.regular, fontSize: 13, lineHeight: 18, paddingHorizontal: 4, color: color.faint},
  none: {fontFamily: Font.regular, fontSize: 14.5, paddingHorizontal: 16, paddingVertical: 10, color: color.soft},
  option: {flexDirection: 'row', alignItems: 'center', gap: 6, paddingHorizontal: 2},
  label: {flexShrink: 1, fontFamily: Font.semibold, fontSize: 13.5, color: color.soft},
  selected: {fontFamily: Font.bold, color: color.accent},
  count: {
    minWidth: 20,
    paddingHorizontal: 6,
    borderRadius: 10,
    overflow: 'hidden',
    textAlign: 'center',
    fontFamily: Font.bold,
    fontSize: 12,
    lineHeight: 20,
    color: color.text,
    backgroundColor: color.fill,
  },
  selectedCount: {color: color.onAccent, backgroundColor: color.accent},
});
