import {type Ref, useImperativeHandle, useRef, useState} from 'react';
import {StyleSheet, Text, TextInput, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Pressable} from '@/kit/Pressable';
import {onlyDigits, PIN_INPUT_PROPS} from './passwordRules';

interface Props {
  ref: Ref<TextInput>;
  title: string;
  label: string;
  value: string;
  onChange: (digits: string) => void;
}

/** Six rings that fill as the digits are typed. A tap empties them and begins anew. */
export function PinRow({ref, title, label, value, onChange}: Props) {
  const field = useRef<TextInput>(null);
  useImperativeHandle(ref, () => field.current as TextInput);
  const [focused, setFocused] = useState(false);
  const startOver = () => {
    onChange('');
    // A keyboard that was put away with the back key leaves the focus there, and comes back only with a new one.
    field.current?.blur();
    field.current?.focus();
  };
  return (
    <View style={styles.group}>
      <Text style={styles.title}>{title}</Text>
      <Pressable
        feedback={false}
        accessibilityRole="button"
        accessibilityLabel={label}
        accessibilityValue={{text: `${value.length} / 6`}}
        onPress={startOver}
        style={[styles.row, focused && styles.focused]}
      >
        {RINGS.map(ring => (
          <View key={ring} style={[styles.ring, ring < value.length && styles.filled]} />
        ))}
      </Pressable>
      <TextInput
        {...PIN_INPUT_PROPS}
        ref={field}
        accessibilityLabel={label}
        value={value}
        onChangeText={text => onChange(onlyDigits(text))}
        onFocus={() => setFocused(true)}
        onBlur={() => setFocused(false)}
        style={styles.field}
      />
    </View>
  );
}

const RINGS = [0, 1, 2, 3, 4, 5];

const styles = StyleSheet.create({
  group: {alignSelf: 'stretch', alignItems: 'center', gap: 8, marginTop: 4},
  title: {fontFamily: Font.black, fontSize: 11, letterSpacing: 1.4, color: color.faint},
  row: {
    alignSelf: 'stretch',
    height: 60,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 18,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: color.line,
    backgroundColor: color.fill,
  },
  focused: {borderColor: color.accent},
  ring: {width: 18, height: 18, borderRadius: 9, borderWidth: 2, borderColor: 'rgba(255,255,255,0.4)'},
  filled: {borderColor: color.accent, backgroundColor: color.accent},
  field: {position: 'absolute', bottom: 0, width: 1, height: 1, opacity: 0},
});
