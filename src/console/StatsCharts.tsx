import {StyleSheet, Text, View} from 'react-native';
import {A} from '@/admin/A';
import {adminStyles} from '@/admin/adminStyles';
import {Font} from '@/kit/Font';
import {grouped} from '@/kit/grouped';
import {Ic, type IconName} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {type DailyMatches, type DistrictCount, shareOf} from './statsReport';

// What the operators' report is drawn with. Each part takes plain values.

export const LIME = '#DDF400';
export const TEAL = '#0BD5A6';

interface TileProps {
  icon: IconName;
  label: string;
  value: string;
  /** "#RRGGBB" */
  tone: string;
}

export const Tile = ({icon, label, value, tone}: TileProps) => (
  <View style={styles.tile}>
    <View style={[styles.badge, {backgroundColor: `${tone}22`}]}>
      <Text style={{color: tone}}>
        <Ic name={icon} size={16} />
      </Text>
    </View>
    <Text style={[styles.figure, {fontSize: 30, lineHeight: 34, color: tone}]}>{value}</Text>
    <Text style={adminStyles.muted}>{label}</Text>
  </View>
);

interface AlertProps {
  icon: IconName;
  label: string;
  value: number;
  onPress: () => void;
}

/** Something that waits for an operator; red while there is any. */
export function Alert({icon, label, value, onPress}: AlertProps) {
  const hot = value > 0;
  return (
    <Pressable accessibilityRole="button" onPress={onPress} style={[styles.alert, hot && styles.hot]}>
      <Text style={{color: hot ? A.danger : A.muted}}>
        <Ic name={icon} size={16} />
      </Text>
      <Text style={[styles.figure, {fontSize: 20, lineHeight: 24, color: hot ? A.danger : A.text}]}>{value}</Text>
      <Text numberOfLines={2} style={adminStyles.muted}>
        {label}
      </Text>
    </Pressable>
  );
}

export const Metric = ({label, value, sub}: {label: string; value: string; sub: string}) => (
  <View style={styles.metric}>
    <Text style={adminStyles.caption}>{label}</Text>
    <Text style={[styles.figure, {fontSize: 28, lineHeight: 32, color: A.text}]}>{value}</Text>
    <Text style={adminStyles.muted}>{sub}</Text>
  </View>
);

interface RowProps {
  label: string;
  value: string;
  /** In small type before the value. */
  hint?: string;
  last?: boolean;
}

export const Row = ({label, value, hint, last = false}: RowProps) => (
  <View style={[styles.row, !last && styles.divided]}>
    <Text style={[adminStyles.text, adminStyles.fill]}>{label}</Text>
    {hint && <Text style={adminStyles.muted}>{hint}</Text>}
    <Text style={styles.rowValue}>{value}</Text>
  </View>
);

/** A day without any still shows where it stands. */
const Bar = ({value, highest, tone}: {value: number; highest: number; tone: string}) => (
  <View
    style={[
      styles.bar,
      value
        ? {height: `${Math.max(6, (value / highest) * 100)}%`, backgroundColor: tone}
        : {height: '2%', backgroundColor: A.line},
    ]}
  />
);

const Axis = ({first = '', last = '', highest}: {first?: string; last?: string; highest: number}) => (
  <View style={styles.axis}>
    <Text style={adminStyles.muted}>{first}</Text>
    <Text style={adminStyles.muted}>{`en yüksek ${highest}`}</Text>
    <Text style={adminStyles.muted}>{last}</Text>
  </View>
);

export function Bars({days, tone}: {days: {d: string; n: number}[]; tone: string}) {
  const highest = Math.max(1, ...days.map(({n}) => n));
  return (
    <View>
      <View style={styles.band}>
        {days.map(({d, n}) => (
          <Bar key={d} value={n} highest={highest} tone={tone} />
        ))}
      </View>
      <Axis first={days[0]?.d} last={days.at(-1)?.d} highest={highest} />
    </View>
  );
}

/** Three bars for each day, on one scale. */
export function Grouped({days}: {days: DailyMatches[]}) {
  const highest = Math.max(1, ...days.flatMap(({posts, confirmed, played}) => [posts, confirmed, played]));
  return (
    <View>
      <View style={styles.band}>
        {days.map(({d, posts, confirmed, played}) => (
          <View key={d} style={styles.group}>
            <Bar value={posts} highest={highest} tone={A.accent2} />
            <Bar value={confirmed} highest={highest} tone={TEAL} />
            <Bar value={played} highest={highest} tone={LIME} />
          </View>
        ))}
      </View>
      <Axis first={days[0]?.d} last={days.at(-1)?.d} highest={highest} />
    </View>
  );
}

export const Legend = ({tone, label}: {tone: string; label: string}) => (
  <View style={styles.legend}>
    <View style={[styles.dot, {backgroundColor: tone}]} />
    <Text style={adminStyles.muted}>{label}</Text>
  </View>
);

