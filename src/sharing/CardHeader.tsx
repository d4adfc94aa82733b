import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Wordmark} from '@/kit/Wordmark';
import {CardText} from './CardText';

/** The top of the square and the story card: the app's name and what was played. */
export function CardHeader({label, chipStyle}: {label: string; chipStyle?: StyleProp<ViewStyle>}) {
  return (
    <View style={styles.row}>
      <Wordmark size={26} />
      <View style={[styles.chip, chipStyle]}>
        <CardText numberOfLines={1} style={styles.label}>
          {label}
        </CardText>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 14},
  chip: {
    flexShrink: 1,
    paddingVertical: 4,
    paddingHorizontal: 10,
    borderRadius: 999,
    borderWidth: 1,
    borderColor: color.accent,
  },
  label: {fontFamily: Font.extrabold, fontSize: 10, lineHeight: 13, letterSpacing: 1.1, color: color.accent},
});
