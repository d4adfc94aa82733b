import {Image} from 'expo-image';
import {StyleSheet, Text, View} from 'react-native';
import {ownPicture} from '@/backend/ownPicture';
import {color} from './color';
import {Font} from './Font';
import {initials} from './initials';
import {Pressable} from './Pressable';

export interface SectionVoter {
  /** The member's id: two voters may have one name. */
  id: string;
  name: string;
  avatarUri?: string | null;
  /** Whether the voter is in the roster. */
  picked?: boolean;
  /** Makes the chip a tick box that puts the voter into the roster or takes them out. */
  onTogglePick?: () => void;
  /** What the viewer would gain by a win with or against this voter. */
  projectedPoints?: number;
  /** The words before the number. */
  projectionLabel?: string;
  /** A finished line in place of the words and the number. */
  projectionText?: string;
}

/** A voter who wants to play. */
export function JoinChip({voter}: {voter: SectionVoter}) {
  const {name, picked = false, onTogglePick, projectedPoints, projectionLabel = 'GALİBİYETTE'} = voter;
  const projection =
    voter.projectionText || (projectedPoints !== undefined && `${projectionLabel} +${projectedPoints} PUAN`);
  return (
    <Pressable
      disabled={!onTogglePick}
      accessibilityRole={onTogglePick && 'checkbox'}
      accessibilityState={onTogglePick && {checked: picked}}
      hitSlop={4}
      style={[styles.chip, picked && styles.picked]}
      onPress={onTogglePick}
    >
      <Photo voter={voter} />
      <View style={styles.copy}>
        <Text numberOfLines={1} style={styles.name}>
          {name}
        </Text>
        {projection && <Text style={styles.projection}>{projection}</Text>}
      </View>
      {picked ? (
        <Text numberOfLines={1} style={[styles.tag, styles.inRoster]}>
          KADRODA
        </Text>
      ) : (
        onTogglePick && <Text style={[styles.tag, styles.choose]}>SEÇ</Text>
      )}
    </Pressable>
  );
}

/** A voter who can't play. */
export function PassChip({voter}: {voter: SectionVoter}) {
  return (
    <View style={styles.chip}>
      <Photo voter={voter} muted />
      <Text numberOfLines={1} style={styles.name}>
        {voter.name}
      </Text>
    </View>
  );
}

function Photo({voter, muted = false}: {voter: SectionVoter; muted?: boolean}) {
  const photo = ownPicture(voter.avatarUri);
  return (
    <View style={[styles.disc, muted && styles.muted]}>
      {photo ? (
        <Image source={photo} style={StyleSheet.absoluteFill} />
      ) : (
        <Text style={[styles.initials, muted && styles.mutedInitials]}>{initials(voter.name)}</Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  chip: {
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 7,
    paddingHorizontal: 7,
    paddingVertical: 4,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: 'transparent',
    backgroundColor: 'rgba(255,255,255,0.08)',
  },
  picked: {borderColor: color.accent},
  disc: {
    width: 20,
    height: 20,
    borderRadius: 10,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: color.accent,
  },
  muted: {backgroundColor: '#5A5F66'},
  initials: {fontFamily: Font.black, fontSize: 10, color: color.onAccent},
  mutedInitials: {color: color.text},
  copy: {flexShrink: 1},
  name: {flexShrink: 1, fontFamily: Font.bold, fontSize: 11, color: '#E4E6E8'},
  projection: {fontFamily: Font.black, fontSize: 10, color: color.accent},
  tag: {
    flexShrink: 0,
    overflow: 'hidden',
    paddingHorizontal: 8,
    paddingVertical: 3,
    borderRadius: 999,
    borderWidth: 1,
    borderColor: color.accent,
    fontFamily: Font.black,
    fontSize: 10,
    letterSpacing: 0.6,
  },
  inRoster: {backgroundColor: color.accent, color: color.onAccent},
  choose: {color: color.accent},
});
