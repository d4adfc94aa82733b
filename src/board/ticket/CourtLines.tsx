import {StyleSheet, View} from 'react-native';

/** A court from above, in thin lines: the net upright in the middle. It fills its parent. */
export const CourtLines = () => (
  <View style={styles.court}>
    <View style={[styles.line, styles.singles, {top: 14}]} />
    <View style={[styles.line, styles.singles, {bottom: 14}]} />
    <View style={[styles.line, styles.service, {left: '28%'}]} />
    <View style={[styles.line, styles.service, {right: '28%'}]} />
    <View style={[styles.line, styles.centre]} />
    <View style={styles.net} />
  </View>
);

const styles = StyleSheet.create({
  court: {
    ...StyleSheet.absoluteFill,
    borderWidth: 1.5,
    borderRadius: 4,
    borderColor: 'rgba(255,255,255,0.28)',
    pointerEvents: 'none',
  },
  line: {position: 'absolute', backgroundColor: 'rgba(255,255,255,0.18)'},
  singles: {left: 0, right: 0, height: 1.5},
  service: {top: 14, bottom: 14, width: 1.5},
  centre: {left: '28%', right: '28%', top: '50%', height: 1.5},
  net: {
    position: 'absolute',
    top: -5.5,
    bottom: -5.5,
    left: '50%',
    width: 2,
    marginLeft: -1,
    backgroundColor: 'rgba(255,255,255,0.55)',
  },
});
