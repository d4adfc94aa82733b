import {StyleSheet, Text, View} from 'react-native';
import {color} from './color';
import {Font} from './Font';
import {Pressable} from './Pressable';

interface Props<Option> {
  /** With `multi` the list of the chosen ones. */
  value: Option | Option[] | null;
  options: readonly Option[];
  label: (option: Option) => string;
  /** Called with the pressed option, also when it is chosen already. */
  onChange: (option: Option) => void;
  multi?: boolean;
  /** The colour of what is chosen, and of the text on it. */
  accent?: string;
  accentText?: string;
}

/** A few short answers in a row that wraps. */
export function Chips<Option extends string | number>(props: Props<Option>) {
  const {value, options, label, onChange, multi, accent = color.accent, accentText = color.onAccent} = props;
  return (
    <View role={multi ? undefined : 'radiogroup'} style={styles.row}>
      {options.map(option => {
        const selected = Array.isArray(value) ? value.includes(option) : value === option;
        return (
          <Pressable
            key={option}
            accessibilityRole={multi ? 'checkbox' : 'radio'}
            accessibilityState={{checked: selected, selected}}
            style={[styles.chip, selected && {borderColor: accent, backgroundColor: accent}]}
            onPress={() => onChange(option)}
          >
            <Text style={[styles.text, selected && {color: accentText}]}>{label(option)}</Text>
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', flexWrap: 'wrap', gap: 8},
  chip: {
    minHeight: 40,
    justifyContent: 'center',
    paddingHorizontal: 15,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.24)',
    backgroundColor: 'rgba(255,255,255,0.05)',
  },
  text: {fontFamily: Font.semibold, fontSize: 14, color: '#FFFFFF'},
});
