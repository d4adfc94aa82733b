import {memo} from 'react';
import {useToday} from '@/kit/useNow';
import {MessageBubble} from './MessageBubble';
import {footOf, type ShownMessage} from './shownMessage';

interface Props extends ShownMessage {
  goesOn: boolean;
  marked: boolean;
  onHold: (message: ShownMessage) => void;
}

export const DirectBubble = memo(function DirectBubble({goesOn, marked, onHold, ...message}: Props) {
  return (
    <MessageBubble
      text={message.text}
      foot={footOf(message, useToday())}
      own={message.mine}
      name={message.mine ? 'Sen: ' : undefined} // on each, since the other's have no name
      goesOn={goesOn}
      marked={marked}
      onLongPress={() => onHold(message)}
    />
  );
});
