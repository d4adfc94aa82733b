import {Platform, StyleSheet, Text, View} from 'react-native';
import {Font} from './Font';
import {goHome} from './goHome';
import {Pressable} from './Pressable';

interface Props {
  color?: string;
  /** Also the divider's. */
  captionColor?: string;
  compact?: boolean;
  /** Whether a press leads to the feed. */
  linkHome?: boolean;
}

/** The app's name with its caption, in a header. */
export function PeltoBrand({color = '#FFFFFF', captionColor = '#FFFFFF', compact = false, linkHome = true}: Props) {
  const size = compact ? small : large;
  const lockup = (
    <View style={[styles.row, {gap: size.gap}]}>
      <Text style={[styles.name, size.name, {color}]}>PELTO</Text>
      <View style={[styles.divider, {height: size.divider, backgroundColor: captionColor}]} />
      <Text numberOfLines={1} style={[styles.caption, size.caption, {color: captionColor}]}>
        TÜRKİYE TENİS LİGİ
      </Text>
    </View>
  );
  if (!linkHome) return lockup;
  return (
    <Pressable accessibilityRole="button" accessibilityLabel="PELTO, akışa dön" hitSlop={8} onPress={goHome}>
      {lockup}
    </Pressable>
  );
}

const large = {
  gap: 8,
  divider: 18,
  name: {fontSize: 21, letterSpacing: -1.4},
  caption: {fontSize: 8, letterSpacing: 0.35},
};
const small = {
  gap: 5,
  divider: 14,
  name: {fontSize: 16, letterSpacing: -1.1},
  caption: {fontSize: 6, letterSpacing: 0.2},
};

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center'},
  name: {
    fontStyle: 'italic',
    paddingRight: 4,
    // Android slants no font that an app brings along and skews no view, but has a heavy font of its own that it slants.
    ...Platform.select({
      android: {fontFamily: 'sans-serif-black'},
      default: {fontFamily: Font.black, transform: [{skewX: '-10deg'}]},
    }),
  },
  divider: {width: 1, opacity: 0.55},
  caption: {fontFamily: Font.extrabold},
});
