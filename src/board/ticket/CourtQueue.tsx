import {ScrollView, StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic, type IconName} from '@/kit/Ic';
import {MemberPhoto} from '@/kit/MemberPhoto';
import {Pressable} from '@/kit/Pressable';
import {type CourtPlayer, firstName} from './Seat';

interface Props {
  people: CourtPlayer[];
  /** They would play on either side. */
  either?: boolean;
  noteOf: (player: CourtPlayer) => string | null;
  onLeave?: () => void;
}

/** Who waits for a place, in their order. */
export function CourtQueue({people, either = false, noteOf, onLeave}: Props) {
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={styles.queue}
      contentContainerStyle={styles.faces}
    >
      {people.map((player, place) => {
        const {id, me, name, avatar} = player;
        const face = (
          <View key={id} style={styles.face}>
            <View>
              <MemberPhoto name={name} url={avatar} size={24} style={[styles.ring, (either || me) && styles.lime]} />
              <Text style={styles.turn}>{either ? '⇄' : place + 1}</Text>
            </View>
            <View style={styles.copy}>
              <Text numberOfLines={1} style={[styles.name, me && styles.own]}>
                {firstName(player)}
              </Text>
              <Text numberOfLines={1} style={styles.note}>
                {noteOf(player)}
              </Text>
            </View>
          </View>
        );
        if (!me || !onLeave) return face;
        return (
          <Pressable key={id} accessibilityRole="button" accessibilityLabel="Sıradan çık" onPress={onLeave}>
            {face}
          </Pressable>
        );
      })}
    </ScrollView>
  );
}

interface ButtonsProps {
  onA?: () => void;
  onB?: () => void;
  onEither?: () => void;
}

/** The ways into a queue; nothing when there is none. */
export function QueueButtons({onA, onB, onEither}: ButtonsProps) {
  if (!onA && !onB && !onEither) return null;
  return (
    <View style={styles.buttons}>
      {onA && <QueueButton icon="add" label="Takım 1" name="Takım 1 sırasına gir" onPress={onA} />}
      {onB && <QueueButton icon="add" label="Takım 2" name="Takım 2 sırasına gir" onPress={onB} />}
      {onEither && (
        <QueueButton icon="swap-horizontal" label="Fark etmez" name="İki takım da olur" onPress={onEither} />
      )}
    </View>
  );
}

function QueueButton({icon, label, name, onPress}: {icon: IconName; label: string; name: string; onPress: () => void}) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={name}
      hitSlop={4}
      style={({pressed}) => [styles.button, pressed && styles.pressed]}
      onPress={onPress}
    >
      <Text style={styles.buttonText}>
        <Ic name={icon} size={14} />
        {` ${label}`}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  queue: {flex: 1},
  faces: {flexGrow: 1, justifyContent: 'center', gap: 4, paddingTop: 5, paddingHorizontal: 4},
  face: {width: 44, alignItems: 'center'},
  copy: {maxWidth: 48, alignItems: 'center', marginTop: 2, backgroundColor: color.card}, // over the court's lines
  ring: {outlineWidth: 1, outlineColor: 'rgba(255,255,255,0.55)', outlineStyle: 'solid'},
  lime: {outlineColor: color.accent},
  turn: {
    position: 'absolute',
    right: -7,
    top: -4,
    minWidth: 14,
    borderRadius: 7,
    overflow: 'hidden',
    fontFamily: Font.black,
    fontSize: 9,
    lineHeight: 14,
    textAlign: 'center',
    color: color.onAccent,
    backgroundColor: color.accent,
  },
  name: {maxWidth: 44, fontFamily: Font.medium, fontSize: 10, lineHeight: 13, color: color.soft},
  own: {color: color.accent},
  note: {fontFamily: Font.medium, fontSize: 8, lineHeight: 11, color: color.faint},
  buttons: {flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 8},
  button: {
    minHeight: 36,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 18,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: color.accent,
    backgroundColor: 'rgba(221,244,0,0.08)',
  },
  pressed: {transform: [{scale: 0.96}]},
  buttonText: {fontFamily: Font.bold, fontSize: 12.5, color: color.accent},
});
