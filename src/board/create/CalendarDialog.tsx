import {StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Dialog} from '@/kit/Dialog';
import {dateOf, dateText, MONTHS, SHORT_WEEKDAYS, WEEKDAYS} from '@/kit/dateText';
import {Font} from '@/kit/Font';
import {LimePill} from '@/kit/LimePill';
import {twoDigits} from '@/kit/twoDigits';
import {WheelColumn} from '@/kit/WheelColumn';

const MONTH_VALUES = MONTHS.map((_, month) => twoDigits(month + 1));
const THIS_YEAR = new Date().getFullYear();
const YEARS = Array.from({length: 8}, (_, year) => String(THIS_YEAR + year));

interface Props {
  visible: boolean;
  /** DD.MM.YYYY */
  date: string;
  /** Called when a wheel has stopped, with what it makes of the newest date: another may just have changed that. */
  onChange: (turn: (date: Date) => string) => void;
  onClose: () => void;
}

/** Any day of the next years, on three wheels. */
export function CalendarDialog({visible, date, onChange, onClose}: Props) {
  return (
    <Dialog visible={visible} kicker="MAÇ TARİHİ" title="Günü seç" onClose={onClose}>
      <Wheels date={date} onChange={onChange} />
      <LimePill onPress={onClose}>TAMAM</LimePill>
    </Dialog>
  );
}

function Wheels({date, onChange}: Pick<Props, 'date' | 'onChange'>) {
  const chosen = dateOf(date);
  const day = chosen.getDate();
  const month = chosen.getMonth();
  const year = chosen.getFullYear();
  const days = Array.from({length: lastDay(month, year)}, (_, place) => twoDigits(place + 1));
  return (
    <>
      <Text style={styles.date}>
        {day} {MONTHS[month]} {year} · {WEEKDAYS[chosen.getDay()]}
      </Text>
      <View style={styles.wheels}>
        <WheelColumn
          label="GÜN"
          loop
          values={days}
          labels={days.map(value => `${value} ${SHORT_WEEKDAYS[new Date(year, month, Number(value)).getDay()]}`)}
          value={twoDigits(day)}
          onChange={value => onChange(newest => withinMonth(Number(value), newest.getMonth(), newest.getFullYear()))}
        />
        <WheelColumn
          label="AY"
          loop
          values={MONTH_VALUES}
          labels={MONTHS}
          value={twoDigits(month + 1)}
          onChange={value => onChange(newest => withinMonth(newest.getDate(), Number(value) - 1, newest.getFullYear()))}
        />
        <WheelColumn
          label="YIL"
          values={YEARS}
          value={String(year)}
          onChange={value => onChange(newest => withinMonth(newest.getDate(), newest.getMonth(), Number(value)))}
        />
      </View>
    </>
  );
}

const lastDay = (month: number, year: number) => new Date(year, month + 1, 0).getDate();

/** From the 31st a shorter month comes to its last day. */
export const withinMonth = (day: number, month: number, year: number) =>
  dateText(new Date(year, month, Math.min(day, lastDay(month, year))));

const styles = StyleSheet.create({
  date: {fontFamily: Font.semibold, fontSize: 15, color: color.soft},
  wheels: {flexDirection: 'row', gap: 10, marginVertical: 18},
});
