import {Image} from 'expo-image';
import {StyleSheet, View} from 'react-native';
import {ownPicture} from '@/backend/ownPicture';
import {SUPPORT_LOGO} from '@/data/supportLogo';

interface Props {
  /** The tournament's `image_url`. */
  url: string | null | undefined;
  size?: number;
}

/** A tournament's round logo; the app's own stands in for it. */
export function TournamentLogo({url, size = 44}: Props) {
  return (
    <View aria-hidden style={[styles.frame, {width: size, height: size, borderRadius: size / 2}]}>
      <Image source={ownPicture(url) ?? SUPPORT_LOGO} contentFit="cover" style={styles.picture} />
    </View>
  );
}

const styles = StyleSheet.create({
  frame: {
    overflow: 'hidden',
    borderWidth: 1.5,
    borderColor: 'rgba(255,255,255,0.35)',
    backgroundColor: '#16181D',
    pointerEvents: 'none',
  },
  picture: {flex: 1},
});
