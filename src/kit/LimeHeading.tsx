import {StyleSheet, Text} from 'react-native';
import {Font} from './Font';
import {P} from './P';

/** Stands above a group on the pages in the colours of `P`, in capitals. */
export function LimeHeading({children}: {children: string}) {
  return (
    <Text role="heading" style={styles.heading}>
      {children}
    </Text>
  );
}

const styles = StyleSheet.create({
  heading: {marginTop: 10, fontFamily: Font.extrabold, fontSize: 12, letterSpacing: 1.3, color: P.lime},
});
