import {StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Pressable} from '@/kit/Pressable';
import {showAlert} from '@/kit/showAlert';
import {twoDigits} from '@/kit/twoDigits';
import {MAX_POLL_SLOTS} from './pollRules';

const HOURS = Array.from({length: 17}, (_, place) => place + 7);

interface Props {
  /** HH:00, ascending */
  slots: string[];
  onChange: (slots: string[]) => void;
  /** The last hour that has gone by on the chosen day; -1 on a later day. */
  past: number;
}

/** The hours from 07:00 to 23:00, of which a poll offers a few. */
export function PollHours({slots, onChange, past}: Props) {
  function toggle(slot: string) {
    if (slots.includes(slot)) onChange(slots.filter(other => other !== slot));
    else if (slots.length < MAX_POLL_SLOTS) onChange([...slots, slot].sort());
    else showAlert('Saatler', `En fazla ${MAX_POLL_SLOTS} saat seçebilirsin.`);
  }
  return (
    <View style={styles.grid}>
      {HOURS.map(hour => {
        const slot = `${twoDigits(hour)}:00`;
        const checked = slots.includes(slot);
        const disabled = hour <= past;
        return (
          <Pressable
            key={slot}
            accessibilityRole="checkbox"
            accessibilityState={{checked, disabled}}
            disabled={disabled}
            style={[styles.hour, checked && styles.on, disabled && styles.past]}
            onPress={() => toggle(slot)}
          >
            <Text style={[styles.text, checked && styles.textOn]}>{slot}</Text>
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  grid: {flexDirection: 'row', flexWrap: 'wrap', gap: 7},
  hour: {
    minWidth: 64,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 14,
    borderWidth: 1,
    borderColor: color.line,
    backgroundColor: 'rgba(255,255,255,0.06)',
  },
  on: {borderColor: color.accent, backgroundColor: color.accent},
  past: {opacity: 0.3},
  text: {fontFamily: Font.bold, fontSize: 14.5, color: color.soft},
  textOn: {color: color.onAccent},
});
