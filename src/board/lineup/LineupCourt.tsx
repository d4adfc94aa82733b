import type {ReactNode} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import Animated, {type AnimatedRef} from 'react-native-reanimated';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {MemberPhoto} from '@/kit/MemberPhoto';
import {Pressable} from '@/kit/Pressable';
import type {EloProjection} from '@/matches/projectElo';
import {CourtArt} from './CourtArt';
import {Delta} from './Delta';
import {type LineupSlot, teamOf} from './lineup';
import {type DragReports, endsDrag, type LineupDrag, PLACE} from './lineupDrag';
import {PlacedPlayer} from './PlacedPlayer';
import {RankTag} from './RankTag';
import {FixedPlace, SlotTarget} from './SlotTarget';
import type {LineupControls} from './useLineup';

/** The middle of each place, as a share of the court's width and height */
const SINGLES = {A0: [0.5, 0.74], B1: [0.5, 0.24]} as const;
const DOUBLES = {A0: [0.3, 0.74], A1: [0.7, 0.74], B1: [0.3, 0.24], B2: [0.7, 0.24]} as const;
const MIDDLES: Record<'singles' | 'doubles', Partial<Record<LineupSlot, readonly [number, number]>>> = {
  singles: SINGLES,
  doubles: DOUBLES,
};

/** The upper left corner of a place. */
export function cornerOf(slot: LineupSlot, doubles: boolean, width: number) {
  const [x, y] = MIDDLES[doubles ? 'doubles' : 'singles'][slot] ?? [0, 0];
  return {x: x * width - PLACE / 2, y: y * courtHeight(width) - PLACE / 2};
}

export const courtHeight = (width: number) => width * 1.08;

interface Props {
  courtRef: AnimatedRef<View>;
  width: number;
  lineup: LineupControls;
  drag: LineupDrag;
  reports: DragReports;
}

/** The court with everybody who has a place on it. */
export function LineupCourt({courtRef, width, lineup, drag, reports}: Props) {
  const {doubles, slots} = lineup;
  return (
    <Animated.View ref={courtRef} collapsable={false} style={[styles.court, {width, height: courtHeight(width)}]}>
      <CourtArt width={width} height={courtHeight(width)} />
      <Text style={[styles.team, styles.upper]}>TAKIM 2 · RAKİP</Text>
      <Text style={[styles.team, styles.lower]}>TAKIM 1 · SENİN TAKIMIN</Text>
      {lineup.ownerPlays && <OwnersPlace lineup={lineup} corner={cornerOf('A0', doubles, width)} />}
      {slots.map(slot => (
        <Place
          key={slot}
          slot={slot}
          corner={cornerOf(slot, doubles, width)}
          lineup={lineup}
          drag={drag}
          reports={reports}
        />
      ))}
    </Animated.View>
  );
}

interface PlaceProps {
  slot: LineupSlot;
  corner: {x: number; y: number};
  lineup: LineupControls;
  drag: LineupDrag;
  reports: DragReports;
}

function Place({slot, corner, lineup, drag, reports}: PlaceProps) {
  const {rolling, selected, dragged} = lineup;
  const team = teamOf(slot);
  const joiner = lineup.playerAt(slot);
  const face = rolling?.slot === slot ? lineup.joinerOf(rolling.face) : undefined;
  const inviting = selected !== null || dragged !== null;
  const hint = face ? 'Seçiliyor…' : inviting ? 'Buraya bırak' : 'Boş';
  return (
    <View style={[styles.place, {left: corner.x, top: corner.y}]}>
      <Pressable
        feedback={false}
        accessibilityRole="button"
        accessibilityLabel={
          joiner ? `${joiner.name}, kaldırmak için dokun` : `${team === 'A' ? 'Takım 1' : 'Takım 2'} boş yer`
        }
        onPress={() => !endsDrag(drag, slot) && lineup.tapSlot(slot)}
      >
        <SlotTarget slot={slot} drag={drag} empty={!joiner} inviting={inviting}>
          {joiner ? (
            <PlacedPlayer
              key={joiner.id}
              joiner={joiner}
              slot={slot}
              faded={dragged === joiner.id}
              drag={drag}
              reports={reports}
            />
          ) : face ? (
            <View style={styles.rolling}>
              <MemberPhoto dark name={face.name} url={face.avatar} size={PLACE - 8} />
            </View>
          ) : (
            <Text style={styles.plus}>
              <Ic name="add" size={28} />
            </Text>
          )}
        </SlotTarget>
      </Pressable>
      <Under name={joiner ? joiner.name.split(' ')[0] : hint} stakes={joiner && lineup.stakes(joiner, team)}>
        {joiner?.want && joiner.want !== team && (
          <Text style={styles.wish}>T{joiner.want === 'A' ? 1 : 2} istemişti</Text>
        )}
      </Under>
    </View>
  );
}

