import {StyleSheet, Text} from 'react-native';
import {SHORT_WEEKDAYS} from '@/kit/dateText';
import {Font} from '@/kit/Font';
import {P} from '@/kit/P';
import {Pressable} from '@/kit/Pressable';
import {Strip} from '@/kit/Strip';
import {isTooSoon, startOf, TRAINING_TIMES, type TrainingForm} from './trainingForm';

const DAYS = Array.from({length: 14}, (_, day) => day);
const WIDTH = 66;

type When = Pick<TrainingForm, 'day' | 'time'>;
interface Props extends When {
  opened: Date;
  onChange: (part: Partial<When>) => void;
}

/** One of the next two weeks' days, and the half hour at which it begins. */
export function TrainingDayAndTime({opened, day, time, onChange}: Props) {
  return (
    <>
      <Strip width={WIDTH} chosen={day}>
        {DAYS.map(place => {
          const date = startOf({day: place, time}, opened);
          const name = ['Bugün', 'Yarın'][place] ?? SHORT_WEEKDAYS[date.getDay()];
          return (
            <Cell key={place} selected={place === day} onPress={() => onChange({day: place})}>
              {`${name}\n${date.getDate()}`}
            </Cell>
          );
        })}
      </Strip>
      <Strip width={WIDTH} chosen={TRAINING_TIMES.indexOf(time)}>
        {TRAINING_TIMES.map(slot => (
          <Cell
            key={slot}
            selected={slot === time}
            disabled={isTooSoon(startOf({day, time: slot}, opened), opened.getTime())}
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
