import {StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {MemberPhoto} from '@/kit/MemberPhoto';

/** A person on the court. */
export interface CourtPlayer {
  id: string;
  name: string;
  avatar: string | null;
  me: boolean;
  points: number | null;
  /** Stands under the player in place of what is at stake. */
  badge?: {text: string; color: string; ink?: string};
}

interface Props {
  player: CourtPlayer;
  /** The listing's owner wears a lime ring. */
  owner?: boolean;
  note?: string | null;
}

export const firstName = ({me, name}: Pick<CourtPlayer, 'me' | 'name'>) => (me ? 'Sen' : name.trim().split(/\s+/)[0]);

/** A player who has a place. */
export function Seat({player, owner = false, note}: Props) {
  const {me, badge} = player;
  return (
    <View style={styles.seat}>
      <MemberPhoto
        name={player.name}
        url={player.avatar}
        size={34}
        style={[styles.ring, (owner || me) && styles.lime]}
      />
      <Text numberOfLines={1} style={[styles.name, me && styles.own]}>
        {firstName(player)}
      </Text>
      {badge ? (
        <Text
          numberOfLines={1}
          style={[styles.note, styles.badge, {backgroundColor: badge.color, color: badge.ink ?? '#0C1014'}]}
        >
          {badge.text}
        </Text>
      ) : (
        note && <Note text={note} own={me} />
      )}
    </View>
  );
}

/** What is at stake. */
export const Note = ({text, own = false}: {text: string; own?: boolean}) => (
  <Text numberOfLines={1} style={[styles.note, own && styles.own]}>
    {text}
  </Text>
);

export const SEAT_WIDTH = 58;

const styles = StyleSheet.create({
  seat: {width: SEAT_WIDTH, alignItems: 'center', gap: 3},
  ring: {outlineWidth: 2, outlineColor: color.text, outlineStyle: 'solid'},
  lime: {outlineColor: color.accent},
  name: {
    maxWidth: SEAT_WIDTH,
    marginTop: 2,
    paddingHorizontal: 2,
    backgroundColor: color.card, // over the court's lines
    fontFamily: Font.semibold,
    fontSize: 11,
    lineHeight: 14,
    color: color.text,
  },
  own: {color: color.accent},
  note: {
    paddingHorizontal: 5,
    borderRadius: 7,
    overflow: 'hidden',
    fontFamily: Font.bold,
    fontSize: 9,
    lineHeight: 14,
    fontVariant: ['tabular-nums'],
    color: color.text,
    backgroundColor: 'rgba(13,16,20,0.75)',
  },
  badge: {borderWidth: StyleSheet.hairlineWidth, borderColor: 'rgba(255,255,255,0.35)'},
});
