import {Image} from 'expo-image';
import {router} from 'expo-router';
import {useEffect, useRef, useState} from 'react';
import {FlatList, StyleSheet, Text, useWindowDimensions, View} from 'react-native';
import {color} from '@/kit/color';
import {dotRoom, Font} from '@/kit/Font';
import {Pressable} from '@/kit/Pressable';
import {CourtOutline} from './CourtOutline';
import {type NewsEntry, openNewsAction, titleParts, useNews} from './news';

/** Width over height of the cards and of the photos on them. */
export const NEWS_ASPECT = 2.4;

const GAP = 10;
const SIDE = 16;
const STAYS_MS = 5500;

/** The news as wide cards that move on by themselves until the member takes them in hand. */
export function NewsCarousel() {
  const news = useNews();
  const width = Math.min(useWindowDimensions().width, 480) - 2 * SIDE;
  const list = useRef<FlatList>(null);
  const [at, setAt] = useState(0);
  const [taken, setTaken] = useState(false);
  const step = width + GAP;
  /** How far the track is from the card that it is to show. By itself it only comes nearer. */
  const away = useRef(Number.POSITIVE_INFINITY);

  useEffect(() => {
    away.current = Number.POSITIVE_INFINITY;
    if (taken || news.length < 2) return;
    const timer = setTimeout(() => {
      const next = (at + 1) % news.length;
      list.current?.scrollToOffset({offset: next * step, animated: true});
      setAt(next);
    }, STAYS_MS);
    return () => clearTimeout(timer);
  }, [at, taken, news.length, step]);

  return (
    <FlatList
      ref={list}
      horizontal
      data={news}
      keyExtractor={({id}) => id}
      renderItem={({item, index}) => <NewsCard entry={item} width={width} place={index} count={news.length} />}
      showsHorizontalScrollIndicator={false}
      snapToInterval={step}
      disableIntervalMomentum
      decelerationRate="fast"
      style={styles.list}
      contentContainerStyle={styles.track}
      scrollEventThrottle={16}
      onScroll={({nativeEvent}) => {
        const distance = Math.abs(nativeEvent.contentOffset.x - at * step);
        if (distance > away.current + 2) setTaken(true);
        away.current = distance;
      }}
    />
  );
}

interface NewsCardProps {
  entry: NewsEntry;
  width: number;
  place: number;
  count: number;
}

function NewsCard({entry, width, place, count}: NewsCardProps) {
  const {id, category, title, imageUrl, actionRoute} = entry;
  const words = category.trim().split(/\s+/);
  const last = words.pop();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${category}: ${title}`}
      style={[styles.card, {width, height: Math.max(140, Math.round(width / NEWS_ASPECT))}]}
      onPress={() => (actionRoute ? openNewsAction(actionRoute) : router.push({pathname: '/news', params: {id}}))}
    >
      {imageUrl ? (
        <>
          <Image source={imageUrl} contentFit="cover" style={StyleSheet.absoluteFill} />
          <View style={styles.veil} />
        </>
      ) : (
        <CourtOutline />
      )}
      <Text numberOfLines={1} style={styles.category}>
        {words.length > 0 && `${words.join(' ')} `}
        <Text style={styles.accent}>{last}</Text>
      </Text>
      <Title title={title} />
      {count > 1 && (
        <View style={styles.dots}>
          {Array.from({length: count}, (_, dot) => dot).map(dot => (
            <View key={dot} style={[styles.dot, dot === place && styles.wide]} />
          ))}
        </View>
      )}
    </Pressable>
  );
}

/** Two lines where both are short; one block that shrinks with its length otherwise. */
function Title({title}: {title: string}) {
  const [first, second] = titleParts(title);
  if (first && second && Math.max(first.length, second.length) <= 22) {
    return [first, second].map((line, place) => (
      <Text
        key={line}
        numberOfLines={1}
        adjustsFontSizeToFit
        minimumFontScale={0.7}
        style={[styles.line, place === 1 && styles.accent]}
      >
        {line}
      </Text>
    ));
  }
  const [fontSize, lineHeight] = title.length <= 48 ? [17, 22] : title.length <= 70 ? [15, 19] : [13.5, 17];
  return (
    <Text numberOfLines={4} adjustsFontSizeToFit minimumFontScale={0.75} style={[styles.line, {fontSize, lineHeight}]}>
      {first} <Text style={styles.accent}>{second}</Text>
    </Text>
  );
}

const styles = StyleSheet.create({
  list: {...({scrollSnapType: 'x mandatory'} as object)}, // a browser's way to snap
  track: {gap: GAP, paddingHorizontal: SIDE},
  card: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: 3,
    overflow: 'hidden',
    paddingHorizontal: 18,
    paddingBottom: 14,
    borderRadius: 22,
    backgroundColor: '#191C21',
    ...({scrollSnapAlign: 'center'} as object),
  },
  veil: {...StyleSheet.absoluteFill, backgroundColor: 'rgba(12,16,20,0.62)'},
  category: {marginBottom: 3, fontFamily: Font.extrabold, fontSize: 11, letterSpacing: 1.4, color: color.text},
  accent: {color: color.accent},
  line: {
    ...dotRoom,
    fontFamily: Font.displayBlack,
    fontSize: 20,
    lineHeight: 25,
    color: color.text,
    textAlign: 'center',
  },
  dots: {position: 'absolute', bottom: 9, flexDirection: 'row', gap: 5},
  dot: {width: 5, height: 5, borderRadius: 3, backgroundColor: 'rgba(255,255,255,0.4)'},
  wide: {width: 16, backgroundColor: '#FFFFFF'},
});
