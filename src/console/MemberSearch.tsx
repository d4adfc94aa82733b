import {useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {A} from '@/admin/A';
import {adminStyles} from '@/admin/adminStyles';
import {TextField} from '@/admin/TextField';
import {Font} from '@/kit/Font';
import {Pressable} from '@/kit/Pressable';
import type {Unranked} from '@/matches/players';
import {useMemberSearch} from '@/matches/useMemberSearch';

interface Props {
  placeholder: string;
  /** Members who are chosen already. */
  without?: string[];
  onPick: (member: Unranked) => void;
  /** What stands under a member's name; the home if nothing is said. */
  describe?: (member: Unranked) => string;
  /** What a tap on a member does, where that isn't plain. */
  action?: string;
}

const homeOf = ({district, city}: Unranked) => [district, city].filter(Boolean).join(', ');

/** Finds members by a part of their name, or of their username behind an "@". */
export function MemberSearch({placeholder, without, onPick, describe = homeOf, action}: Props) {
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
          <View style={adminStyles.fill}>
            <Text style={adminStyles.text}>{member.name}</Text>
            <Text style={adminStyles.muted}>{describe(member)}</Text>
          </View>
          {action && <Text style={styles.action}>{action}</Text>}
        </Pressable>
      ))}
      {note && <Text style={adminStyles.muted}>{note}</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  hit: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 44,
    paddingVertical: 6,
    paddingHorizontal: 12,
    borderBottomWidth: 1,
    borderBottomColor: A.line,
  },
  action: {fontFamily: Font.bold, fontSize: 13, color: A.accent},
});
