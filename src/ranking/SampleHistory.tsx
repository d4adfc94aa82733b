import {useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import Svg, {Circle, G, Line, Text as SvgText} from 'react-native-svg';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {grouped} from '@/kit/grouped';

const HEIGHT = 178;
const COLUMNS = [0.14, 0.31, 0.48, 0.65, 0.82, 0.97];
const SERIES = [
  {label: 'SEZON İÇİ EN YÜKSEK PUAN', tone: '#F5F5F5', below: [780, 1040, 210, 150, 70, 0]},
  {label: 'YIL SONU PUANI', tone: '#8B9199', below: [620, 870, 130, 85, 30, 0]},
];
const y = (value: number) => 16 + ((3000 - value) / 3000) * 126;

/** The years of a sample member, made up, as the note says. */
export function SampleHistory({points}: {points: number}) {
  const [width, setWidth] = useState(320);
  return (
    <View style={styles.panel}>
      <Text style={styles.title}>SIRALAMA GEÇMİŞİ</Text>
      <View style={styles.legend}>
        {SERIES.map(({label, tone}) => (
          <Text key={label} style={styles.label}>
            <Text style={{color: tone}}>● </Text>
            {label}
          </Text>
        ))}
      </View>
      <View style={styles.plot} onLayout={({nativeEvent}) => setWidth(nativeEvent.layout.width)}>
        <Svg width={width + 28} height={HEIGHT} style={styles.drawing}>
          <G x={28}>
            {[3000, 2000, 1000, 0].map(value => (
              <G key={value}>
                <Line x1={0} x2={width} y1={y(value)} y2={y(value)} stroke={color.line} strokeDasharray="4 4" />
                <SvgText x={-4} y={y(value) + 4} fontSize={9} fill={color.faint} textAnchor="end">
                  {grouped(value)}
                </SvgText>
              </G>
            ))}
            {COLUMNS.map((column, year) => (
              <G key={column}>
                <Line x1={column * width} x2={column * width} y1={16} y2={HEIGHT - 30} stroke={color.line} />
                <SvgText x={column * width} y={161} fontSize={10} fill={color.faint} textAnchor="middle">
                  {2021 + year}
                </SvgText>
              </G>
            ))}
            {SERIES.map(({label, tone, below}) => (
              <G key={label}>
                {below.slice(1).map((gap, place) => (
                  <Line
                    key={gap}
                    x1={(COLUMNS[place] as number) * width}
                    y1={y(points - (below[place] as number))}
                    x2={(COLUMNS[place + 1] as number) * width}
                    y2={y(points - gap)}
                    stroke={tone}
                    strokeWidth={2.5}
                  />
                ))}
                {below.map((gap, place) => (
                  <Circle
                    key={gap}
                    cx={(COLUMNS[place] as number) * width}
                    cy={y(points - gap)}
                    r={4.5}
                    fill={color.card}
                    stroke={tone}
                    strokeWidth={2}
                  />
                ))}
              </G>
            ))}
          </G>
        </Svg>
      </View>
      <Text style={styles.note}>ÖRNEK GRAFİK · GERÇEK GEÇMİŞ VERİSİ DEĞİLDİR</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  panel: {gap: 8, marginBottom: 10, padding: 14, borderRadius: 18, backgroundColor: 'rgba(255,255,255,0.05)'},
  title: {fontFamily: Font.extrabold, fontSize: 12, letterSpacing: 1, color: color.text},
  legend: {flexDirection: 'row', flexWrap: 'wrap', columnGap: 14, rowGap: 4},
  label: {fontFamily: Font.medium, fontSize: 10, color: color.faint},
  plot: {height: HEIGHT, marginLeft: 28},
  drawing: {marginLeft: -28},
  note: {fontFamily: Font.medium, fontSize: 10, color: color.faint},
});
