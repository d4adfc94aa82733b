import {memo} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {SupportAvatar} from './SupportAvatar';
import type {SupportChatMessage} from './useSupportThread';

const moment = new Intl.DateTimeFormat('tr-TR', {day: 'numeric', month: 'short', hour: '2-digit', minute: '2-digit'});

/** One message: the operators' at the left, the member's at the right. */
export const SupportBubble = memo(function SupportBubble({message}: {message: SupportChatMessage}) {
  const {from_admin: answer, body, created_at} = message;
  return (
    <View style={[styles.row, !answer && styles.ownRow]}>
      {answer && <SupportAvatar size={28} />}
      <View style={[styles.bubble, answer ? styles.answer : styles.own]}>
        {answer && <Text style={styles.sender}>PELTO SUPPORT</Text>}
        <Text selectable style={[styles.body, !answer && styles.ownText]}>
          {body}
        </Text>
        <Text style={[styles.time, !answer && styles.ownTime]}>{moment.format(new Date(created_at))}</Text>
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  row: {maxWidth: '88%', flexDirection: 'row', alignItems: 'flex-end', alignSelf: 'flex-start', gap: 10},
  ownRow: {alignSelf: 'flex-end'},
  bubble: {flexShrink: 1, paddingHorizontal: 14, paddingTop: 10, paddingBottom: 8, borderRadius: 20},
  answer: {borderBottomLeftRadius: 4, backgroundColor: color.raised},
  own: {borderBottomRightRadius: 4, backgroundColor: '#C8DD00'},
  sender: {fontFamily: Font.black, fontSize: 10.5, letterSpacing: 0.6, color: color.accent, marginBottom: 3},
  body: {fontFamily: Font.regular, fontSize: 15.5, lineHeight: 21, color: color.text},
  ownText: {fontFamily: Font.medium, color: color.onAccent},
  time: {alignSelf: 'flex-end', fontFamily: Font.regular, fontSize: 11.5, color: color.faint, marginTop: 4},
  ownTime: {color: 'rgba(12,16,20,0.7)'},
});
