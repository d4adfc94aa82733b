import {useState} from 'react';
import {ScrollView, StyleSheet, Text, useWindowDimensions, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {glass, glassText} from '@/kit/glass';
import {Ic, type IconName} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';

interface WelcomeSlide {
  icon: IconName;
  /** Six hexadecimal digits after a hash sign: two more make it see-through. */
  color: string;
  title: string;
  text: string;
}

const WELCOME_SLIDES: WelcomeSlide[] = [
  {
    icon: 'location',
    color: '#DDF400',
    title: 'Semtini seç',
    text: 'Sıralama ve maç ilanları semtine göre. Profilinden birden fazla semt ekleyebilir, istediğin an değiştirebilirsin.',
  },
  {
    icon: 'tennisball',
    color: '#DDF400',
    title: 'Rakibini bul, maç kur',
    text: 'Maç bul ile semtindeki ilana katıl ya da MAÇ YAP ile kendi ilanını aç. Kadro dolunca maç kesinleşir, maç sohbeti açılır.',
  },
  {
    icon: 'trophy',
    color: '#FFD54A',
    title: 'Skoru gir, yüksel',
    text: 'Maçtan sonra skoru girin; puanın rakibinin gücüne göre değişir, galibiyetler seni sıralamada yukarı taşır. Haftada en az bir maç yap, sıralamada yüksel.',
  },
];

export function WelcomeSlides({onSkip, onFindMatch}: {onSkip: () => void; onFindMatch: () => void}) {
  const {top, bottom} = useSafeAreaInsets();
  const isShort = useWindowDimensions().height < 680;
  const [step, setStep] = useState(0);
  const slide = WELCOME_SLIDES[step] as WelcomeSlide;
  const isLast = step === WELCOME_SLIDES.length - 1;
  return (
    <View tabIndex={-1} style={[styles.page, {paddingTop: top + 16, paddingBottom: bottom + 20}]}>
      <TextButton label="Geç" onPress={onSkip} style={styles.skip} />
      <ScrollView contentContainerStyle={styles.slide} showsVerticalScrollIndicator={false}>
        <Text style={styles.kicker}>PELTO'YA HOŞ GELDİN</Text>
        <View
          style={[
            styles.ring,
            isShort && styles.smallRing,
            {
              borderColor: `${slide.color}88`,
              backgroundColor: `${slide.color}1F`,
              boxShadow: `0px 0px 26px ${slide.color}8C`,
            },
          ]}
        >
          <Text style={{color: slide.color}}>
            <Ic name={slide.icon} size={isShort ? 34 : 46} />
          </Text>
        </View>
        <Text style={styles.number}>
          {step + 1} / {WELCOME_SLIDES.length}
        </Text>
        <Text role="heading" style={styles.title}>
          {slide.title}
        </Text>
        <Text style={[styles.text, isShort && styles.smallText]}>{slide.text}</Text>
      </ScrollView>
      <View style={[styles.dots, isShort && styles.closeDots]}>
        {WELCOME_SLIDES.map(({title}, index) => (
          <View key={title} style={[styles.dot, index === step && styles.current]} />
        ))}
      </View>
      <Pressable
        accessibilityRole="button"
        style={({pressed}) => [styles.next, pressed && styles.pressed]}
        onPress={() => (isLast ? onFindMatch() : setStep(step + 1))}
      >
        <Text style={styles.nextText}>{isLast ? 'İlk maçımı bul' : 'Devam'}</Text>
      </Pressable>
      {/* Keeps its place on the first slide, so that nothing jumps */}
      <View style={styles.back}>{step > 0 && <TextButton label="Geri" onPress={() => setStep(step - 1)} />}</View>
    </View>
  );
}

function TextButton({label, onPress, style}: {label: string; onPress: () => void; style?: object}) {
  return (
    <Pressable accessibilityRole="button" onPress={onPress} style={[styles.textButton, style]}>
      <Text style={styles.textButtonText}>{label}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1, paddingHorizontal: 24, backgroundColor: color.page, outlineWidth: 0},
  skip: {alignSelf: 'flex-end', marginRight: -12},
  slide: {flexGrow: 1, alignItems: 'center', justifyContent: 'center', paddingVertical: 8},
  kicker: {fontFamily: Font.bold, fontSize: 12, letterSpacing: 2.4, color: color.accent},
  ring: {
    width: 116,
    height: 116,
    borderRadius: 58,
    borderWidth: 1.5,
    alignItems: 'center',
    justifyContent: 'center',
    marginTop: 36,
    marginBottom: 28,
  },
  smallRing: {width: 80, height: 80, marginTop: 14, marginBottom: 10},
  number: {fontFamily: Font.semibold, fontSize: 13, color: color.faint},
  title: {fontFamily: Font.displayBlack, fontSize: 30, color: color.text, textAlign: 'center', marginTop: 8},
  text: {
    maxWidth: 340,
    fontFamily: Font.regular,
    fontSize: 16,
    lineHeight: 24,
    color: color.soft,
    textAlign: 'center',
    marginTop: 12,
  },
  smallText: {fontSize: 15, lineHeight: 21, marginTop: 6},
  dots: {flexDirection: 'row', justifyContent: 'center', gap: 8, marginVertical: 20},
  closeDots: {marginVertical: 12},
  dot: {width: 8, height: 8, borderRadius: 4, backgroundColor: 'rgba(255,255,255,0.22)'},
  current: {width: 24, backgroundColor: color.accent},
  next: {...glass.primary, height: 56, alignItems: 'center', justifyContent: 'center', borderRadius: 28},
  pressed: {transform: [{scale: 0.98}]},
  nextText: {fontFamily: Font.bold, fontSize: 17, color: glassText.primary},
  back: {height: 48, alignItems: 'center', justifyContent: 'center', marginTop: 4},
  textButton: {minHeight: 44, justifyContent: 'center', paddingHorizontal: 16},
  textButtonText: {fontFamily: Font.semibold, fontSize: 15, color: color.soft},
});
