import {StyleSheet, View} from 'react-native';

/** The faint lines of a tilted court, behind news without a photo. */
export function CourtOutline() {
  return (
    <View style={styles.court}>
      <View style={styles.net} />
    </View>
  );
}

const styles = StyleSheet.create({
  court: {
    position: 'absolute',
    top: '-20%',
    left: '18%',
    width: '90%',
    height: '140%',
    justifyContent: 'center',
    borderWidth: 2,
    borderColor: 'rgba(255,255,255,0.08)',
    transform: [{rotate: '-14deg'}],
    pointerEvents: 'none',
  },
  net: {height: 2, backgroundColor: 'rgba(255,255,255,0.08)'},
});
