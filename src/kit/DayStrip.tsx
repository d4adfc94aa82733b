import {StyleSheet, Text} from 'react-native';
import {color} from './color';
import {dateOf, dateText, MONTHS, SHORT_WEEKDAYS, WEEKDAYS} from './dateText';
import {Font} from './Font';
import {Ic} from './Ic';
import {Pressable} from './Pressable';
import {Strip} from './Strip';
import {twoDigits} from './twoDigits';
import {upper} from './upper';
import {useToday} from './useNow';

const DAYS = 21;
const DAY_WIDTH = 54;
const TIME_WIDTH = 66;

/** Every half hour of a day: "00:00", "00:30", … "23:30". */
export const TIME_SLOTS: readonly string[] = Array.from(
  {length: 48},
  (_, slot) => `${twoDigits(Math.floor(slot / 2))}:${slot % 2 ? '30' : '00'}`,
);

/** "05.12.2026" is "Cumartesi, 5 Aralık". */
export function longDateLabel(text: string): string {
  const date = dateOf(text);
  return `${WEEKDAYS[date.getDay()]}, ${date.getDate()} ${MONTHS[date.getMonth()]}`;
}

/** Today and the days after it; month ends and clock changes come out right. */
function comingDays(today: Date): Date[] {
  return Array.from({length: DAYS}, (_, day) => new Date(today.getFullYear(), today.getMonth(), today.getDate() + day));
}

interface TimeStripProps {
  value: string;
  onChange: (value: string) => void;
}

interface DayStripProps extends TimeStripProps {
  onOpenCalendar: () => void;
}

/** The next three weeks to choose a day from, as DD.MM.YYYY, and the way to a calendar for later days. */
export function DayStrip({value, onChange, onOpenCalendar}: DayStripProps) {
  const days = comingDays(new Date(useToday()));
  const chosen = days.findIndex(day => dateText(day) === value);
  const later = chosen < 0;
  return (
    <Strip width={DAY_WIDTH} chosen={later ? DAYS : chosen}>
      {days.map((day, place) => {
        const text = dateText(day);
        return (
          <Pressable
            key={text}
            accessibilityRole="radio"
            accessibilityLabel={longDateLabel(text)}
            accessibilityState={{selected: place === chosen, checked: place === chosen}}
            style={[styles.cell, styles.day, place === chosen && styles.on]}
            onPress={() => onChange(text)}
          >
            <DayFace day={day} place={place} on={place === chosen} />
          </Pressable>
        );
      })}
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="Takvimden başka tarih seç"
        style={[styles.cell, styles.calendar, later && styles.on]}
        onPress={onOpenCalendar}
      >
        {later ? (
          <DayFace day={dateOf(value)} on />
        ) : (
          <>
            <Text style={styles.small}>DİĞER</Text>
            <Text style={styles.icon}>
              <Ic name="calendar-outline" size={20} />
            </Text>
            <Text style={styles.small}>Takvim</Text>
          </>
        )}
      </Pressable>
    </Strip>
  );
}

/** `place` counts from today. */
function DayFace({day, place, on}: {day: Date; place?: number; on: boolean}) {
  const weekend = day.getDay() % 6 === 0;
  const near = place === 0 ? 'BUGÜN' : place === 1 && 'YARIN';
  return (
    <>
      <Text style={[styles.small, weekend && styles.weekend, on && styles.white]}>
        {near || upper(SHORT_WEEKDAYS[day.getDay()] ?? '')}
      </Text>
      <Text style={[styles.figure, on && styles.white]}>{day.getDate()}</Text>
      <Text style={[styles.small, on && styles.white]}>{MONTHS[day.getMonth()]?.slice(0, 3)}</Text>
    </>
  );
}

/** Every half hour of a day to choose from, as HH:MM. */
export function TimeStrip({value, onChange}: TimeStripProps) {
  return (
    <Strip width={TIME_WIDTH} chosen={TIME_SLOTS.indexOf(value)}>
      {TIME_SLOTS.map(time => (
        <Pressable
          key={time}
          accessibilityRole="radio"
          accessibilityState={{selected: time === value, checked: time === value}}
          style={[styles.cell, styles.time, time === value && styles.on]}
          onPress={() => onChange(time)}
        >
          <Text style={[styles.clock, time === value && styles.white]}>{time}</Text>
        </Pressable>
      ))}
    </Strip>
  );
}

const styles = StyleSheet.create({
  cell: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    borderWidth: 1,
    borderColor: color.line,
    backgroundColor: 'rgba(255,255,255,0.06)',
  },
  day: {width: DAY_WIDTH, height: 72},
  calendar: {width: 60, height: 72},
  time: {width: TIME_WIDTH, height: 40},
  on: {borderColor: 'rgba(255,255,255,0.7)', backgroundColor: 'rgba(255,255,255,0.2)'},
  small: {fontFamily: Font.semibold, fontSize: 10.5, lineHeight: 14, color: color.faint},
  weekend: {color: '#9FE7C0'},
  figure: {fontFamily: Font.displayBlack, fontSize: 22, lineHeight: 26, color: color.soft},
  icon: {lineHeight: 26, color: color.soft},
  clock: {fontFamily: Font.bold, fontSize: 14.5, color: color.soft},
  white: {color: color.text},
});
