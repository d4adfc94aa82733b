import {router} from 'expo-router';
import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';
import {Pressable} from '@/kit/Pressable';
import {space} from '@/kit/space';
import {MemberLine} from './MemberLine';

export const MEMBER_ROW_HEIGHT = 62; // as `MemberLine` makes it

interface Props {
  member: {id: string; name: string | null; avatarUrl: string | null};
  detail: ReactNode;
  /** Rings the photo in the colour of the friend's presence. */
  online?: boolean;
  /** The control at the row's end; a tap on it doesn't open the profile. */
  children?: ReactNode;
}

/** A member in a list. A tap opens their profile. */
export function MemberRow({member, detail, online, children}: Props) {
  return (
    <View style={styles.row}>
      <Pressable accessibilityRole="button" style={styles.member} onPress={() => router.push(`/player/${member.id}`)}>
        <MemberLine name={member.name} photo={member.avatarUrl} detail={detail} online={online} />
      </Pressable>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', gap: space.sm, paddingHorizontal: space.lg},
  member: {flex: 1, minWidth: 0, flexDirection: 'row'},
});
