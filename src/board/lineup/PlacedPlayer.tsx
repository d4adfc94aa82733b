import {StyleSheet, Text, View} from 'react-native';
import {GestureDetector} from 'react-native-gesture-handler';
import Animated, {ZoomIn} from 'react-native-reanimated';
import {color} from '@/kit/color';
import {Ic} from '@/kit/Ic';
import {MemberPhoto} from '@/kit/MemberPhoto';
import {type LineupJoiner, type LineupSlot, teamOf} from './lineup';
import {type DragReports, dragGesture, type LineupDrag, PLACE} from './lineupDrag';
import {RankTag} from './RankTag';

interface Props {
  joiner: LineupJoiner;
  slot: LineupSlot;
  /** The piece is in the air. */
  faded: boolean;
  drag: LineupDrag;
  reports: DragReports;
}

/** A joiner on the court, who can be dragged to another place or off it. */
export function PlacedPlayer({joiner, slot, faded, drag, reports}: Props) {
  const team = teamOf(slot);
  const unwanted = joiner.want !== null && joiner.want !== team;
  return (
    <GestureDetector gesture={dragGesture(drag, joiner.id, slot, reports)}>
      <Animated.View entering={ZoomIn.springify().damping(12)} style={faded && styles.faded}>
        <View style={[styles.ring, team === 'B' && styles.white]}>
          <MemberPhoto dark name={joiner.name} url={joiner.avatar} size={PLACE - 6} />
        </View>
        <RankTag rank={joiner.rank} />
        <View style={[styles.mark, unwanted && styles.unwanted]}>
          <Text style={styles.icon}>
            <Ic name={unwanted ? 'close' : 'checkmark'} size={11} />
          </Text>
        </View>
      </Animated.View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  faded: {opacity: 0.3},
  ring: {borderWidth: 3, borderRadius: PLACE / 2, borderColor: color.accent},
  white: {borderColor: '#FFFFFF'},
  mark: {
    position: 'absolute',
    top: -1,
    right: -1,
    width: 18,
    height: 18,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 9,
    borderWidth: 1.5,
    borderColor: '#FFFFFF',
    backgroundColor: '#2E8BFF',
  },
  unwanted: {backgroundColor: '#FF5A6E'},
  icon: {lineHeight: 14, color: '#FFFFFF'},
});
