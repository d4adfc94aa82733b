import {router} from 'expo-router';
import {useEffect, useRef, useState} from 'react';
import {ActivityIndicator, ScrollView, StyleSheet, Text, View} from 'react-native';
import {SafeAreaView} from 'react-native-safe-area-context';
import {useAuth} from '@/account/AuthProvider';
import {notifyPlayStyleChanged} from '@/account/playStyle';
import {supabase} from '@/backend/client';
import {refusal} from '@/backend/refusal';
import {color} from '@/kit/color';
import {dotRoom, Font} from '@/kit/Font';
import {goBack} from '@/kit/goBack';
import {Ic} from '@/kit/Ic';
import {PageHeader} from '@/kit/PageHeader';
import {Pressable} from '@/kit/Pressable';
import {showAlert} from '@/kit/showAlert';
import {LEVEL_QUESTIONS, levelOfScore} from './levelTest';

const LAST = LEVEL_QUESTIONS.length - 1;

/** Six questions that place a member on the league's scale. */
export function LevelTestScreen() {
  const {session, refreshProfile} = useAuth();
  const [answers, setAnswers] = useState<(number | undefined)[]>(LEVEL_QUESTIONS.map(() => undefined));
  const [current, setCurrent] = useState(0);
  const [busy, setBusy] = useState(false);
  const [score, setScore] = useState<number | null>(null);
  const moving = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(moving.current), []);

  function answer(option: number) {
    setAnswers(known => known.with(current, option));
    clearTimeout(moving.current);
    if (current < LAST) moving.current = setTimeout(() => setCurrent(current + 1), 180);
  }
  function back() {
    clearTimeout(moving.current);
    if (score === null && current > 0) setCurrent(current - 1);
    else goBack('/profile');
  }
  async function submit() {
    if (!supabase || !session) return showAlert('Seviye testi', 'Test için giriş yapmalısın.');
    setBusy(true);
    const {data, error} = await supabase.rpc('submit_level_test', {p_answers: answers as number[]});
    setBusy(false);
    if (error) return showAlert('Kaydedilemedi', refusal(error, 'Lütfen tekrar dene.'));
    setScore(data);
    refreshProfile();
    notifyPlayStyleChanged();
  }

  const question = LEVEL_QUESTIONS[current];
  return (
    <SafeAreaView edges={['bottom']} style={styles.page}>
      <PageHeader title="Seviye testi" onBack={back} steps={current + 1} />
      {score === null ? (
        <ScrollView contentContainerStyle={styles.column}>
          <View style={styles.bars}>
            {LEVEL_QUESTIONS.map(({question: text}, place) => (
              <View key={text} style={[styles.bar, place <= current && styles.lit]} />
            ))}
          </View>
          <Text style={styles.counter}>
            {current + 1}/{LEVEL_QUESTIONS.length}
          </Text>
          <Text style={styles.question}>{question?.question}</Text>
          <View role="radiogroup" style={styles.options}>
            {question?.options.map((option, place) => {
              const selected = answers[current] === place;
              return (
                <Pressable
                  key={option}
                  quick={false}
                  accessibilityRole="radio"
                  accessibilityState={{selected, checked: selected}}
                  style={[styles.option, selected && styles.chosen]}
                  onPress={() => answer(place)}
                >
                  <Text style={[styles.optionText, selected && styles.chosenText]}>{option}</Text>
                </Pressable>
              );
            })}
          </View>
          {current === LAST ? (
            <WideButton label="Seviyemi gör" busy={busy} disabled={answers.includes(undefined)} onPress={submit} />
          ) : (
            answers[current] !== undefined && (
              <Pressable accessibilityRole="button" hitSlop={10} onPress={() => setCurrent(current + 1)}>
                <Text style={styles.next}>
                  {'Sonraki  '}
                  <Ic name="chevron-forward" size={16} />
                </Text>
              </Pressable>
            )
          )}
          <Text style={styles.note}>
            Dürüst cevapla: seviyen profilinde görünür ve rakip seçerken yol gösterir. Puanını etkilemez; herkes 1.000
            puanla başlar. Test bir kez yapılır.
          </Text>
        </ScrollView>
      ) : (
        <View style={styles.result}>
          <Text style={styles.eyebrow}>SEVİYEN</Text>
          <Text role="heading" style={styles.level}>
            {levelOfScore(score)}
          </Text>
          <Text style={[styles.note, styles.centred]}>
            Seviyen profilinde görünür ve rakip seçerken yol gösterir. Adil olsun diye herkes 1.000 puanla başlar;
            puanın sadece maç sonuçlarıyla değişir.
          </Text>
          <WideButton label="Maç yap" onPress={() => router.replace('/pelto-league')} />
        </View>
      )}
    </SafeAreaView>
  );
}

interface WideButtonProps {
  label: string;
  busy?: boolean;
  disabled?: boolean;
  onPress: () => void;
}

function WideButton({label, busy = false, disabled = false, onPress}: WideButtonProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityState={{busy, disabled: disabled || busy}}
      disabled={disabled || busy}
      style={({pressed}) => [styles.wide, pressed && styles.pressed, disabled && styles.disabled]}
      onPress={onPress}
    >
      {busy ? <ActivityIndicator color={color.onAccent} /> : <Text style={styles.wideText}>{label}</Text>}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: color.page},
  column: {gap: 18, padding: 20, paddingBottom: 48},
  bars: {flexDirection: 'row', gap: 6},
  bar: {flex: 1, height: 5, borderRadius: 3, backgroundColor: color.line},
  lit: {backgroundColor: color.accent},
  counter: {fontFamily: Font.bold, fontSize: 14, color: color.faint},
  question: {fontFamily: Font.extrabold, fontSize: 28, lineHeight: 34, color: color.text},
  options: {gap: 10},
  option: {
    minHeight: 58,
    justifyContent: 'center',
    paddingHorizontal: 18,
    paddingVertical: 12,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: color.line,
    backgroundColor: color.card,
  },
  chosen: {borderColor: color.accent, backgroundColor: 'rgba(221,244,0,0.14)'},
  optionText: {fontFamily: Font.medium, fontSize: 16, lineHeight: 21, color: color.soft},
  chosenText: {fontFamily: Font.bold, color: color.text},
  next: {alignSelf: 'flex-end', fontFamily: Font.bold, fontSize: 16, color: color.accent},
  note: {fontFamily: Font.regular, fontSize: 13, lineHeight: 19, color: color.faint},
  centred: {fontSize: 15, lineHeight: 22, textAlign: 'center'},
  result: {flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 24},
  eyebrow: {fontFamily: Font.extrabold, fontSize: 13, letterSpacing: 2, color: color.accent},
  level: {...dotRoom, fontFamily: Font.displayBlack, fontSize: 52, lineHeight: 58, color: color.text},
  wide: {
    alignSelf: 'stretch',
    height: 56,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 28,
    backgroundColor: color.accent,
  },
  pressed: {opacity: 0.8},
  disabled: {opacity: 0.4},
  wideText: {fontFamily: Font.bold, fontSize: 17, color: color.onAccent},
});
