import {memo} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {GestureDetector} from 'react-native-gesture-handler';
import Animated, {FadeInDown, LinearTransition} from 'react-native-reanimated';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {grouped} from '@/kit/grouped';
import {MemberPhoto} from '@/kit/MemberPhoto';
import {Pressable} from '@/kit/Pressable';
import type {EloProjection} from '@/matches/projectElo';
import {Delta} from './Delta';
import type {LineupJoiner} from './lineup';
import {type DragReports, dragGesture, endsDrag, type LineupDrag} from './lineupDrag';
import {RankTag} from './RankTag';

interface Props {
  joiner: LineupJoiner;
  /** The place on the bench, from 0. */
  index: number;
  /** What the match would bring them on team 1 and on team 2. */
  ifA: EloProjection | null;
  ifB: EloProjection | null;
  /** Waits for a tap on a place. */
  selected: boolean;
  /** The piece is in the air. */
  faded: boolean;
  onTap: (id: string) => void;
  drag: LineupDrag;
  reports: DragReports;
}

/** A joiner on the bench: to drag onto the court, or to tap before a place. */
export const BenchCard = memo(function BenchCard(props: Props) {
  const {joiner, index, ifA, ifB, selected, faded, onTap, drag, reports} = props;
  const {id, name, avatar, points, want, rank} = joiner;
  const wish = want === 'B' ? styles.white : styles.lime;
  const wishText = want ? `${want === 'A' ? 'T1' : 'T2'} istiyor` : 'Fark etmez';
  return (
    <Animated.View
      entering={FadeInDown.springify().delay(60 * index)}
      layout={LinearTransition.springify()}
      style={faded && styles.faded}
    >
      <GestureDetector gesture={dragGesture(drag, id, null, reports)} touchAction="pan-x">
        <Pressable
          feedback={false}
          accessibilityRole="button"
          accessibilityLabel={`${name}, ${wishText}, ${points} puan`}
          accessibilityState={{selected}}
          style={[styles.card, selected && styles.selected]}
          onPress={() => !endsDrag(drag, id) && onTap(id)}
        >
          <View style={[styles.ring, want === 'B' && styles.whiteRing]}>
            <MemberPhoto dark name={name} url={avatar} size={50} />
            <RankTag small rank={rank} />
          </View>
          <Text numberOfLines={1} style={styles.name}>
            {name.split(' ')[0]}
          </Text>
          <Text style={styles.points}>{grouped(points)}</Text>
          <Text style={[styles.wish, wish]}>{wishText}</Text>
          {ifA && <Stake team="T1" look={styles.lime} projection={ifA} />}
          {ifB && <Stake team="T2" look={styles.white} projection={ifB} />}
        </Pressable>
      </GestureDetector>
    </Animated.View>
  );
});

const Stake = ({team, look, projection}: {team: string; look: object; projection: EloProjection}) => (
  <Text style={[styles.stake, look]}>
    {team} <Delta projection={projection} />
  </Text>
);

const styles = StyleSheet.create({
  faded: {opacity: 0.3},
  card: {
    width: 92,
    alignItems: 'center',
    paddingTop: 10,
    paddingBottom: 8,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.14)',
    backgroundColor: 'rgba(12,16,20,0.55)',
  },
  selected: {borderColor: color.accent, backgroundColor: 'rgba(221,244,0,0.14)'},
  ring: {borderWidth: 2, borderRadius: 27, borderColor: color.accent},
  whiteRing: {borderColor: '#FFFFFF'},
  name: {maxWidth: 82, fontFamily: Font.bold, fontSize: 13, lineHeight: 17, color: color.text, marginTop: 4},
  points: {fontFamily: Font.medium, fontSize: 11.5, lineHeight: 15, color: color.soft},
  wish: {fontFamily: Font.bold, fontSize: 11, lineHeight: 15},
  lime: {color: color.accent},
  white: {color: '#FFFFFF'},
  stake: {fontFamily: Font.extrabold, fontSize: 10.5, lineHeight: 15},
});
