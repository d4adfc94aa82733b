import {useState} from 'react';
import {ActivityIndicator, StyleSheet, Text, TextInput, View} from 'react-native';
import {useAuth} from '@/account/AuthProvider';
import {onlyCode} from '@/account/accountRules';
import {supabase} from '@/backend/client';
import {refusal} from '@/backend/refusal';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Pressable} from '@/kit/Pressable';
import {showAlert} from '@/kit/showAlert';
import {space} from '@/kit/space';

/** Where a new member enters the code of whoever invited them. */
export function RedeemBox({onRedeemed}: {onRedeemed: () => void}) {
  const {refreshProfile} = useAuth();
  const [code, setCode] = useState('');
  const [busy, setBusy] = useState(false);

  async function redeem() {
    if (!supabase || code.length !== 6) {
      showAlert('Davet kodu', '6 karakterlik kodu yaz.');
      return;
    }
    setBusy(true);
    const {data, error} = await supabase.rpc('redeem_invite_code', {p_code: code});
    setBusy(false);
    if (error) {
      showAlert('Kod girilemedi', refusal(error, 'Lütfen tekrar dene.'));
      return;
    }
    showAlert('Tamam!', `${data} adlı oyuncunun davetiyle bağlandın.`);
    setCode('');
    onRedeemed();
    refreshProfile();
  }

  return (
    <View style={styles.redeem}>
      <Text style={styles.title}>Davet koduyla mı geldin?</Text>
      <Text style={styles.text}>Kayıttan sonraki 14 gün içinde ve ilk puanlı maçından önce girebilirsin.</Text>
      <View style={styles.form}>
        <TextInput
          style={styles.input}
          value={code}
          onChangeText={text => setCode(onlyCode(text))}
          placeholder="KOD"
          placeholderTextColor={color.faint}
          autoCapitalize="characters"
          autoCorrect={false}
          accessibilityLabel="Davet kodu"
        />
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="Gir"
          disabled={busy}
          style={styles.enter}
          onPress={redeem}
        >
          {busy ? <ActivityIndicator color={color.onAccent} /> : <Text style={styles.enterText}>Gir</Text>}
        </Pressable>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  redeem: {gap: space.sm, padding: space.lg, borderRadius: 22, backgroundColor: color.card},
  title: {fontFamily: Font.bold, fontSize: 17, color: color.text},
  text: {fontFamily: Font.regular, fontSize: 14.5, lineHeight: 21, color: color.soft},
  form: {flexDirection: 'row', gap: space.sm, marginTop: space.xs},
  input: {
    flex: 1,
    minWidth: 0,
    height: 50,
    paddingHorizontal: space.lg,
    borderRadius: 25,
    backgroundColor: color.fill,
    fontFamily: Font.bold,
    fontSize: 18,
    letterSpacing: 4,
    color: color.text,
  },
  enter: {
    width: 84,
    height: 50,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 25,
    backgroundColor: color.accent,
  },
  enterText: {fontFamily: Font.bold, fontSize: 16, color: color.onAccent},
});
