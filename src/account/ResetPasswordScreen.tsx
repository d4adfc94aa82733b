import {router} from 'expo-router';
import {StatusBar} from 'expo-status-bar';
import {useRef, useState} from 'react';
import {type ScrollView, StyleSheet, Text, type TextInput, View} from 'react-native';
import {SafeAreaView} from 'react-native-safe-area-context';
import {supabase} from '@/backend/client';
import {BigInput} from '@/kit/BigInput';
import {bigStyles} from '@/kit/bigStyles';
import {color} from '@/kit/color';
import {EnergyBackground} from '@/kit/EnergyBackground';
import {dotRoom, Font} from '@/kit/Font';
import {FormScroll} from '@/kit/FormScroll';
import {LimePill} from '@/kit/LimePill';
import {openTab} from '@/kit/openTab';
import {PeltoBrand} from '@/kit/PeltoBrand';
import {Pressable} from '@/kit/Pressable';
import {StepIn} from '@/kit/StepIn';
import {useAuth} from './AuthProvider';
import {onlyDigits, PASSWORD_HINT, PIN_INPUT_PROPS, passwordProblem, WEAK_PASSWORD_MESSAGE} from './passwordRules';

/** Takes the new password of a member who came through the mail for a forgotten one, and is signed in by it. */
export function ResetPasswordScreen() {
  const {session} = useAuth();
  const [password, setPassword] = useState('');
  const [repetition, setRepetition] = useState('');
  const [busy, setBusy] = useState(false);
  const [error, setError] = useState<string | null>(null);
  const [done, setDone] = useState(false);
  const repetitionField = useRef<TextInput>(null);
  const body = useRef<ScrollView>(null);

  async function save() {
    if (busy) return;
    if (error) body.current?.scrollToEnd(); // the same answer may get the same error again
    const problem = passwordProblem(password) ?? (repetition === password ? null : 'Şifreler aynı değil.');
    setError(problem);
    if (problem) return;
    if (!supabase || !session) {
      setError('Bağlantının süresi dolmuş olabilir. Giriş ekranından yeniden şifre sıfırlama iste.');
      return;
    }
    setBusy(true);
    const {error: refusal} = await supabase.auth.updateUser({password, data: {pin_set: true}});
    setBusy(false);
    if (refusal) setError(sentenceFor(refusal.message));
    else setDone(true);
  }

  return (
    <View style={styles.screen}>
      <StatusBar style="light" />
      <EnergyBackground />
      <SafeAreaView edges={['top', 'left', 'right']} style={styles.screen}>
        <FormScroll ref={body} message={error} style={styles.content}>
          <View style={styles.brand}>
            <PeltoBrand linkHome={false} />
          </View>
          <StepIn key={String(done)} style={styles.page}>
            <Text role="heading" style={styles.title}>
              {done ? 'Şifren güncellendi' : 'Yeni şifre belirle'}
            </Text>
            <Text style={styles.subtitle}>
              {done ? 'Artık yeni şifrenle giriş yapabilirsin.' : 'Hesabın için yeni bir şifre seç.'}
            </Text>
            <View style={styles.card}>
              {done ? (
                <LimePill onPress={() => openTab('/')}>UYGULAMAYA DEVAM ET</LimePill>
              ) : (
                <>
                  <Text style={[bigStyles.label, styles.first]}>YENİ ŞİFRE</Text>
                  <BigInput
                    {...PIN_INPUT_PROPS}
                    autoFocus
                    accessibilityLabel="Yeni şifre"
                    placeholder={`Yeni şifre (${PASSWORD_HINT})`}
                    returnKeyType="next"
                    value={password}
                    onChangeText={text => setPassword(onlyDigits(text))}
                    onSubmitEditing={() => repetitionField.current?.focus()}
                    style={password ? styles.digits : styles.placeholder}
                  />
                  <Text style={bigStyles.label}>YENİ ŞİFRE (TEKRAR)</Text>
                  <BigInput
                    {...PIN_INPUT_PROPS}
                    ref={repetitionField}
                    accessibilityLabel="Yeni şifre (tekrar)"
                    placeholder="Şifreni tekrar yaz"
                    returnKeyType="done"
                    value={repetition}
                    onChangeText={text => setRepetition(onlyDigits(text))}
                    onSubmitEditing={save}
                    style={repetition ? styles.digits : styles.placeholder}
                  />
                  {error && (
                    <Text role="alert" style={bigStyles.error}>
                      {error}
                    </Text>
                  )}
                  <LimePill busy={busy} onPress={save} style={[styles.save, busy && styles.busy]}>
                    ŞİFREYİ KAYDET
                  </LimePill>
                  <Pressable accessibilityRole="link" style={styles.back} onPress={() => router.replace('/auth')}>
                    <Text style={styles.backText}>‹ Girişe dön</Text>
                  </Pressable>
                </>
              )}
            </View>
          </StepIn>
        </FormScroll>
      </SafeAreaView>
    </View>
  );
}

function sentenceFor(message: string): string {
  const text = message.toLowerCase();
  if (text.includes('different')) return 'Yeni şifre eskisinden farklı olmalı.';
  if (text.includes('password should') || text.includes('weak')) return WEAK_PASSWORD_MESSAGE;
  return 'Şifre kaydedilemedi. Lütfen tekrar dene.';
}

const styles = StyleSheet.create({
  screen: {flex: 1},
  content: {
    flexGrow: 1,
    width: '100%',
    maxWidth: 480,
    alignSelf: 'center',
    justifyContent: 'center',
    gap: 28,
    padding: 20,
  },
  brand: {alignItems: 'center'},
  page: {gap: 8},
  title: {
    ...dotRoom,
    fontFamily: Font.displayBlack,
    fontSize: 32,
    lineHeight: 36,
    color: color.text,
    textAlign: 'center',
  },
  subtitle: {fontFamily: Font.medium, fontSize: 15, lineHeight: 22, color: color.soft, textAlign: 'center'},
  card: {
    gap: 8,
    marginTop: 16,
    padding: 20,
    borderRadius: 24,
    borderWidth: 1,
    borderColor: color.line,
    backgroundColor: 'rgba(22,24,29,0.82)',
  },
  first: {marginTop: 0},
  digits: {letterSpacing: 4},
  placeholder: {fontFamily: Font.semibold, fontSize: 18},
  save: {marginTop: 14},
  busy: {opacity: 0.7},
  back: {minHeight: 44, alignItems: 'center', justifyContent: 'center'},
  backText: {fontFamily: Font.semibold, fontSize: 15, color: color.soft},
});