function OwnersPlace({lineup, corner}: {lineup: LineupControls; corner: {x: number; y: number}}) {
  const {owner, listing, isOwner, locked} = lineup;
  return (
    <View style={[styles.place, {left: corner.x, top: corner.y}]}>
      <FixedPlace>
        <View style={styles.owner}>
          <MemberPhoto
            dark
            name={listing?.owner?.full_name || 'Sen'}
            url={listing?.owner?.avatar_url ?? null}
            size={PLACE - 6}
          />
        </View>
        <RankTag rank={owner.rank} />
        {isOwner && !locked && (
          <Pressable
            accessibilityRole="button"
            accessibilityLabel="Kendini kadrodan çıkar"
            hitSlop={8}
            style={styles.stepOut}
            onPress={lineup.askToStepOut}
          >
            <Text style={styles.cross}>
              <Ic name="close" size={11} />
            </Text>
          </Pressable>
        )}
      </FixedPlace>
      <Under name={owner.name} stakes={lineup.stakes(owner, 'A')} />
    </View>
  );
}

interface UnderProps {
  name: string | undefined;
  stakes?: EloProjection | null;
  children?: ReactNode;
}

/** What stands under a place. */
const Under = ({name, stakes, children}: UnderProps) => (
  <View style={styles.under}>
    <Text numberOfLines={1} style={styles.name}>
      {name}
    </Text>
    {stakes && (
      <View style={styles.stakes}>
        <Delta projection={stakes} />
      </View>
    )}
    {children}
  </View>
);

const styles = StyleSheet.create({
  court: {alignSelf: 'center', borderRadius: 18, boxShadow: '0px 12px 30px rgba(0,0,0,0.45)'},
  team: {
    position: 'absolute',
    alignSelf: 'center',
    paddingHorizontal: 9,
    paddingVertical: 3,
    borderRadius: 9,
    overflow: 'hidden',
    fontFamily: Font.black,
    fontSize: 10,
    letterSpacing: 1,
    color: color.text,
    backgroundColor: color.page,
    pointerEvents: 'none',
  },
  upper: {top: -7},
  lower: {bottom: -7, color: color.accent},
  place: {position: 'absolute', width: PLACE, alignItems: 'center'},
  plus: {color: 'rgba(255,255,255,0.8)'},
  rolling: {borderWidth: 3, borderRadius: PLACE / 2, borderColor: '#9FA2A6'},
  owner: {borderWidth: 3, borderRadius: PLACE / 2, borderColor: color.accent},
  stepOut: {
    position: 'absolute',
    top: 0,
    right: 0,
    width: 18,
    height: 18,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 9,
    backgroundColor: '#FF5A6E',
  },
  cross: {lineHeight: 14, color: '#FFFFFF'},
  under: {alignItems: 'center', width: 96, marginTop: 2, pointerEvents: 'none'},
  name: {
    fontFamily: Font.bold,
    fontSize: 12,
    lineHeight: 16,
    color: color.text,
    textAlign: 'center',
    textShadowColor: 'rgba(0,0,0,0.9)',
    textShadowRadius: 4,
  },
  stakes: {paddingHorizontal: 7, borderRadius: 8, backgroundColor: 'rgba(12,16,20,0.94)'},
  wish: {
    marginTop: 1,
    paddingHorizontal: 6,
    borderRadius: 7,
    overflow: 'hidden',
    fontFamily: Font.bold,
    fontSize: 10,
    lineHeight: 14,
    color: '#FFD54A',
    backgroundColor: 'rgba(12,16,20,0.94)',
  },
});
