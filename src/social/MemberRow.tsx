import {router} from 'expo-router';
import type {ReactNode} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {MemberPhoto} from '@/kit/MemberPhoto';
import {Pressable} from '@/kit/Pressable';
import {space} from '@/kit/space';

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
        <MemberPhoto
          name={member.name}
          url={member.avatarUrl}
          size={44}
          online={online}
          style={online !== undefined && [styles.ring, online && styles.onlineRing]}
        />
        <View style={styles.copy}>
          <Text numberOfLines={1} style={styles.name}>
            {member.name ?? 'Oyuncu'}
          </Text>
          <Text numberOfLines={1} style={styles.detail}>
            {detail}
          </Text>
        </View>
      </Pressable>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', gap: space.sm, paddingHorizontal: space.lg},
  member: {flex: 1, minWidth: 0, flexDirection: 'row', alignItems: 'center', gap: space.md, paddingVertical: 9},
  ring: {outlineWidth: 1.5, outlineOffset: 2, outlineColor: color.line, outlineStyle: 'solid'},
  onlineRing: {outlineColor: color.online},
  copy: {flex: 1, minWidth: 0},
  name: {fontFamily: Font.bold, fontSize: 16, lineHeight: 21, color: color.text},
  detail: {fontFamily: Font.regular, fontSize: 13.5, lineHeight: 19, color: color.faint},
});
