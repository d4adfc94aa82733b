import photo from '@assets/images/match-layer-doubles.jpg';
import {Image} from 'expo-image';
import {StyleSheet, View} from 'react-native';
import {ownPicture} from '@/backend/ownPicture';
import {Bands} from '@/kit/Bands';

/** Behind a tournament's page: its logo or a court at the top, which fades into the dark. */
export const TournamentBackdrop = ({image}: {image: string | null}) => (
  <View aria-hidden style={styles.page}>
    <View style={styles.top}>
      <Image source={ownPicture(image) ?? photo} contentFit="cover" style={StyleSheet.absoluteFill} />
      <Bands color={[18, 21, 25]} count={12} alpha={down => down ** 3} />
    </View>
    <View style={[StyleSheet.absoluteFill, styles.tint]} />
    <View style={StyleSheet.absoluteFill}>
      <Bands color={[24, 4, 36]} count={24} alpha={down => 0.25 + 0.7 * down ** 1.2} />
    </View>
  </View>
);

const styles = StyleSheet.create({
  page: {...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none'},
  top: {height: 520},
  tint: {backgroundColor: 'rgba(38,42,48,0.45)'},
});
