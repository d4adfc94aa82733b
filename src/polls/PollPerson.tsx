import {router} from 'expo-router';
import type {ReactNode} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {MemberPhoto} from '@/kit/MemberPhoto';
import {Pressable} from '@/kit/Pressable';
import type {PollVoter} from './pollRules';

interface Props {
  person: PollVoter;
  memberId: string;
  note?: ReactNode;
  /** Runs before another member's profile opens. */
  onLeave?: () => void;
}

/** A member in a poll's lists. Others lead to their profile. */
export function PollPerson({person: {id, name, avatar}, memberId, note, onLeave}: Props) {
  const isMe = id === memberId;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={name}
      disabled={isMe}
      style={styles.row}
      onPress={() => {
        onLeave?.();
        router.push(`/player/${id}`);
      }}
    >
      <MemberPhoto name={name} url={avatar} size={38} />
      <View style={styles.copy}>
        <Text numberOfLines={1} style={styles.name}>
          {isMe ? 'Sen' : name}
        </Text>
        {note && <Text style={styles.note}>{note}</Text>}
      </View>
      {!isMe && !note && (
        <Text style={styles.more}>
          <Ic name="chevron-forward" size={16} />
        </Text>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 54},
  copy: {flex: 1, minWidth: 0},
  name: {fontFamily: Font.semibold, fontSize: 15.5, lineHeight: 20, color: color.text},
  note: {fontFamily: Font.regular, fontSize: 13, lineHeight: 17, color: color.faint},
  more: {color: color.faint},
});
