import {router} from 'expo-router';
import {memo} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {upper} from '@/kit/upper';
import {useNow} from '@/kit/useNow';
import {heatColor, type MatchPoll, pollCountdown, pollDayLabel, topSlots, voterCount} from './pollRules';

/** An open poll in a row of others: which hours lead, and how long it stays open. */
export const PollCard = memo(function PollCard({poll}: {poll: MatchPoll}) {
  const {format, district, venue, slots, votes, likeCount, likedByMe, commentCount} = poll;
  const {max, top} = topSlots(poll);
  const voters = voterCount(poll);
  const day = pollDayLabel(poll.date);
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`Maç anketi, ${day}, ${district}`}
      style={({pressed}) => [styles.card, pressed && styles.pressed]}
      onPress={() => router.push(`/poll/${poll.id}`)}
    >
      <View style={styles.row}>
        <Text numberOfLines={1} style={styles.kicker}>{`ANKET · ${upper(format)}`}</Text>
        <TimeLeft closesAt={poll.closesAt} />
      </View>
      <Text numberOfLines={1} style={styles.day}>
        {day}
      </Text>
      <Text numberOfLines={1} style={styles.place}>
        {venue || district}
      </Text>
      <View style={styles.slots}>
        {slots.map(slot => {
          const count = votes[slot]?.length ?? 0;
          const warm = count > 0 && {color: heatColor(count)};
          const width = max ? Math.max(6, (count / max) * 100) : 0;
          return (
            <View key={slot} style={styles.row}>
              <Text numberOfLines={1} style={[styles.slot, warm, top.includes(slot) && styles.top]}>
                {slot}
              </Text>
              <View style={styles.track}>
                <View style={[styles.fill, {width: `${width}%`, backgroundColor: heatColor(count)}]} />
              </View>
              <Text style={[styles.count, warm]}>{count}</Text>
            </View>
          );
        })}
      </View>
      <View style={styles.row}>
        <Text numberOfLines={1} style={styles.voters}>
          {voters ? `${voters} oy verdi` : 'İlk oyu sen ver'}
        </Text>
        <Text style={[styles.figure, likedByMe && styles.liked]}>
          <Ic name={likedByMe ? 'heart' : 'heart-outline'} size={14} />
          {` ${likeCount}`}
        </Text>
        <Text style={styles.figure}>
          <Ic name="chatbubble-outline" size={13} />
          {` ${commentCount}`}
        </Text>
      </View>
    </Pressable>
  );
});

function TimeLeft({closesAt}: {closesAt: string}) {
  const {short, urgent} = pollCountdown(closesAt, useNow(1000));
  return (
    <View style={[styles.pill, urgent && styles.urgentPill]}>
      <Text style={[styles.pillText, urgent && styles.urgentText]}>
        <Ic name="timer-outline" size={12} />
        {` ${short}`}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    width: 236,
    padding: 14,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: color.line,
    backgroundColor: color.raised,
  },
  pressed: {transform: [{scale: 0.98}]},
  row: {flexDirection: 'row', alignItems: 'center', gap: 8},
  kicker: {flex: 1, fontFamily: Font.extrabold, fontSize: 10.5, letterSpacing: 0.8, color: color.faint},
  pill: {paddingVertical: 3, paddingHorizontal: 8, borderRadius: 999, backgroundColor: 'rgba(221,244,0,0.12)'},
  pillText: {fontFamily: Font.bold, fontSize: 11.5, fontVariant: ['tabular-nums'], color: color.accent},
  urgentPill: {backgroundColor: 'rgba(255,159,67,0.16)'},
  urgentText: {color: '#FF9F43'},
  day: {fontFamily: Font.displayBlack, fontSize: 19, lineHeight: 24, marginTop: 8, color: color.text},
  place: {fontFamily: Font.medium, fontSize: 13, lineHeight: 17, color: color.soft},
  slots: {flexGrow: 1, gap: 5, marginVertical: 12},
  slot: {minWidth: 40, fontFamily: Font.semibold, fontSize: 13, color: color.faint},
  top: {fontFamily: Font.black},
  track: {flex: 1, height: 6, overflow: 'hidden', borderRadius: 3, backgroundColor: 'rgba(255,255,255,0.08)'},
  fill: {height: 6, borderRadius: 3},
  count: {minWidth: 16, fontFamily: Font.bold, fontSize: 13, textAlign: 'right', color: color.faint},
  voters: {flex: 1, fontFamily: Font.semibold, fontSize: 12.5, color: color.soft},
  figure: {fontFamily: Font.semibold, fontSize: 12.5, color: color.soft},
  liked: {color: '#FF4D6D'},
});
