import {useQuery} from '@tanstack/react-query';
import {useEffect, useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {A} from '@/admin/A';
import {adminStyles} from '@/admin/adminStyles';
import {TextField} from '@/admin/TextField';
import {supabase} from '@/backend/client';
import {Pressable} from '@/kit/Pressable';

export interface FoundMember {
  id: string;
  full_name: string | null;
  city: string | null;
  district: string | null;
}

interface Props {
  placeholder: string;
  /** Members who are chosen already. */
  without?: string[];
  onPick: (member: FoundMember) => void;
}

/** Finds members by a part of their name, or of their username behind an "@". */
export function MemberSearch({placeholder, without = [], onPick}: Props) {
  const [text, setText] = useState('');
  const [sought, setSought] = useState('');
  useEffect(() => {
    const timer = setTimeout(() => setSought(text.trim()), 250);
    return () => clearTimeout(timer);
  }, [text]);
  const {data: hits = []} = useQuery({
    queryKey: ['console', 'member-search', sought],
    enabled: sought.length >= 2 && sought === text.trim(),
    queryFn: () => findMembers(sought),
  });
  const shown = text.trim().length < 2 ? [] : hits.filter(({id}) => !without.includes(id));
  return (
    <View>
      <TextField value={text} onChangeText={setText} placeholder={placeholder} autoCorrect={false} />
      {shown.map(member => (
        <Pressable
          key={member.id}
          accessibilityRole="button"
          style={styles.hit}
          onPress={() => {
            onPick(member);
            setText('');
          }}
        >
          <Text style={adminStyles.text}>{member.full_name}</Text>
          <Text style={adminStyles.muted}>{[member.district, member.city].filter(Boolean).join(', ')}</Text>
        </Pressable>
      ))}
    </View>
  );
}

async function findMembers(text: string): Promise<FoundMember[]> {
  // The database doesn't know that "I" is the capital of "ı": a letter that only Turkish has stands for any.
  const pattern = text.replace(/[%_\\]/g, '\\$&').replace(/[iIıİğĞüÜşŞöÖçÇ]/g, '_');
  const answer = await supabase
    ?.from('profiles')
    .select('id, full_name, city, district')
    .ilike(text.startsWith('@') ? 'username' : 'full_name', `%${pattern.replace(/^@/, '')}%`)
    .limit(8)
    .throwOnError();
  return answer?.data ?? [];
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
