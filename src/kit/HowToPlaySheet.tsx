import {useState} from 'react';
import {ScrollView, StyleSheet, Text, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {HOW_TO, type HowToGuide, type HowToMode} from '@/data/howTo';
import {CloseButton} from './CloseButton';
import {dotRoom, Font} from './Font';
import {Ic} from './Ic';
import {Pressable} from './Pressable';
import {Sheet} from './Sheet';

interface Props {
  /** The mode whose guide shows; null hides the sheet. */
  mode: HowToMode | null;
  onClose: () => void;
}

/** The illustrated guide of a match mode. */
export function HowToPlaySheet({mode, onClose}: Props) {
  // The sheet keeps its guide while it goes away.
  const [last, setLast] = useState(mode);
  if (mode && mode !== last) setLast(mode);
  const shown = mode ?? last;
  return (
    <Sheet visible={mode !== null} onClose={onClose}>
      {shown && <Guide guide={HOW_TO[shown]} onClose={onClose} />}
    </Sheet>
  );
}

function Guide({guide, onClose}: {guide: HowToGuide; onClose: () => void}) {
  const {title, hook, accent, accentText, steps, tips} = guide;
  const insets = useSafeAreaInsets();
  return (
    <View style={[styles.sheet, {paddingBottom: insets.bottom + 18}]}>
      <View style={styles.handle} />
      <View style={styles.head}>
        <View style={[styles.mark, {backgroundColor: accent}]}>
          <Text style={{color: accentText}}>
            <Ic name="help" size={20} />
          </Text>
        </View>
        <View style={styles.names}>
          <Text style={[styles.eyebrow, {color: accent}]}>NASIL OYNANIR?</Text>
          <Text role="heading" style={styles.title}>
            {title}
          </Text>
        </View>
        <CloseButton size={20} onPress={onClose} />
      </View>
      <Text style={styles.hook}>{hook}</Text>
      <ScrollView style={styles.scroll} showsVerticalScrollIndicator={false} contentContainerStyle={styles.content}>
        {steps.map((step, index) => (
          <View key={step.title} style={styles.step}>
            <View style={styles.rail}>
              <View style={[styles.number, {backgroundColor: accent}]}>
                <Text style={[styles.numberText, {color: accentText}]}>{index + 1}</Text>
              </View>
              {index < steps.length - 1 && <View style={[styles.line, {backgroundColor: accent}]} />}
            </View>
            <View style={styles.copy}>
              <Text style={styles.stepTitle}>
                <Text style={{color: accent}}>
                  <Ic name={step.icon} size={15} />
                </Text>
                {`  ${step.title}`}
              </Text>
              <Text style={styles.stepBody}>{step.body}</Text>
            </View>
          </View>
        ))}
        {tips.length > 0 && (
          <View style={styles.tips}>
            <Text style={styles.tipsTitle}>
              <Ic name="bulb" size={14} />
              {'  Bilmekte fayda var'}
            </Text>
            {tips.map(tip => (
              <Text key={tip} style={styles.tip}>{`•  ${tip}`}</Text>
            ))}
          </View>
        )}
      </ScrollView>
      <Pressable accessibilityRole="button" style={[styles.done, {backgroundColor: accent}]} onPress={onClose}>
        <Text style={[styles.doneText, {color: accentText}]}>Anladım, hadi başlayalım</Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  sheet: {
    flexShrink: 1,
    paddingTop: 10,
    paddingHorizontal: 20,
    borderTopLeftRadius: 28,
    borderTopRightRadius: 28,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.08)',
    backgroundColor: '#121418',
  },
  handle: {
    alignSelf: 'center',
    width: 42,
    height: 4,
    marginBottom: 14,
    borderRadius: 2,
    backgroundColor: 'rgba(255,255,255,0.25)',
  },
  head: {flexDirection: 'row', alignItems: 'center', gap: 12},
  mark: {width: 42, height: 42, borderRadius: 21, alignItems: 'center', justifyContent: 'center'},
  names: {flex: 1},
  eyebrow: {fontFamily: Font.black, fontSize: 11, letterSpacing: 1.4},
  title: {...dotRoom, fontFamily: Font.displayBlack, fontSize: 24, lineHeight: 28, color: '#FFFFFF'},
  hook: {fontFamily: Font.semibold, fontSize: 15, lineHeight: 21, marginTop: 12, color: 'rgba(255,255,255,0.85)'},
  scroll: {flexGrow: 0, marginTop: 14},
  content: {paddingBottom: 8},
  step: {flexDirection: 'row', gap: 12},
  rail: {width: 30, alignItems: 'center'},
  number: {width: 30, height: 30, borderRadius: 15, alignItems: 'center', justifyContent: 'center'},
  numberText: {fontFamily: Font.displayBlack, fontSize: 15},
  line: {flex: 1, width: 2, marginVertical: 4, opacity: 0.35},
  copy: {flex: 1, paddingTop: 4, paddingBottom: 18},
  stepTitle: {fontFamily: Font.bold, fontSize: 16, color: '#FFFFFF'},
  stepBody: {fontFamily: Font.regular, fontSize: 14, lineHeight: 20, marginTop: 3, color: 'rgba(255,255,255,0.7)'},
  tips: {
    gap: 6,
    marginTop: 4,
    padding: 14,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.1)',
    backgroundColor: 'rgba(255,255,255,0.06)',
  },
  tipsTitle: {fontFamily: Font.bold, fontSize: 14, color: '#FFFFFF'},
  tip: {fontFamily: Font.regular, fontSize: 13, lineHeight: 19, color: 'rgba(255,255,255,0.72)'},
  done: {height: 52, alignItems: 'center', justifyContent: 'center', marginTop: 12, borderRadius: 999},
  doneText: {fontFamily: Font.black, fontSize: 15},
});
