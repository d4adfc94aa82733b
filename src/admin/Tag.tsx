import {StyleSheet, Text} from 'react-native';
import {Font} from '@/kit/Font';
import {A} from './A';

/** A word in capitals that says how something stands. */
export function Tag({label, tone}: {label: string; tone: string}) {
  return <Text style={[styles.tag, {backgroundColor: tone}]}>{label}</Text>;
}

const styles = StyleSheet.create({
  tag: {
    overflow: 'hidden',
    alignSelf: 'flex-start',
    paddingHorizontal: 8,
    paddingVertical: 3,
    borderRadius: 7,
    fontFamily: Font.black,
    fontSize: 10,
    letterSpacing: 0.6,
    color: A.page,
  },
});
