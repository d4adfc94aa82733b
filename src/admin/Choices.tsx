import {Text, View} from 'react-native';
import {Pressable} from '@/kit/Pressable';
import {adminStyles} from './adminStyles';

interface Props<Option> {
  options: readonly {value: Option; label: string}[];
  /** Undefined until one is chosen. */
  value: Option | undefined;
  onChange: (value: Option) => void;
}

/** One of a few, as chips in the operators' colours. */
export function Choices<Option extends string | number | null>({options, value, onChange}: Props<Option>) {
  return (
    <View role="radiogroup" style={adminStyles.wrapRow}>
      {options.map(option => {
        const chosen = option.value === value;
        return (
          <Pressable
            key={option.value}
            accessibilityRole="radio"
            accessibilityState={{checked: chosen, selected: chosen}}
            onPress={() => onChange(option.value)}
            style={[adminStyles.chip, chosen && adminStyles.chipOn]}
          >
            <Text style={[adminStyles.chipText, chosen && adminStyles.chipTextOn]}>{option.label}</Text>
          </Pressable>
        );
      })}
    </View>
  );
}
