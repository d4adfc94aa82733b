import type {ReactNode} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {color} from './color';
import {Font} from './Font';
import {Ic} from './Ic';
import {Pressable} from './Pressable';
import {JoinChip, PassChip, type SectionVoter} from './SectionVoterChip';

export interface SectionVotes {
  selected: 'join' | 'pass' | null;
  onVote: (vote: 'join' | 'pass') => void;
  joinVoters: SectionVoter[];
  passVoters: SectionVoter[];
  rosterNote?: string;
}

/** Whether the member wants to play, and who else does. */
export function SectionPoll(poll: SectionVotes) {
  const {selected, onVote, joinVoters, passVoters, rosterNote} = poll;
  return (
    <View style={styles.poll}>
      <Text style={styles.prompt}>OYNAMAK İSTER MİSİN?</Text>
      <View style={styles.votes}>
        <VoteButton
          label="Katılırım"
          count={joinVoters.length}
          chosen={selected === 'join'}
          onPress={() => onVote('join')}
        >
          <Ic name="hand-right-outline" />
          {'  Katılırım'}
        </VoteButton>
        <VoteButton
          label="Uygun değilim"
          count={passVoters.length}
          chosen={selected === 'pass'}
          onPress={() => onVote('pass')}
        >
          Uygun değilim
        </VoteButton>
      </View>
      {joinVoters.length > 0 ? (
        <View style={styles.group}>
          <Text style={styles.heading}>KATILMAK İSTEYENLER</Text>
          {rosterNote && <Text style={styles.rosterNote}>{rosterNote}</Text>}
          {joinVoters.map(voter => (
            <JoinChip key={voter.id} voter={voter} />
          ))}
        </View>
      ) : (
        <Text style={styles.nobody}>Henüz katılmak isteyen yok</Text>
      )}
      {passVoters.length > 0 && (
        <View style={styles.group}>
          <Text style={styles.heading}>UYGUN OLMAYANLAR</Text>
          {passVoters.map(voter => (
            <PassChip key={voter.id} voter={voter} />
          ))}
        </View>
      )}
    </View>
  );
}

interface VoteButtonProps {
  label: string;
  count: number;
  chosen: boolean;
  onPress: () => void;
  children: ReactNode;
}

function VoteButton({label, count, chosen, onPress, children}: VoteButtonProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${label}, ${count} oy`}
      accessibilityState={{selected: chosen}}
      quick={false}
      style={[styles.vote, chosen && styles.chosen]}
      onPress={onPress}
    >
      <Text numberOfLines={1} style={[styles.voteText, chosen && styles.chosenText]}>
        {children}
      </Text>
      <Text style={[styles.count, chosen && styles.chosenText]}>{count}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  poll: {
    marginTop: 13,
    paddingTop: 11,
    borderTopWidth: 1,
    borderTopColor: 'rgba(255,255,255,0.1)',
    pointerEvents: 'box-none',
  },
  prompt: {fontFamily: Font.black, fontSize: 11, color: 'rgba(255,255,255,0.66)', pointerEvents: 'none'},
  votes: {flexDirection: 'row', gap: 8, marginTop: 9, pointerEvents: 'box-none'},
  vote: {
    flex: 1,
    minHeight: 38,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 6,
    paddingHorizontal: 11,
    borderRadius: 10,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.12)',
    backgroundColor: 'rgba(255,255,255,0.08)',
  },
  chosen: {borderColor: color.accent, backgroundColor: color.accent},
  voteText: {flexShrink: 1, fontFamily: Font.bold, fontSize: 13, color: color.text},
  count: {fontFamily: Font.black, fontSize: 13, color: color.text},
  chosenText: {color: color.onAccent},
  group: {flexDirection: 'row', flexWrap: 'wrap', gap: 7, marginTop: 9, pointerEvents: 'box-none'},
  heading: {
    width: '100%',
    fontFamily: Font.black,
    fontSize: 10,
    letterSpacing: 1,
    color: 'rgba(255,255,255,0.6)',
    pointerEvents: 'none',
  },
  rosterNote: {width: '100%', fontFamily: Font.extrabold, fontSize: 11, color: color.accent, pointerEvents: 'none'},
  nobody: {fontFamily: Font.regular, fontSize: 12, marginTop: 9, color: 'rgba(255,255,255,0.6)', pointerEvents: 'none'},
});
