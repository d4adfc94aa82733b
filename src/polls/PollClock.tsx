import {StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {useNow} from '@/kit/useNow';
import {pollCountdown} from './pollRules';

/** What is left until a poll closes, second by second. */
export function PollClock({closesAt}: {closesAt: string}) {
  const {ms, short, urgent} = pollCountdown(closesAt, useNow(1000));
  return (
    <View style={[styles.countdown, urgent && styles.urgent]}>
      <Text style={[styles.countdownLabel, urgent && styles.orange]}>
        {ms > 0 ? (
          <>
            <Ic name="timer-outline" size={14} />
            {'  ANKETİN KAPANMASINA'}
          </>
        ) : (
          'ANKET'
        )}
      </Text>
      <Text style={[styles.left, urgent && styles.orange]}>{short}</Text>
    </View>
  );
}

const ORANGE = '#FF9F43';

const styles = StyleSheet.create({
  countdown: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 8,
    rowGap: 2,
    paddingVertical: 10,
    paddingHorizontal: 12,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(221,244,0,0.45)',
    backgroundColor: 'rgba(221,244,0,0.08)',
  },
  urgent: {borderColor: 'rgba(255,159,67,0.5)', backgroundColor: 'rgba(255,159,67,0.1)'},
  countdownLabel: {fontFamily: Font.extrabold, fontSize: 11, letterSpacing: 0.4, color: color.accent},
  left: {
    fontFamily: Font.displayBlack,
    fontSize: 20,
    lineHeight: 26,
    fontVariant: ['tabular-nums'],
    color: color.accent,
  },
  orange: {color: ORANGE},
});
