import icon from '@assets/images/icon.png';
import {Image} from 'expo-image';
import {useEffect, useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import Animated, {
  Easing,
  type SharedValue,
  useAnimatedReaction,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {scheduleOnRN} from 'react-native-worklets';
import {color} from '@/kit/color';
import {EnergyBackground} from '@/kit/EnergyBackground';
import {Font} from '@/kit/Font';
import {Ic, type IconName} from '@/kit/Ic';
import {Modal} from '@/kit/Modal';
import {Pressable} from '@/kit/Pressable';
import type {UpdatePhase} from './runUpdateCheck';

const day = new Intl.DateTimeFormat('tr-TR', {day: 'numeric', month: 'long'});

const texts = {
  downloading: {
    kicker: 'YENİ GÜNCELLEME',
    title: 'Yeni güncelleme',
    subtitle: 'Yeni özellikler ve düzeltmeler indiriliyor. Mağazaya gitmene gerek yok.',
  },
  ready: {
    kicker: 'HAZIR',
    title: 'PELTO yenilendi!',
    subtitle: 'Uygulama yeniden açılıyor; yenilikleri hemen göreceksin.',
  },
  failed: {
    kicker: 'BAĞLANTI SORUNU',
    title: 'Şimdi indirilemedi',
    subtitle: 'İnternet bağlantını kontrol et. Güncelleme bir sonraki açılışta tekrar denenecek.',
  },
};

interface Props {
  phase: Exclude<UpdatePhase, null>;
  createdAt?: Date;
  /** How much has arrived, 0 to 1, once the service reports it. */
  downloaded?: number;
  onHide: () => void;
}

/** The download of a new version, over the whole app. */
export function UpdateView({phase, createdAt, downloaded, onHide}: Props) {
  const insets = useSafeAreaInsets();
  const still = useReducedMotion();
  const progress = useProgress(phase, downloaded);
  const bar = useAnimatedStyle(() => ({width: `${progress.get() * 100}%`}));
  const {kicker, title, subtitle} = texts[phase];
  return (
    <Modal animationType={still ? 'none' : 'fade'} statusBarTranslucent onRequestClose={onHide}>
      <View style={[styles.page, {paddingTop: insets.top + 40, paddingBottom: insets.bottom + 24}]}>
        <EnergyBackground />
        <View style={styles.middle}>
          <Logo />
          <Text style={styles.kicker}>{kicker}</Text>
          <Text accessibilityRole="header" style={styles.title}>
            {phase === 'downloading' && createdAt ? `${day.format(createdAt)} güncellemesi` : title}
          </Text>
          <Text style={styles.subtitle}>{subtitle}</Text>
          <View style={styles.track}>
            <Animated.View style={[styles.fill, bar]} />
          </View>
          <View style={styles.row}>
            <Text style={styles.state}>
              <Ic name={phase === 'ready' ? 'checkmark-circle' : 'cloud-download-outline'} size={13} />
              {phase === 'ready' ? '  İndirildi' : '  İndiriliyor'}
            </Text>
            <ProgressText progress={progress} />
          </View>
          <View style={styles.notes}>
            <Note icon="flash" text="Birkaç saniye sürer, verilerin yerinde kalır" />
            <Note icon="sparkles" text="Bittiğinde yenilikler ekranı açılır" />
          </View>
        </View>
        {phase === 'downloading' && (
          <Pressable accessibilityRole="button" accessibilityLabel="Sonra" style={styles.later} onPress={onHide}>
            <Text style={styles.laterText}>Sonra · arka planda insin</Text>
          </Pressable>
        )}
      </View>
    </Modal>
  );
}

/** The bar creeps ahead until the service reports real progress, and fills only when all has arrived. */
function useProgress(phase: Props['phase'], downloaded = 0): SharedValue<number> {
  const progress = useSharedValue(0);
  useEffect(() => {
    if (phase === 'ready') progress.set(withTiming(1, {duration: 350}));
    else if (downloaded > 0) progress.set(withTiming(Math.min(0.98, downloaded), {duration: 250}));
    else if (phase === 'downloading') progress.set(withTiming(0.9, {duration: 9000, easing: Easing.out(Easing.cubic)}));
  }, [phase, downloaded, progress]);
  return progress;
}

function ProgressText({progress}: {progress: SharedValue<number>}) {
  const [percent, setPercent] = useState(0);
  useAnimatedReaction(
    () => Math.round(progress.get() * 100),
    (now, before) => {
      if (now !== before) scheduleOnRN(setPercent, now);
    },
  );
  return <Text style={styles.percent}>%{percent}</Text>;
}

function Logo() {
  const still = useReducedMotion();
  return (
    <View style={styles.logo}>
      <Animated.View style={[styles.ring, !still && TURNING]} />
      <Image source={icon} style={styles.icon} />
    </View>
  );
}

const TURNING = {
  animationName: {from: {transform: [{rotate: '0deg'}]}, to: {transform: [{rotate: '360deg'}]}},
  animationDuration: 2400,
  animationTimingFunction: 'linear',
  animationIterationCount: 'infinite',
} as const;

const Note = ({icon: name, text}: {icon: IconName; text: string}) => (
  <Text style={styles.note}>
    <Text style={styles.noteIcon}>
      <Ic name={name} size={13} />
    </Text>
    {`  ${text}`}
  </Text>
);

const styles = StyleSheet.create({
  page: {flex: 1, paddingHorizontal: 28, backgroundColor: color.page},
  middle: {flex: 1, alignItems: 'center', justifyContent: 'center'},
  logo: {width: 116, height: 116, alignItems: 'center', justifyContent: 'center', marginBottom: 28},
  ring: {
    ...StyleSheet.absoluteFill,
    borderRadius: 58,
    borderWidth: 3,
    borderColor: 'rgba(221,244,0,0.25)',
    borderTopColor: color.accent,
    borderRightColor: color.accent,
  },
  icon: {width: 88, height: 88, borderRadius: 22},
  kicker: {fontFamily: Font.black, fontSize: 12, letterSpacing: 2.4, color: color.accent},
  title: {fontFamily: Font.displayBlack, fontSize: 30, marginTop: 8, textAlign: 'center', color: color.text},
  subtitle: {
    maxWidth: 320,
    marginTop: 8,
    fontFamily: Font.medium,
    fontSize: 14.5,
    lineHeight: 21,
    textAlign: 'center',
    color: 'rgba(255,255,255,0.72)',
  },
  track: {
    alignSelf: 'stretch',
    height: 12,
    marginTop: 28,
    borderRadius: 6,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.14)',
    overflow: 'hidden',
    backgroundColor: 'rgba(255,255,255,0.1)',
  },
  fill: {height: '100%', backgroundColor: color.accent},
  row: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginTop: 10,
  },
  state: {fontFamily: Font.medium, fontSize: 13, color: color.soft},
  percent: {fontFamily: Font.displayBlack, fontSize: 14, color: color.accent},
  notes: {
    alignSelf: 'stretch',
    gap: 8,
    marginTop: 24,
    padding: 16,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.1)',
    backgroundColor: 'rgba(255,255,255,0.06)',
  },
  note: {fontFamily: Font.medium, fontSize: 13, color: color.soft},
  noteIcon: {color: color.accent},
  later: {alignSelf: 'center', padding: 14, borderRadius: 24},
  laterText: {fontFamily: Font.semibold, fontSize: 14, color: color.soft},
});
