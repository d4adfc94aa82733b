import {router} from 'expo-router';
import {StyleSheet, Text, View} from 'react-native';
import {isEmptyStyle} from '@/account/playStyle';
import {color} from '@/kit/color';
import {dotRoom, Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {usePlayStyle} from './usePlayStyle';

/** Invites members who never said how they play to the questions about it. */
export function ProfileCompleteCard({userId}: {userId: string}) {
  const {data: style} = usePlayStyle(userId);
  if (!style || !isEmptyStyle(style)) return null;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel="Profilini tamamla"
      style={({pressed}) => [styles.card, pressed && styles.pressed]}
      onPress={() => router.push('/profile-complete')}
    >
      <View style={styles.copy}>
        <Text style={styles.kicker}>3 KISA SORU</Text>
        <Text style={styles.title}>Profilini tamamla</Text>
        <Text style={styles.text}>Seviyeni ve ne zaman oynadığını söyle, sana uygun rakipleri öne çıkaralım.</Text>
      </View>
      <View style={styles.disc}>
        <Text style={styles.arrow}>
          <Ic name="arrow-forward" size={20} />
        </Text>
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    padding: 18,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: 'rgba(221,244,0,0.5)',
    backgroundColor: 'rgba(221,244,0,0.08)',
  },
  pressed: {transform: [{scale: 0.98}]},
  copy: {flex: 1, gap: 4},
  kicker: {fontFamily: Font.extrabold, fontSize: 11, letterSpacing: 1.2, color: color.accent},
  title: {...dotRoom, fontFamily: Font.displayBlack, fontSize: 21, lineHeight: 25, color: color.text},
  text: {fontFamily: Font.regular, fontSize: 14, lineHeight: 20, color: color.soft},
  disc: {
    width: 42,
    height: 42,
    borderRadius: 21,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: color.accent,
  },
  arrow: {color: color.onAccent},
});
