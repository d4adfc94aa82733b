import {StyleSheet, Text} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {ChatSheet, SheetAction} from './ChatSheet';
import {canEdit, EDIT_WINDOW, type ShownMessage} from './shownMessage';

export interface HeldMessage {
  message: ShownMessage;
  /** The moment in ms: what could be edited then can be chosen for as long as the menu is open. */
  since: number;
}

interface Props {
  visible: boolean;
  held: HeldMessage | null;
  onClose: () => void;
  onCopy: (message: ShownMessage) => void;
  onEdit: (message: ShownMessage) => void;
}

/** What can be done with a message that the member pressed long. */
export function MessageMenu({visible, held, onClose, onCopy, onEdit}: Props) {
  return (
    <ChatSheet visible={visible} onClose={onClose}>
      {held && (
        <>
          <Text numberOfLines={2} style={styles.text}>
            {held.message.text}
          </Text>
          <SheetAction icon="copy-outline" label="Kopyala" onPress={() => onCopy(held.message)} />
          {held.message.mine && canEdit(held.message, held.since) && (
            <SheetAction icon="pencil" label="Düzenle" onPress={() => onEdit(held.message)} />
          )}
          {held.message.mine && !canEdit(held.message, held.since) && <Text style={styles.hint}>{EDIT_WINDOW}</Text>}
        </>
      )}
    </ChatSheet>
  );
}

const styles = StyleSheet.create({
  text: {
    fontFamily: Font.regular,
    fontSize: 15,
    lineHeight: 21,
    color: color.soft,
    paddingHorizontal: 8,
    marginBottom: 6,
  },
  hint: {fontFamily: Font.regular, fontSize: 13.5, lineHeight: 19, color: color.faint, padding: 8},
});
