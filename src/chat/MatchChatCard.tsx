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
  /** Empty for whoever left for good. */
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
        <View style={styles.line}>
          <Text numberOfLines={1} style={styles.kicker}>
            {`MAÇ SOHBETİ · ${match_time} · ${upper(format)}`}
          </Text>
          <Text style={styles.hour}>
            <Ic name="time-outline" size={11} />
            {` ${hour}`}
          </Text>
        </View>
        <View style={styles.line}>
          <Text numberOfLines={1} style={styles.venue}>
            {venue}
          </Text>
          <Text style={styles.left}>{`${left} kaldı`}</Text>
        </View>
        <View style={styles.line}>
          <Text numberOfLines={1} style={[styles.preview, unread && styles.unread]}>
            {last_body ? `${writer}: ${last_body}` : `${member_count} oyuncu · kadro onaylandı, ilk mesajı yaz`}
          </Text>
          {unread && <View style={styles.dot} />}
        </View>
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: 11,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: 'rgba(221,244,0,0.3)',
    backgroundColor: 'rgba(221,244,0,0.06)',
  },
  unreadCard: {borderColor: color.accent, backgroundColor: 'rgba(221,244,0,0.13)'},
  pressed: {opacity: 0.8},
  square: {
    width: 42,
    height: 42,
    borderRadius: 14,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(221,244,0,0.14)',
  },
  ball: {color: color.accent},
  copy: {flex: 1, minWidth: 0},
  line: {flexDirection: 'row', alignItems: 'center', gap: 8},
  kicker: {flex: 1, minWidth: 0, fontFamily: Font.extrabold, fontSize: 10.5, letterSpacing: 0.2, color: color.accent},
  venue: {flex: 1, minWidth: 0, fontFamily: Font.bold, fontSize: 15.5, lineHeight: 21, color: color.text},
  preview: {flex: 1, minWidth: 0, fontFamily: Font.regular, fontSize: 13.5, lineHeight: 19, color: color.faint},
  unread: {fontFamily: Font.bold, color: color.text},
  hour: {fontFamily: Font.bold, fontSize: 12, color: color.text},
  left: {fontFamily: Font.regular, fontSize: 11.5, color: color.faint},
  dot: {width: 10, height: 10, borderRadius: 5, backgroundColor: color.accent},
});
