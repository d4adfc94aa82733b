import {type ReactNode, useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {SafeAreaView} from 'react-native-safe-area-context';
import {markProfileCompleteDismissed} from '@/account/ProfileCompleteGate';
import {type PlayStyle, savePlayStyle} from '@/account/playStyle';
import {useMemberId} from '@/account/useMemberId';
import {BigStep} from '@/kit/BigStep';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {goBack} from '@/kit/goBack';
import {Pressable} from '@/kit/Pressable';
import {useFormError} from '@/kit/useFormError';
import {useOnceInFront} from '@/kit/useOnceInFront';
import {FormatOptions, LevelOptions, TimeOptions} from './PlayStyleOptions';

interface Page {
  hello: string;
  title: string;
  hint: string;
  answers: ReactNode;
  onNext?: () => void;
  nextLabel?: string;
}

/** Asks a member how they play, one question on each page. */
export function ProfileCompleteScreen() {
  const memberId = useMemberId();
  const [index, setIndex] = useState(0);
  const [style, setStyle] = useState<PlayStyle>({level: null, play_format: null, play_times: []});
  const [busy, setBusy] = useState(false);
  const [error, setError] = useFormError('Oyun tarzın');
  const onceInFront = useOnceInFront();

  function answer(changed: Partial<PlayStyle>) {
    setStyle({...style, ...changed});
    setIndex(index + 1);
  }
  function leave() {
    if (memberId) markProfileCompleteDismissed(memberId);
    goBack();
  }
  function goBackOne() {
    if (index === 0) return leave();
    setError(null);
    setIndex(index - 1);
  }
  async function save() {
    if (busy) return;
    if (style.play_times.length === 0) return setError('En az bir zaman seç.');
    if (!memberId) return goBack();
    setBusy(true);
    setError(null);
    const saved = await savePlayStyle(memberId, style);
    setBusy(false);
    if (saved.error) return setError(saved.error);
    onceInFront(leave);
  }

  const pages: Page[] = [
    {
      hello: 'PROFİLİNİ TAMAMLA',
      title: 'Nasıl bir\noyuncusun?',
      hint: 'Puanını etkilemez; sana uygun rakipleri bulmamıza yardımcı olur.',
      answers: <LevelOptions chosen={style.level} onChoose={level => answer({level})} />,
    },
    {
      hello: 'ANLAŞILDI.',
      title: 'Tekler mi,\nçiftler mi?',
      hint: 'İlanlarda ve rakip önerilerinde bunu dikkate alırız.',
      answers: <FormatOptions chosen={style.play_format} onChoose={play_format => answer({play_format})} />,
    },
    {
      hello: 'SON SORU.',
      title: 'Ne zaman\noynarsın?',
      hint: 'Birden fazla seçebilirsin.',
      answers: <TimeOptions chosen={style.play_times} onChoose={play_times => setStyle({...style, play_times})} />,
      onNext: save,
      nextLabel: 'Kaydet',
    },
  ];
  const {answers, ...page} = pages[index] as Page;
  return (
    <SafeAreaView style={styles.screen}>
      <View style={styles.content}>
        <BigStep
          {...page}
          stepKey={page.title}
          index={index}
          total={pages.length}
          error={error}
          busy={busy}
          onBack={goBackOne}
          topRight={
            <Pressable accessibilityRole="button" hitSlop={12} onPress={leave}>
              <Text style={styles.later}>Sonra</Text>
            </Pressable>
          }
        >
          {answers}
        </BigStep>
      </View>
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  screen: {flex: 1, backgroundColor: color.page},
  // Wide windows keep the page as wide as a phone's.
  content: {flex: 1, width: '100%', maxWidth: 480, alignSelf: 'center'},
  later: {fontFamily: Font.semibold, fontSize: 16, color: color.soft},
});
