import {Image} from 'expo-image';
import {StyleSheet, Text, View} from 'react-native';
import {SUPPORT_LOGO} from '@/data/supportLogo';
import {color} from '@/kit/color';
import {Ic} from '@/kit/Ic';

/** The operators' picture in a chat: the app's own, with the mark of the verified. */
export function SupportAvatar({size = 48}: {size?: number}) {
  const round = {width: size, height: size, borderRadius: size / 2};
  const badge = Math.min(18, size / 2); // beside a bubble a whole one would hide the picture
  return (
    <View style={round} aria-hidden>
      <Image source={SUPPORT_LOGO} style={[round, styles.picture]} />
      <View style={[styles.badge, {width: badge, height: badge, borderWidth: badge / 9}]}>
        <Text style={styles.mark}>
          <Ic name="checkmark" size={badge * 0.56} />
        </Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  picture: {borderWidth: 1, borderColor: color.line},
  badge: {
    position: 'absolute',
    right: -2,
    bottom: -2,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 9,
    borderColor: '#FFFFFF',
    backgroundColor: color.accent,
  },
  mark: {color: color.onAccent},
});