/** One bar, divided as the values are. */
export function Split({parts}: {parts: {label: string; value: number; tone: string}[]}) {
  const total = parts.reduce((sum, {value}) => sum + value, 0);
  return (
    <View style={styles.split}>
      <View style={styles.whole}>
        {total === 0 && <View style={[styles.part, {flex: 1, backgroundColor: A.line}]} />}
        {parts
          .filter(({value}) => value > 0)
          .map(({label, value, tone}) => (
            <View key={label} style={[styles.part, {flex: value, backgroundColor: tone}]} />
          ))}
      </View>
      <View style={adminStyles.wrapRow}>
        {parts.map(({label, value, tone}) => (
          <Legend key={label} tone={tone} label={`${label} ${value} · ${shareOf(value, total) ?? '%0'}`} />
        ))}
      </View>
    </View>
  );
}

export function RankBars({rows, tone, unit}: {rows: DistrictCount[]; tone: string; unit: string}) {
  const highest = Math.max(1, ...rows.map(({n}) => n));
  if (!rows.length) return <Text style={adminStyles.muted}>Henüz veri yok</Text>;
  return rows.map(({city, district, n}, index) => (
    <View key={`${city} ${district}`} style={styles.rank}>
      <View style={adminStyles.row}>
        <Text style={[adminStyles.muted, styles.place]}>{index + 1}</Text>
        <Text numberOfLines={1} style={[adminStyles.text, adminStyles.fill]}>
          {district}
          <Text style={adminStyles.muted}>{` · ${city}`}</Text>
        </Text>
        <Text style={adminStyles.muted}>{`${grouped(n)} ${unit}`}</Text>
      </View>
      <View style={styles.track}>
        <View style={[styles.fill, {width: `${(n / highest) * 100}%`, backgroundColor: tone}]} />
      </View>
    </View>
  ));
}

/** The last column holds figures; one that is headed "#" is narrow. */
export function Table({head, rows, empty}: {head: string[]; rows: string[][]; empty: string}) {
  if (!rows.length) return <Text style={adminStyles.muted}>{empty}</Text>;
  const flexOf = (column: number) => (column === head.length - 1 ? 0.7 : head[column] === '#' ? 0.4 : 1.4);
  const cells = (texts: string[], style: object) =>
    texts.map((text, column) => (
      <Text
        key={head[column]}
        numberOfLines={1}
        style={[style, {flex: flexOf(column)}, column === head.length - 1 && styles.lastCell]}
      >
        {text}
      </Text>
    ));
  return (
    <View style={styles.table}>
      <View style={[styles.tableRow, styles.tableHead]}>{cells(head, adminStyles.caption)}</View>
      {rows.map((row, index) => (
        <View key={row.join(' ')} style={[styles.tableRow, index % 2 === 1 && styles.striped]}>
          {cells(row, adminStyles.text)}
        </View>
      ))}
    </View>
  );
}

const card = {borderRadius: 16, borderWidth: 1, borderColor: A.line, backgroundColor: A.card} as const;
const styles = StyleSheet.create({
  tile: {...card, flexGrow: 1, flexBasis: '45%', gap: 4, padding: 12},
  badge: {width: 30, height: 30, alignItems: 'center', justifyContent: 'center', borderRadius: 15},
  figure: {fontFamily: Font.displayBlack},
  alert: {...card, flex: 1, gap: 2, padding: 10},
  hot: {borderColor: 'rgba(255,107,107,0.5)', backgroundColor: 'rgba(255,107,107,0.08)'},
  metric: {flex: 1, gap: 2, padding: 12, borderRadius: 12, backgroundColor: A.card2},
  row: {minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 8},
  divided: {borderBottomWidth: 1, borderBottomColor: A.line},
  rowValue: {minWidth: 40, textAlign: 'right', fontFamily: Font.displayBlack, fontSize: 16, color: A.text},
  band: {
    height: 110,
    flexDirection: 'row',
    alignItems: 'flex-end',
    gap: 2,
    borderBottomWidth: 1,
    borderBottomColor: A.line,
  },
  bar: {flex: 1, borderTopLeftRadius: 2, borderTopRightRadius: 2},
  group: {flex: 1, height: '100%', flexDirection: 'row', alignItems: 'flex-end', gap: 1},
  axis: {flexDirection: 'row', justifyContent: 'space-between', marginTop: 4},
  legend: {flexDirection: 'row', alignItems: 'center', gap: 6},
  dot: {width: 9, height: 9, borderRadius: 5},
  split: {gap: 8},
  whole: {height: 14, flexDirection: 'row', gap: 2, overflow: 'hidden', borderRadius: 7},
  part: {height: '100%'},
  rank: {gap: 5},
  place: {width: 18},
  track: {height: 6, overflow: 'hidden', borderRadius: 3, backgroundColor: A.card2},
  fill: {height: '100%', borderRadius: 3},
  table: {overflow: 'hidden', borderRadius: 12, borderWidth: 1, borderColor: A.line},
  tableRow: {flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 10, paddingVertical: 7},
  tableHead: {backgroundColor: A.card2},
  striped: {backgroundColor: 'rgba(255,255,255,0.03)'},
  lastCell: {textAlign: 'right', fontFamily: Font.bold},
});
