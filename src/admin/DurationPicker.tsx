import {Text, View} from 'react-native';
import {Pressable} from '@/kit/Pressable';
import {adminStyles} from './adminStyles';

interface Props {
  /** How many days something lasts, null for ever: `endsAtFrom` makes an end of it. */
  options: readonly {label: string; days: number | null}[];
  /** The chosen option's index. */
  value: number;
  onChange: (index: number) => void;
}

export function DurationPicker({options, value, onChange}: Props) {
  return (
    <View style={adminStyles.wrapRow}>
      {options.map(({label}, index) => (
        <Pressable
          key={label}
          accessibilityRole="button"
          accessibilityState={{selected: index === value}}
          onPress={() => onChange(index)}
          style={[adminStyles.chip, index === value && adminStyles.chipOn]}
        >
          <Text style={[adminStyles.chipText, index === value && adminStyles.chipTextOn]}>{label}</Text>
        </Pressable>
      ))}
    </View>
  );
}
