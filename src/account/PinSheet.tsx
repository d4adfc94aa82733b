import {useEffect, useRef, useState} from 'react';
import {KeyboardAvoidingView, ScrollView, StyleSheet, Text, type TextInput, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {supabase} from '@/backend/client';
import {color} from '@/kit/color';
import {EnergyBackground} from '@/kit/EnergyBackground';
import {dotRoom, Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {LimePill} from '@/kit/LimePill';
import {Modal} from '@/kit/Modal';
import {Pressable} from '@/kit/Pressable';
import {useAuth} from './AuthProvider';
import {PinRow} from './PinRow';
import {passwordProblem} from './passwordRules';

/** Takes a new six-digit password. It closes only after a save, or when one has failed. */
export function PinSheet({onDone}: {onDone: () => void}) {
  const {refreshProfile} = useAuth();
  const {top, bottom} = useSafeAreaInsets();
  const [entry, setEntry] = useState('');
  const [repetition, setRepetition] = useState('');
  const [error, setError] = useState<string | null>(null);
  const [step, setStep] = useState<'typing' | 'saving' | 'saved'>('typing');
  const [canSkip, setCanSkip] = useState(false);
  const entryField = useRef<TextInput>(null);
  const repetitionField = useRef<TextInput>(null);

  useEffect(() => {
    if (step !== 'saved') return;
    const timer = setTimeout(onDone, 1200);
    return () => clearTimeout(timer);
  }, [step, onDone]);

  async function save(repeated: string) {
    const problem = passwordProblem(entry) ?? (repeated === entry ? null : 'İki şifre aynı değil.');
    setError(problem);
    if (problem || !supabase || step !== 'typing') return;
    setStep('saving');
    const {error: refusal} = await supabase.auth.updateUser({password: entry, data: {pin_set: true}});
    if (refusal) {
      setError(sentenceFor(refusal.message));
      setCanSkip(true);
      setStep('typing');
      return;
    }
    setStep('saved');
    refreshProfile();
  }

  function changeEntry(digits: string) {
    setEntry(digits);
    setRepetition(''); // it repeated another one
    if (digits.length === 6) repetitionField.current?.focus();
  }
  function changeRepetition(digits: string) {
    setRepetition(digits);
    if (digits.length === 6 && entry.length === 6) save(digits);
  }

  const padding = {paddingTop: top + 16, paddingBottom: bottom + 20};
  const complete = entry.length === 6 && repetition.length === 6;
  return (
    <Modal
      animationType="fade"
      statusBarTranslucent
      onShow={() => entryField.current?.focus()}
      onRequestClose={() => {}} // only a saved password closes it
    >
      <View style={styles.page}>
        <EnergyBackground />
        {step === 'saved' ? (
          <View style={[styles.content, padding]}>
            <View style={styles.check}>
              <Text style={styles.checkIcon}>
                <Ic name="checkmark" size={46} />
              </Text>
            </View>
            <Text role="heading" style={styles.title}>
              Şifren hazır
            </Text>
            <Text style={styles.text}>Bir dahaki girişte bu 6 haneli şifreyi kullanacaksın.</Text>
          </View>
        ) : (
          <KeyboardAvoidingView behavior="padding" style={styles.form}>
            <ScrollView contentContainerStyle={[styles.content, padding]} keyboardShouldPersistTaps="handled">
              <View style={styles.emblem}>
                <Text style={styles.accent}>
                  <Ic name="keypad" size={34} />
                </Text>
              </View>
              <Text style={styles.kicker}>GÜVENLİK GÜNCELLEMESİ</Text>
              <Text role="heading" style={styles.title}>
                Yeni 6 haneli şifreni belirle
              </Text>
              <Text style={styles.text}>
                PELTO’da şifreler artık 6 haneli bir sayı. Devam etmek için yeni şifreni seç; giriş yaparken bunu
                kullanacaksın.
              </Text>
              <PinRow ref={entryField} label="Yeni şifre" title="YENİ ŞİFRE" value={entry} onChange={changeEntry} />
              <PinRow
                ref={repetitionField}
                label="Şifre tekrar"
                title="TEKRAR"
                value={repetition}
                onChange={changeRepetition}
              />
              {error ? (
                <Text role="alert" style={styles.error}>
                  <Ic name="alert-circle" size={14} />
                  {'  '}
                  {error}
                </Text>
              ) : (
                <Text style={styles.hint}>111111 ya da 123456 gibi kolay şifreler kabul edilmez.</Text>
              )}
              <LimePill busy={step === 'saving'} onPress={() => save(repetition)} style={!complete && styles.dimmed}>
                Şifreyi kaydet
              </LimePill>
              {canSkip && (
                <Pressable accessibilityRole="button" onPress={onDone} style={styles.skip}>
                  <Text style={styles.skipText}>Şimdilik geç</Text>
                </Pressable>
              )}
            </ScrollView>
          </KeyboardAvoidingView>
        )}
      </View>
    </Modal>
  );
}

function sentenceFor(message: string): string {
  const text = message.toLowerCase();
  if (text.includes('different')) return 'Bu şifre eskisiyle aynı. Başka 6 rakam seç.';
  if (text.includes('password') || text.includes('weak'))
    return 'Şifre şu an kaydedilemedi. Şimdilik geçebilirsin; bir sonraki açılışta tekrar sorulacak.';
  return 'Şifre kaydedilemedi. İnternet bağlantını kontrol edip tekrar dene.';
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: color.page},
  form: {flex: 1},
  content: {flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 12, paddingHorizontal: 26},
  emblem: {
    width: 78,
    height: 78,
    borderRadius: 39,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(221,244,0,0.12)',
  },
  accent: {color: color.accent},
  kicker: {fontFamily: Font.black, fontSize: 12, letterSpacing: 2.2, color: color.accent, marginTop: 4},
  title: {
    ...dotRoom,
    fontFamily: Font.displayBlack,
    fontSize: 26,
    lineHeight: 30,
    color: color.text,
    textAlign: 'center',
  },
  text: {fontFamily: Font.medium, fontSize: 14, lineHeight: 21, color: color.soft, textAlign: 'center'},
  error: {fontFamily: Font.bold, fontSize: 13, lineHeight: 19, color: color.danger, textAlign: 'center'},
  hint: {fontFamily: Font.medium, fontSize: 12.5, lineHeight: 19, color: color.faint, textAlign: 'center'},
  dimmed: {opacity: 0.45},
  skip: {minHeight: 46, justifyContent: 'center', paddingHorizontal: 20},
  skipText: {fontFamily: Font.bold, fontSize: 14, color: color.soft},
  check: {
    width: 96,
    height: 96,
    borderRadius: 48,
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: 12,
    backgroundColor: color.accent,
  },
  checkIcon: {color: color.onAccent},
});
