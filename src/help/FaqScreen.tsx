import {router} from 'expo-router';
import {useState} from 'react';
import {ScrollView, StyleSheet, Text, View} from 'react-native';
import {SafeAreaView} from 'react-native-safe-area-context';
import {FAQ_ITEMS} from '@/data/faq';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {PageHeader} from '@/kit/PageHeader';
import {Pressable} from '@/kit/Pressable';
import {TopFade} from '@/kit/TopFade';

/** The questions that members ask most, one open at a time, and the way to the support form. */
export function FaqScreen() {
  const [open, setOpen] = useState(0);
  return (
    <SafeAreaView edges={['left', 'right', 'bottom']} style={styles.page}>
      <PageHeader title="Sıkça sorulan sorular" />
      <View style={styles.body}>
        <ScrollView contentContainerStyle={styles.content}>
          {FAQ_ITEMS.map(({q, a}, index) => {
            const expanded = index === open;
            return (
              <Pressable
                key={q}
                accessibilityRole="button"
                accessibilityState={{expanded}}
                style={[styles.card, expanded && styles.openCard]}
                onPress={() => setOpen(expanded ? -1 : index)}
              >
                <View style={styles.row}>
                  <Text style={styles.question}>{q}</Text>
                  <Text style={styles.muted}>
                    <Ic name={expanded ? 'remove' : 'add'} size={20} />
                  </Text>
                </View>
                {expanded && <Text style={styles.answer}>{a}</Text>}
              </Pressable>
            );
          })}
          <Pressable accessibilityRole="button" style={styles.support} onPress={() => router.push('/support')}>
            <Text style={styles.supportTitle}>Cevabını bulamadın mı?</Text>
            <Text style={styles.supportLink}>
              {'Bize yaz '}
              <Ic name="arrow-forward" size={14} />
            </Text>
          </Pressable>
        </ScrollView>
        <TopFade height={30} />
      </View>
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: color.page},
  body: {flex: 1},
  content: {gap: 10, paddingHorizontal: 16, paddingTop: 24, paddingBottom: 32},
  card: {
    padding: 16,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: color.line,
    backgroundColor: color.card,
  },
  openCard: {borderColor: color.accent},
  row: {flexDirection: 'row', alignItems: 'center', gap: 12},
  question: {flex: 1, fontFamily: Font.semibold, fontSize: 16, lineHeight: 21, color: '#F5F5F5'},
  muted: {color: '#A8A8A8'},
  answer: {fontFamily: Font.regular, fontSize: 15, lineHeight: 22, marginTop: 10, color: '#A8A8A8'},
  support: {alignItems: 'center', gap: 6, padding: 20, borderRadius: 16, backgroundColor: '#262A30'},
  supportTitle: {fontFamily: Font.semibold, fontSize: 16, color: color.text},
  supportLink: {fontFamily: Font.medium, fontSize: 14, color: color.accent},
});
