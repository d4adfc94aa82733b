import {memo} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {MemberPhoto} from '@/kit/MemberPhoto';
import {useToday} from '@/kit/useNow';
import {clockText, dayText, isSameDay} from './chatTimes';
import type {ChatLine} from './liveThread';
import {MessageBubble} from './MessageBubble';
import {MessageList} from './MessageList';

export interface Author {
  name: string;
  url: string | null;
  /** Without a picture its place stays free. */
  pictured: boolean;
}

interface Props {
  /** Oldest first. */
  lines: ChatLine[];
  me: string | null;
  authorOf: (memberId: string) => Author;
}

/** What several members wrote, day by day; who writes stands over the first of the messages that follow each other. */
export function LineList({lines, me, authorOf}: Props) {
  const today = useToday();
  return (
    <MessageList
      rows={lines}
      keyOf={keyOf}
      isOwn={({user_id}) => user_id === me}
      renderRow={({user_id, body, created_at}, before) => {
        const sameDay = before !== undefined && isSameDay(before.created_at, created_at);
        return (
          <>
            {!sameDay && (
              <View style={styles.day}>
                <Text style={styles.dayText}>{dayText(created_at, today)}</Text>
              </View>
            )}
            <LineBubble
              {...authorOf(user_id)}
              text={body}
              sentAt={created_at}
              own={user_id === me}
              goesOn={sameDay && before.user_id === user_id}
            />
          </>
        );
      }}
    />
  );
}

const keyOf = ({id}: ChatLine) => String(id);

interface LineProps extends Author {
  text: string;
  sentAt: string;
  own: boolean;
  goesOn: boolean;
}

const LineBubble = memo(function LineBubble({text, sentAt, own, goesOn, name, url, pictured}: LineProps) {
  const picture = goesOn || !pictured ? null : <MemberPhoto name={name} url={url} size={28} />;
  return (
    <MessageBubble
      text={text}
      foot={clockText(sentAt)}
      own={own}
      goesOn={goesOn}
      name={goesOn ? undefined : own ? 'Sen: ' : name}
      picture={own ? undefined : picture}
    />
  );
});

const styles = StyleSheet.create({
  day: {alignItems: 'center', marginTop: 16, marginBottom: 2},
  dayText: {fontFamily: Font.semibold, fontSize: 12, color: color.faint},
});
