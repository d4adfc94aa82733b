import {StyleSheet, Text} from 'react-native';
import {COURT_TIMES, type ComingMoment, momentOf} from './comingMoment';
import {SHORT_WEEKDAYS} from './dateText';
import {Font} from './Font';
import {P} from './P';
import {Pressable} from './Pressable';
import {Strip} from './Strip';

const DAYS = Array.from({length: 14}, (_, day) => day);
const WIDTH = 66;

interface Props extends ComingMoment {
  /** When the form was opened: from then on the days and hours are counted. */
  opened: Date;
  /** An hour that begins sooner can't be chosen. */
  hoursAhead: number;
  onChange: (part: Partial<ComingMoment>) => void;
}

/** One of the next two weeks' days, and a half hour of it. */
export function ComingDayAndTime({opened, hoursAhead, day, time, onChange}: Props) {
  const earliest = opened.getTime() + hoursAhead * 3_600_000;
  return (
    <>
      <Strip width={WIDTH} chosen={day}>
        {DAYS.map(place => {
          const date = momentOf({day: place, time}, opened);
          const name = ['Bugün', 'Yarın'][place] ?? SHORT_WEEKDAYS[date.getDay()];
          return (
            <Cell key={place} selected={place === day} onPress={() => onChange({day: place})}>
              {`${name}\n${date.getDate()}`}
            </Cell>
          );
        })}
      </Strip>
      <Strip width={WIDTH} chosen={COURT_TIMES.indexOf(time)}>
        {COURT_TIMES.map(slot => (
          <Cell
            key={slot}
            selected={slot === time}
            disabled={momentOf({day, time: slot}, opened).getTime() < earliest}
            onPress={() => onChange({time: slot})}
          >
            {slot}
          </Cell>
        ))}
      </Strip>
    </>
  );
}

interface CellProps {
  selected: boolean;
  disabled?: boolean;
  onPress: () => void;
  children: string;
}

function Cell({selected, disabled, onPress, children}: CellProps) {
  return (
    <Pressable
      accessibilityRole="radio"
      accessibilityState={{checked: selected, selected, disabled}}
      disabled={disabled}
      style={[styles.cell, selected && styles.on, disabled && styles.disabled]}
      onPress={onPress}
    >
      <Text style={[styles.text, selected && styles.textOn]}>{children}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  cell: {
    width: WIDTH,
    minHeight: 42,
    justifyContent: 'center',
    paddingVertical: 8,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: P.line,
    backgroundColor: P.card,
  },
  on: {borderColor: P.lime, backgroundColor: P.lime},
  disabled: {opacity: 0.3},
  text: {fontFamily: Font.semibold, fontSize: 14, lineHeight: 20, color: P.text, textAlign: 'center'},
  textOn: {color: P.limeText},
});
