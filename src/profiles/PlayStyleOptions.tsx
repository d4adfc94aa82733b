import {StyleSheet, View} from 'react-native';
import {FORMATS, LEVELS, type PlayFormat, type PlayLevel, type PlayTime, TIMES} from '@/account/playStyle';
import {BigChip} from '@/kit/BigChip';
import {BigOption} from '@/kit/BigOption';
import {bigStyles} from '@/kit/bigStyles';

interface Props<Value> {
  chosen: Value;
  onChoose: (value: NonNullable<Value>) => void;
}

export function LevelOptions({chosen, onChoose}: Props<PlayLevel | null>) {
  return LEVELS.map(({value, label, detail}) => (
    <BigOption key={value} title={label} detail={detail} selected={value === chosen} onPress={() => onChoose(value)} />
  ));
}

/** `even` spreads the chips over the whole width. */
export function FormatOptions({chosen, onChoose, even}: Props<PlayFormat | null> & {even?: boolean}) {
  return (
    <View role="radiogroup" style={bigStyles.chips}>
      {FORMATS.map(({value, label}) => (
        <View key={value} style={even && styles.even}>
          <BigChip label={label} selected={value === chosen} onPress={() => onChoose(value)} />
        </View>
      ))}
    </View>
  );
}

/** The chosen times keep the order in which the member ticked them. */
export function TimeOptions({chosen, onChoose}: Props<PlayTime[]>) {
  return TIMES.map(({value, label, detail}) => {
    const selected = chosen.includes(value);
    return (
      <BigOption
        key={value}
        multi
        title={label}
        detail={detail}
        selected={selected}
        onPress={() => onChoose(selected ? chosen.filter(time => time !== value) : [...chosen, value])}
      />
    );
  });
}

const styles = StyleSheet.create({even: {flex: 1}});
