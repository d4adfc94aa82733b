import {router} from 'expo-router';
import {StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {upper} from '@/kit/upper';
import {useNow} from '@/kit/useNow';
import {closesLabel} from './chatTimes';
import type {MatchChatSummary} from './matchChats';

interface Props {
  chat: MatchChatSummary;
  myId: string | null;
  /** Empty for a member whom the directory doesn't hold. */
  nameOf: (memberId: string) => string;
}

/** A match chat at the top of the inbox. */
export function MatchChatCard({chat, myId, nameOf}: Props) {
  const {post_id, venue, match_time, format, closes_at, last_user, last_body, member_count, unread} = chat;
  const {hour, left} = closesLabel(closes_at, useNow());
  const writer = last_user && (last_user === myId ? 'Sen' : nameOf(last_user).split(' ')[0] || 'Oyuncu');
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`Maç sohbeti, ${venue}, ${hour} saatinde silinir${unread ? ', yeni mesaj var' : ''}`}
      style={({pressed}) => [styles.card, unread && styles.unreadCard, pressed && styles.pressed]}
      onPress={() => router.push(`/match-chat/${post_id}`)}
    >
      <View style={styles.square}>
        <Text style={styles.ball}>
          <Ic name="tennisball" size={24} />
        </Text>
      </View>
      <View style={styles.copy}>
        <Text numberOfLines={1} style={styles.kicker}>
          {`MAÇ SOHBETİ · ${match_time} · ${upper(format)}`}
        </Text>
        <Text numberOfLines={1} style={styles.venue}>
          {venue}
        </Text>
        <Text numberOfLines={1} style={[styles.preview, unread && styles.unread]}>
          {last_body ? `${writer}: ${last_body}` : `${member_count} oyuncu · kadro onaylandı, ilk mesajı yaz`}
        </Text>
      </View>
      <View style={styles.end}>
        <Text style={styles.hour}>
          <Ic name="time-outline" size={11} />
          {` ${hour}`}
        </Text>
        <Text style={styles.left}>{`${left} kaldı`}</Text>
        {unread && <View style={styles.dot} />}
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 12,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: 'rgba(221,244,0,0.3)',
    backgroundColor: 'rgba(221,244,0,0.06)',
  },
  unreadCard: {borderColor: color.accent, backgroundColor: 'rgba(221,244,0,0.13)'},
  pressed: {opacity: 0.8},
  square: {
    width: 46,
    height: 46,
    borderRadius: 15,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(221,244,0,0.14)',
  },
  ball: {color: color.accent},
  copy: {flex: 1, minWidth: 0},
  kicker: {fontFamily: Font.extrabold, fontSize: 10.5, letterSpacing: 0.6, color: color.accent},
  venue: {fontFamily: Font.bold, fontSize: 15.5, lineHeight: 21, color: color.text},
  preview: {fontFamily: Font.regular, fontSize: 13.5, lineHeight: 19, color: color.faint},
  unread: {fontFamily: Font.bold, color: color.text},
  end: {alignSelf: 'flex-start', alignItems: 'flex-end', gap: 3},
  hour: {fontFamily: Font.bold, fontSize: 12, color: color.text},
  left: {fontFamily: Font.regular, fontSize: 11.5, color: color.faint},
  dot: {width: 10, height: 10, borderRadius: 5, marginTop: 2, backgroundColor: color.accent},
});
