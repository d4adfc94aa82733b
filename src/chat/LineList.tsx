import {memo} from 'react';
import {MemberPhoto} from '@/kit/MemberPhoto';
import {clockText} from './chatTimes';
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

/** What several members wrote; who writes stands over the first of the messages that follow each other. */
export function LineList({lines, me, authorOf}: Props) {
  return (
    <MessageList
      rows={lines}
      keyOf={keyOf}
      isOwn={({user_id}) => user_id === me}
      renderRow={({user_id, body, created_at}, before) => (
        <LineBubble
          {...authorOf(user_id)}
          text={body}
          sentAt={created_at}
          own={user_id === me}
          goesOn={before?.user_id === user_id}
        />
      )}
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
      name={own || goesOn ? undefined : name}
      picture={own ? undefined : picture}
    />
  );
});
