import {StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {dotRoom, Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {LimePill} from '@/kit/LimePill';
import {StepIn} from '@/kit/StepIn';

interface Props {
  name: string;
  email: string;
  district: string | null;
  mustConfirm: boolean;
  onSignIn: (email: string) => void;
}

/** Greets whoever has just opened an account. */
export function SignUpDone({name, email, district, mustConfirm, onSignIn}: Props) {
  return (
    <View style={styles.page}>
      <StepIn style={styles.center}>
        <View style={styles.badge}>
          <Text style={styles.ball}>
            <Ic name="tennisball" size={52} />
          </Text>
        </View>
        <Text role="heading" style={styles.title}>
          Aramıza hoş geldin, {name}!
        </Text>
        <Text style={styles.text}>
          {mustConfirm
            ? `${email} adresine bir doğrulama bağlantısı gönderdik. Bağlantıya dokun, sonra giriş yap ve ilk maçını ayarla.`
            : `${district} kortları seni bekliyor. İlk maçını ayarlamaya hazırsın.`}
        </Text>
      </StepIn>
      {mustConfirm && (
        <StepIn delay={250}>
          <LimePill onPress={() => onSignIn(email)}>Giriş yap</LimePill>
        </StepIn>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1, justifyContent: 'center', gap: 32, paddingHorizontal: 24},
  center: {alignItems: 'center', gap: 14},
  badge: {
    width: 104,
    height: 104,
    borderRadius: 52,
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: 10,
    backgroundColor: 'rgba(221,244,0,0.14)',
    boxShadow: '0 0 40px rgba(221,244,0,0.22)',
  },
  ball: {color: color.accent},
  title: {
    ...dotRoom,
    fontFamily: Font.displayBlack,
    fontSize: 34,
    lineHeight: 37,
    color: color.text,
    textAlign: 'center',
  },
  text: {fontFamily: Font.medium, fontSize: 16, lineHeight: 24, color: color.soft, textAlign: 'center'},
});
