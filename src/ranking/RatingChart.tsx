import {useState} from 'react';
import {ActivityIndicator, StyleSheet, Text, View} from 'react-native';
import Svg from 'react-native-svg';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {grouped} from '@/kit/grouped';
import type {RatingCurve} from '@/matches/ratingCurve';
import {usePlayerRatingHistory} from '@/matches/ratingHistory';
import {PointsLine} from './PointsLine';

const HEIGHT = 150;
const day = new Intl.DateTimeFormat('tr-TR', {day: 'numeric', month: 'short'});

/** How a member's points came about, under their row of the ranking. */
export function RatingChart({userId, currentPoints}: {userId: string; currentPoints: number}) {
  const history = usePlayerRatingHistory(userId);
  if (!history) {
    return (
      <View style={[styles.panel, styles.waiting]}>
        <ActivityIndicator color={color.accent} />
      </View>
    );
  }
  if (!history.matches) {
    return (
      <View style={styles.panel}>
        <Text style={styles.title}>PUAN GEÇMİŞİ</Text>
        <Text style={styles.text}>Henüz onaylanmış maçı yok. İlk maçından sonra puan grafiği burada görünür.</Text>
        <Text style={styles.text}>Şu anki puan: {grouped(currentPoints)}</Text>
      </View>
    );
  }
  return <Curve {...history} />;
}

function Curve({points: history, matches}: RatingCurve) {
  const [width, setWidth] = useState(300);
  const values = history.map(({points}) => points);
  const [first = 0, last = 0] = [values[0], values.at(-1)];
  const {lo, hi, min, max} = rangeOf(values);
  const x = (place: number) => (place / (values.length - 1)) * (width - 12) + 6;
  const y = (value: number) => 12 + ((hi - value) / (hi - lo)) * 110;
  const change = last - first;
  const dates = [history[0], history.at(-1)].map(point => day.format(new Date(point?.at ?? 0)));
  return (
    <View style={styles.panel}>
      <View style={styles.head}>
        <Text style={styles.title}>PUAN GEÇMİŞİ</Text>
        <Text style={styles.change}>{change >= 0 ? `▲ +${change}` : `▼ ${change}`} puan</Text>
      </View>
      <Text style={styles.text}>
        Son {matches} maç · en yüksek {grouped(max)}
      </Text>
      <View style={styles.plot} onLayout={({nativeEvent}) => setWidth(nativeEvent.layout.width)}>
        {[...new Set([max, Math.round((lo + hi) / 2), min])].map(value => (
          <View key={value} style={[styles.grid, {top: y(value)}]}>
            <Text style={styles.value}>{grouped(value)}</Text>
          </View>
        ))}
        <Svg width={width} height={HEIGHT}>
          <PointsLine points={values.map((value, place) => ({x: x(place), y: y(value)}))} fall="#D9465F" />
        </Svg>
        <Text style={[styles.date, styles.from]}>{dates[0]}</Text>
        <Text style={[styles.date, styles.to]}>{dates[1]}</Text>
      </View>
    </View>
  );
}

/** What the chart spans: a little more than the values do. */
function rangeOf(values: number[]) {
  const [min, max] = [Math.min(...values), Math.max(...values)];
  const pad = Math.max(10, Math.round((max - min) * 0.15));
  return {min, max, lo: min - pad, hi: max + pad};
}

const styles = StyleSheet.create({
  panel: {gap: 6, marginBottom: 10, padding: 14, borderRadius: 18, backgroundColor: 'rgba(255,255,255,0.05)'},
  waiting: {minHeight: 60, justifyContent: 'center'},
  head: {flexDirection: 'row', justifyContent: 'space-between', gap: 12},
  title: {fontFamily: Font.extrabold, fontSize: 12, letterSpacing: 1, color: color.text},
  change: {fontFamily: Font.bold, fontSize: 13, color: color.accent},
  text: {fontFamily: Font.regular, fontSize: 13, lineHeight: 19, color: color.faint},
  plot: {height: HEIGHT, marginLeft: 38, marginRight: 4},
  grid: {position: 'absolute', left: 0, right: 0, height: 1, backgroundColor: 'rgba(255,255,255,0.1)'},
  value: {
    position: 'absolute',
    right: '100%',
    top: -8,
    width: 34,
    marginRight: 6,
    textAlign: 'right',
    fontFamily: Font.medium,
    fontSize: 11,
    color: color.faint,
  },
  date: {position: 'absolute', top: 134, fontFamily: Font.medium, fontSize: 11, color: color.faint},
  from: {left: 0},
  to: {right: 0},
});
