import {memo} from 'react';
import {MessageBubble} from './MessageBubble';
import {footOf, type ShownMessage} from './shownMessage';

interface Props extends ShownMessage {
  marked: boolean;
  onHold: (message: ShownMessage) => void;
}

export const DirectBubble = memo(function DirectBubble({marked, onHold, ...message}: Props) {
  return (
    <MessageBubble
      text={message.text}
      foot={footOf(message)}
      own={message.mine}
      marked={marked}
      onLongPress={() => onHold(message)}
    />
  );
});
