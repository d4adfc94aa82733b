import {StyleSheet} from 'react-native';
import {Font} from './Font';
import {P} from './P';

/** What plain cards in these colours have in common: challenges, applications. */
export const plainCardStyles = StyleSheet.create({
  card: {gap: 8, padding: 16, borderRadius: 20, borderWidth: 1, borderColor: P.line, backgroundColor: P.card},
  title: {fontFamily: Font.bold, fontSize: 16, lineHeight: 22, color: P.text},
  line: {fontFamily: Font.medium, fontSize: 14, lineHeight: 20, color: P.muted},
  deadline: {fontFamily: Font.semibold, fontSize: 13, lineHeight: 18, color: P.gold},
  actions: {flexDirection: 'row', flexWrap: 'wrap', gap: 6, marginTop: 4},
});
