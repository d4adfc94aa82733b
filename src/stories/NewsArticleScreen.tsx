import {Image} from 'expo-image';
import {useLocalSearchParams} from 'expo-router';
import {ScrollView, StyleSheet, Text, View} from 'react-native';
import {SafeAreaView} from 'react-native-safe-area-context';
import {BackButton} from '@/kit/BackButton';
import {color} from '@/kit/color';
import {dotRoom, Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {Wordmark} from '@/kit/Wordmark';
import {CourtOutline} from './CourtOutline';
import {NEWS_ASPECT} from './NewsCarousel';
import {DEFAULT_NEWS, openNewsAction, useNews} from './news';

export function NewsArticleScreen() {
  const {id} = useLocalSearchParams<{id?: string}>();
  const news = useNews();
  const entry = [...news, ...DEFAULT_NEWS].find(item => item.id === id) ?? news[0];
  if (!entry) return null;
  return (
    <SafeAreaView style={styles.page}>
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.column}>
        <BackButton disc label="Geri dön" />
        <View
          style={[
            styles.cover,
            {backgroundColor: entry.color},
            entry.imageUrl ? {aspectRatio: NEWS_ASPECT} : styles.plain,
          ]}
        >
          {entry.imageUrl ? (
            <Image source={entry.imageUrl} contentFit="cover" style={StyleSheet.absoluteFill} />
          ) : (
            <>
              <CourtOutline />
              <View style={styles.ball}>
                <View style={styles.seam} />
              </View>
              <View aria-hidden style={styles.brand}>
                <Wordmark size={64} fill="rgba(255,255,255,0.1)" />
              </View>
            </>
          )}
        </View>
        <Text style={styles.category}>{entry.category}</Text>
        <Text role="heading" style={styles.title}>
          {entry.title}
        </Text>
        <View style={styles.rule} />
        {entry.body
          .split(/[\r\n]+/)
          .filter(paragraph => paragraph.trim())
          .map(paragraph => (
            <Text key={paragraph} style={styles.text}>
              {paragraph}
            </Text>
          ))}
        {entry.actionRoute && (
          <Pressable accessibilityRole="button" style={styles.action} onPress={() => openNewsAction(entry.actionRoute)}>
            <Text style={styles.actionText}>
              {entry.actionLabel || 'Git'}
              {'  '}
              <Ic name="arrow-forward" size={17} />
            </Text>
          </Pressable>
        )}
      </ScrollView>
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: color.page},
  column: {gap: 14, padding: 16, paddingBottom: 56},
  white: {color: color.text},
  cover: {width: '100%', overflow: 'hidden', borderRadius: 24},
  plain: {height: 220},
  ball: {
    position: 'absolute',
    top: 24,
    right: 28,
    width: 64,
    height: 64,
    overflow: 'hidden',
    borderRadius: 32,
    backgroundColor: color.accent,
  },
  seam: {
    position: 'absolute',
    top: -14,
    left: 30,
    width: 92,
    height: 92,
    borderRadius: 46,
    borderWidth: 3,
    borderColor: 'rgba(255,255,255,0.85)',
  },
  brand: {position: 'absolute', left: 14, bottom: 22},
  category: {marginTop: 4, fontFamily: Font.extrabold, fontSize: 12, letterSpacing: 1.6, color: color.faint},
  title: {...dotRoom, fontFamily: Font.displayBlack, fontSize: 31, lineHeight: 36, color: color.text},
  rule: {width: 56, height: 3, borderRadius: 2, backgroundColor: color.accent},
  text: {fontFamily: Font.regular, fontSize: 17, lineHeight: 26, color: color.soft},
  action: {
    height: 54,
    alignItems: 'center',
    justifyContent: 'center',
    marginTop: 8,
    borderRadius: 27,
    backgroundColor: color.accent,
  },
  actionText: {fontFamily: Font.bold, fontSize: 16, color: color.onAccent},
});
