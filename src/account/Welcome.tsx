import {useEffect, useState} from 'react';
import {StyleSheet, Text, useWindowDimensions, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {StepIn} from '@/kit/StepIn';
import {readItem, writeItem} from '@/kit/storage';
import {Wordmark} from '@/kit/Wordmark';
import {SlideToStart} from './SlideToStart';

const HINT_SEEN = 'pelto-slide-hint-seen';

interface Props {
  onSignUp: () => void;
  onSignIn: () => void;
}

/** The first page of all: the name, and the ball that leads in. */
export function Welcome({onSignUp, onSignIn}: Props) {
  const {width, height} = useWindowDimensions();
  const nameSize = Math.min(112, width * 0.27, height * 0.17);
  const [hint, setHint] = useState(false);
  useEffect(() => {
    let current = true;
    readItem(HINT_SEEN).then(seen => {
      if (current && seen !== 'true') setHint(true);
    });
    return () => {
      current = false;
    };
  }, []);
  const leaveBy = (choose: () => void) => () => {
    writeItem(HINT_SEEN, 'true');
    choose();
  };

  return (
    <View style={styles.page}>
      <StepIn delay={150} style={styles.words}>
        <Text style={styles.eyebrow}>Hoş geldin</Text>
        <View role="heading" style={styles.name}>
          <Wordmark size={nameSize} />
        </View>
        <View style={styles.league}>
          <View style={styles.rule} />
          <Text style={styles.leagueText}>TÜRKİYE TENİS LİGİ</Text>
          <View style={styles.rule} />
        </View>
        <Text style={styles.tagline}>{'Rakibini bul, maçını yap,\nsıralamada yüksel.'}</Text>
      </StepIn>
      <StepIn delay={500} style={styles.start}>
        <SlideToStart onSignIn={leaveBy(onSignIn)} onSignUp={leaveBy(onSignUp)} />
        <Text style={styles.hint}>{hint && 'Topu kaydır ya da yazıya dokun'}</Text>
      </StepIn>
    </View>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1, justifyContent: 'flex-end', gap: 36, paddingHorizontal: 24, paddingBottom: 12},
  words: {alignItems: 'center'},
  eyebrow: {fontFamily: Font.semibold, fontSize: 17, color: color.soft},
  name: {marginVertical: 14},
  league: {flexDirection: 'row', alignItems: 'center', gap: 10},
  rule: {width: 26, height: 2, borderRadius: 1, backgroundColor: color.accent},
  leagueText: {fontFamily: Font.extrabold, fontSize: 13, letterSpacing: 2.4, color: color.text},
  tagline: {
    fontFamily: Font.medium,
    fontSize: 19,
    lineHeight: 27,
    color: color.soft,
    textAlign: 'center',
    marginTop: 20,
  },
  start: {gap: 12},
  hint: {minHeight: 18, fontFamily: Font.medium, fontSize: 13, lineHeight: 18, color: color.faint, textAlign: 'center'},
});
