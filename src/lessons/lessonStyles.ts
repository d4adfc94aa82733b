import {StyleSheet} from 'react-native';
import {Font} from '@/kit/Font';
import {SKY, SKY_TEXT} from './lessons';

/** For choices among lessons. */
export const sky = {accent: SKY, accentText: SKY_TEXT};

/** What the pages about lessons are set in. */
export const lessonStyles = StyleSheet.create({
  /** Keeps its fields at their height on a page with room left. */
  form: {gap: 12},
  intro: {fontFamily: Font.regular, fontSize: 13, lineHeight: 19, color: 'rgba(255,255,255,0.72)'},
  card: {
    gap: 8,
    padding: 16,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: 'rgba(127,211,255,0.28)',
    backgroundColor: 'rgba(127,211,255,0.08)',
  },
  strong: {fontFamily: Font.bold, fontSize: 16, lineHeight: 22, color: '#FFFFFF'},
  text: {fontFamily: Font.regular, fontSize: 14, lineHeight: 21, color: 'rgba(255,255,255,0.88)'},
  muted: {fontFamily: Font.regular, fontSize: 12, lineHeight: 18, color: 'rgba(255,255,255,0.64)'},
  row: {flexDirection: 'row', alignItems: 'center', gap: 10},
  flex: {flex: 1},
});
