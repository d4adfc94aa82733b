import {StyleSheet, Text} from 'react-native';
import {color} from './color';
import {dotRoom, Font} from './Font';

interface Props {
  hello?: string;
  /** Of several lines the last one is in the accent. */
  title: string;
}

/** The large words at the top of a page. */
export function BigTitle({hello, title}: Props) {
  const lines = title.split('\n');
  const last = lines.length > 1 ? lines.pop() : undefined;
  return (
    <>
      {hello && <Text style={styles.hello}>{hello}</Text>}
      <Text role="heading" style={styles.title}>
        {lines.join('\n')}
        {last && <Text style={styles.last}>{`\n${last}`}</Text>}
      </Text>
    </>
  );
}

const styles = StyleSheet.create({
  hello: {fontFamily: Font.extrabold, fontSize: 13, letterSpacing: 1.2, color: color.accent, marginBottom: 10},
  title: {...dotRoom, fontFamily: Font.displayBlack, fontSize: 40, lineHeight: 42, color: color.text},
  last: {color: color.accent},
});
