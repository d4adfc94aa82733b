import {ScrollView, StyleSheet, Text} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {useMembers} from '@/matches/useMembers';
import {useFriends} from '@/social/FriendsProvider';
import {SheetAction} from './ChatSheet';
import type {ChatGroupMember} from './groups';
import {MemberLine} from './MemberLine';

interface Props {
  members: ChatGroupMember[];
  onAdd: (friendId: string) => void;
  onBack: () => void;
}

/** The member's friends who are not in the group yet. A tap adds one. */
export function GroupFriends({members, onAdd, onBack}: Props) {
  const friendIds = useFriends(state => state.friendIds);
  const others = friendIds.filter(id => !members.some(({user_id}) => user_id === id));
  const {findMember} = useMembers(others);
  return (
    <>
      <Text role="heading" style={styles.title}>
        Arkadaş ekle
      </Text>
      <Text style={styles.note}>Gruba sadece arkadaşlarını ekleyebilirsin.</Text>
      <ScrollView style={styles.list}>
        {others.map(id => {
          const name = findMember(id)?.name ?? null;
          return (
            <Pressable key={id} accessibilityRole="button" onPress={() => onAdd(id)}>
              <MemberLine name={name} url={findMember(id)?.avatarUrl ?? null} label={name ?? 'Oyuncu'}>
                <Text style={styles.add}>
                  <Ic name="add-circle" size={24} />
                </Text>
              </MemberLine>
            </Pressable>
          );
        })}
        {!others.length && <Text style={styles.empty}>Eklenebilecek arkadaşın yok.</Text>}
      </ScrollView>
      <SheetAction icon="chevron-back" label="Geri" onPress={onBack} />
    </>
  );
}

const styles = StyleSheet.create({
  title: {fontFamily: Font.displayBlack, fontSize: 22, color: color.text, paddingHorizontal: 4},
  note: {
    fontFamily: Font.regular,
    fontSize: 14,
    lineHeight: 20,
    color: color.faint,
    paddingHorizontal: 4,
    marginBottom: 8,
  },
  list: {flexGrow: 0, flexShrink: 1},
  add: {color: color.accent},
  empty: {
    fontFamily: Font.regular,
    fontSize: 15,
    color: color.soft,
    textAlign: 'center',
    paddingVertical: 28,
  },
});
