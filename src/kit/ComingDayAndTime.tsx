import {COURT_TIMES, type ComingMoment, momentOf} from './comingMoment';
import {SHORT_WEEKDAYS} from './dateText';
import {Strip} from './Strip';
import {CELL_WIDTH, StripCell} from './StripCell';

const DAYS = Array.from({length: 14}, (_, day) => day);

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
      <Strip width={CELL_WIDTH} chosen={day}>
        {DAYS.map(place => {
          const date = momentOf({day: place, time}, opened);
          const name = ['Bugün', 'Yarın'][place] ?? SHORT_WEEKDAYS[date.getDay()];
          return (
            <StripCell key={place} selected={place === day} onPress={() => onChange({day: place})}>
              {`${name}\n${date.getDate()}`}
            </StripCell>
          );
        })}
      </Strip>
      <Strip width={CELL_WIDTH} chosen={COURT_TIMES.indexOf(time)}>
        {COURT_TIMES.map(slot => (
          <StripCell
            key={slot}
            selected={slot === time}
            disabled={momentOf({day, time: slot}, opened).getTime() < earliest}
            onPress={() => onChange({time: slot})}
          >
            {slot}
          </StripCell>
        ))}
      </Strip>
    </>
  );
}
