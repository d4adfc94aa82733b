import {useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import Svg, {Defs, Line, LinearGradient, Path, Stop} from 'react-native-svg';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {grouped} from '@/kit/grouped';
import type {MatchItem} from '@/matches/matchItems';
import {PointsLine} from '@/ranking/PointsLine';
import {Figures} from './Figures';
import {OUTCOMES, pointsTrend} from './matchRecord';
import {ProfileCard} from './ProfileCard';

const HEIGHT = 150;

/** The member's points through their matches. */
export function PointsTrendChart({matches, playerPoints}: {matches: MatchItem[]; playerPoints: number}) {
  const [width, setWidth] = useState(0);
  const {values, net, gains, losses, top} = pointsTrend(matches, playerPoints);
  const played = values.length - 1;
  const sign = net > 0 ? '▲ +' : net < 0 ? '▼ ' : '';
  return (
    <ProfileCard eyebrow="YÜKSELİŞ VE DÜŞÜŞ" title="Puan grafiği" badge={`${sign}${net} P`} fallen={net < 0}>
      <View
        accessible
        role="img"
        accessibilityLabel={`Puan grafiği: ${played} maç, toplam değişim ${net} puan`}
        style={styles.chart}
        onLayout={({nativeEvent}) => setWidth(nativeEvent.layout.width)}
      >
        {width > 0 && <Drawing values={values} width={width} />}
      </View>
      {played > 0 ? (
        <Figures
          figures={[
            {value: `+${gains}`, label: 'YÜKSELİŞ', tone: color.accent},
            {value: losses, label: 'DÜŞÜŞ', tone: OUTCOMES.lost.color},
            {value: grouped(top), label: 'EN YÜKSEK'},
          ]}
        />
      ) : (
        <Text style={styles.none}>
          Şu an {grouped(playerPoints)} puandasın. Maç sonucu ekledikçe yükseliş ve düşüşlerin burada çizilecek.
        </Text>
      )}
    </ProfileCard>
  );
}

function Drawing({values, width}: {values: number[]; width: number}) {
  let [lo, hi] = [Math.min(...values), Math.max(...values)];
  if (lo === hi) [lo, hi] = [lo - 10, hi + 10];
  const points = values.map((value, place) => ({
    x: values.length === 1 ? width / 2 : 14 + (place * (width - 28)) / (values.length - 1),
    y: 16 + ((hi - value) * 118) / (hi - lo),
  }));
  const [first, last] = [points[0], points.at(-1)];
  const outline = points.map(({x, y}) => `${x.toFixed(1)},${y.toFixed(1)}`).join(' L');
  return (
    <Svg width={width} height={HEIGHT}>
      <Defs>
        <LinearGradient id="trendFill" x1="0" y1="0" x2="0" y2="1">
          <Stop offset={0} stopColor={color.accent} stopOpacity={0.28} />
          <Stop offset={1} stopColor={color.accent} stopOpacity={0} />
        </LinearGradient>
      </Defs>
      {[16, 75, 134].map(y => (
        <Line key={y} x1={14} x2={width - 14} y1={y} y2={y} stroke="rgba(255,255,255,0.08)" strokeDasharray="3 4" />
      ))}
      {values.length === 1 ? (
        <Line x1={14} x2={width - 14} y1={75} y2={75} stroke={color.accent} strokeWidth={2} strokeDasharray="5 5" />
      ) : (
        <Path d={`M${outline} L${last?.x},${HEIGHT} L${first?.x},${HEIGHT} Z`} fill="url(#trendFill)" />
      )}
      <PointsLine points={points} fall={OUTCOMES.lost.color} />
    </Svg>
  );
}

const styles = StyleSheet.create({
  chart: {height: HEIGHT, marginBottom: 12},
  none: {fontFamily: Font.regular, fontSize: 14.5, lineHeight: 21, color: color.soft, textAlign: 'center'},
});
