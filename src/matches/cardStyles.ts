import {StyleSheet} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {space} from '@/kit/space';

/** The cards with a member's standing, on dark screens and on light ones. */
export const cardStyles = StyleSheet.create({
  card: {
    gap: space.md,
    padding: space.lg,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: color.line,
    backgroundColor: color.card,
  },
  lightCard: {borderColor: 'rgba(12,16,20,0.08)', backgroundColor: '#FFFFFF'},
  heading: {fontFamily: Font.extrabold, fontSize: 12, letterSpacing: 1.2, color: color.accent},
  lightText: {color: '#16181D'},
  lightSoft: {color: '#5C5F63'},
});
