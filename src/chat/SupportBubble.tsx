import {memo} from 'react';
import {MessageBubble} from './MessageBubble';
import {SupportAvatar} from './SupportAvatar';
import type {SupportChatMessage} from './useSupportThread';

const moment = new Intl.DateTimeFormat('tr-TR', {day: 'numeric', month: 'short', hour: '2-digit', minute: '2-digit'});

/** One message: the operators' at the left, the member's at the right. */
export const SupportBubble = memo(function SupportBubble({message}: {message: SupportChatMessage}) {
  const {from_admin: answer, body, created_at} = message;
  return (
    <MessageBubble
      wide
      text={body}
      foot={moment.format(new Date(created_at))}
      own={!answer}
      name={answer ? 'PELTO SUPPORT' : 'Sen: '}
      picture={answer ? <SupportAvatar size={28} /> : undefined}
    />
  );
});
