import {useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {A} from '@/admin/A';
import {adminStyles} from '@/admin/adminStyles';
import {TextField} from '@/admin/TextField';
import {Pressable} from '@/kit/Pressable';
import type {Unranked} from '@/matches/players';
import {useMemberSearch} from '@/matches/useMemberSearch';

export type FoundMember = Unranked;

interface Props {
  placeholder: string;
  /** Members who are chosen already. */
  without?: string[];
  onPick: (member: FoundMember) => void;
}

/** Finds members by a part of their name, or of their username behind an "@". */
export function MemberSearch({placeholder, without, onPick}: Props) {
  const [text, setText] = useState('');
  const {hits, note} = useMemberSearch(text, without);
  return (
    <View>
      <TextField value={text} onChangeText={setText} placeholder={placeholder} autoCorrect={false} />
      {hits.map(member => (
        <Pressable
          key={member.id}
          accessibilityRole="button"
          style={styles.hit}
          onPress={() => {
            onPick(member);
            setText('');
          }}
        >
          <Text style={adminStyles.text}>{member.name}</Text>
          <Text style={adminStyles.muted}>{[member.district, member.city].filter(Boolean).join(', ')}</Text>
        </Pressable>
      ))}
      {note && <Text style={adminStyles.muted}>{note}</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  hit: {
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderBottomWidth: 1,
    borderBottomColor: A.line,
  },
});
