import {StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {space} from '@/kit/space';
import {twoDigits} from '@/kit/twoDigits';
import {useNow} from '@/kit/useNow';
import {cardStyles} from './cardStyles';
import {getLeagueSeason} from './leagueSeason';

const longDate = new Intl.DateTimeFormat('tr-TR', {day: 'numeric', month: 'long', year: 'numeric'});

/** How long the league's season still runs, to the second. */
export function SeasonCountdown() {
  const {number, end, msLeft} = getLeagueSeason(new Date(useNow(1000)));
  const seconds = Math.floor(msLeft / 1000);
  const days = Math.floor(seconds / 86_400);
  const hours = Math.floor((seconds % 86_400) / 3600);
  return (
    <View
      accessible
      role="timer"
      accessibilityLabel={`Sezon ${number} bitimine ${days} gün ${hours} saat`}
      style={cardStyles.card}
    >
      <View style={styles.head}>
        <Text style={[cardStyles.heading, styles.title]}>
          <Ic name="trophy" size={13} />
          {`  SEZON ${number} BİTİMİNE`}
        </Text>
        <Text style={styles.lastDay}>{longDate.format(end.getTime() - 1)}</Text>
      </View>
      <View style={styles.cells}>
        <Cell value={days} label="GÜN" />
        <Cell value={hours} label="SA" />
        <Cell value={Math.floor((seconds % 3600) / 60)} label="DK" />
        <Cell value={seconds % 60} label="SN" />
      </View>
    </View>
  );
}

function Cell({value, label}: {value: number; label: string}) {
  return (
    <View style={styles.cell}>
      <Text style={styles.value}>{twoDigits(value)}</Text>
      <Text style={styles.label}>{label}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  head: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: space.sm},
  title: {flexShrink: 1, letterSpacing: 0.8},
  lastDay: {fontFamily: Font.medium, fontSize: 12.5, color: color.faint},
  cells: {flexDirection: 'row', gap: space.sm},
  cell: {flex: 1, alignItems: 'center', paddingVertical: 10, borderRadius: 14, backgroundColor: color.fill},
  value: {
    fontFamily: Font.displayBlack,
    fontSize: 27,
    lineHeight: 30,
    fontVariant: ['tabular-nums'],
    color: color.text,
  },
  label: {fontFamily: Font.bold, fontSize: 10.5, letterSpacing: 1, color: color.faint},
});
