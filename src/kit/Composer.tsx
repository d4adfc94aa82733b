import {
  ActivityIndicator,
  type NativeSyntheticEvent,
  Platform,
  StyleSheet,
  Text,
  TextInput,
  type TextInputKeyPressEventData,
  View,
} from 'react-native';
import {color} from './color';
import {Font} from './Font';
import {Ic, type IconName} from './Ic';
import {keepsFocus} from './keepsFocus';
import {Pressable} from './Pressable';

export interface ComposerProps {
  text: string;
  onChange: (text: string) => void;
  placeholder: string;
  maxLength: number;
  sending: boolean;
  onSend: () => void;
  /** The keyboard's return key sends too; with the shift key it begins a new line. */
  returnSends?: boolean;
  sendLabel?: string;
  sendIcon?: IconName;
}

/** The foot of a chat or of comments, where the member writes. */
export function Composer({sendLabel = 'Gönder', sendIcon = 'send', returnSends = false, ...props}: ComposerProps) {
  const {text, onChange, placeholder, maxLength, sending, onSend} = props;
  const empty = !text.trim();

  /** A line that has to wait for the one before it is kept apart from what is typed after it. */
  function submit() {
    if (empty) return;
    if (sending) onChange(`${text.trimEnd()}\n`);
    else onSend();
  }
  /** A browser's field would lose the focus if it submitted by itself. */
  function onKeyPress(event: NativeSyntheticEvent<TextInputKeyPressEventData>) {
    const {key, shiftKey, isComposing} = event.nativeEvent as unknown as KeyboardEvent;
    if (key !== 'Enter' || shiftKey || isComposing) return;
    event.preventDefault();
    submit();
  }
  return (
    <View {...keepsFocus} style={styles.bar}>
      <TextInput
        multiline
        value={text}
        onChangeText={onChange}
        placeholder={placeholder}
        placeholderTextColor={color.faint}
        cursorColor={color.accent}
        selectionColor={color.accent}
        maxLength={maxLength}
        style={styles.input}
        {...(returnSends &&
          (Platform.OS === 'web'
            ? {onKeyPress}
            : {submitBehavior: 'submit', returnKeyType: 'send', onSubmitEditing: submit}))}
      />
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={sendLabel}
        accessibilityState={{busy: sending, disabled: empty}}
        disabled={empty}
        style={[styles.send, empty && styles.idle]}
        onPress={submit}
      >
        {sending ? (
          <ActivityIndicator color={color.onAccent} />
        ) : (
          <Text style={[styles.icon, sendIcon === 'send' && styles.arrow]}>
            <Ic name={sendIcon} size={19} />
          </Text>
        )}
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    gap: 8,
    paddingHorizontal: 12,
    paddingVertical: 8,
    backgroundColor: color.card,
  },
  input: {
    flex: 1,
    minHeight: 46,
    maxHeight: 130,
    paddingHorizontal: 16,
    paddingVertical: 12,
    borderRadius: 23,
    backgroundColor: color.fill,
    fontFamily: Font.regular,
    fontSize: 16,
    lineHeight: 21,
    color: color.text,
    outlineWidth: 0, // the caret shows the focus, in a browser too
    ...({fieldSizing: 'content'} as object), // a browser's field grows with its text as it does on a phone
  },
  send: {
    width: 46,
    height: 46,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 23,
    backgroundColor: color.accent,
  },
  idle: {opacity: 0.4, pointerEvents: 'none'}, // a browser's disabled button would take the focus in silence
  icon: {color: color.onAccent},
  arrow: {marginLeft: 2}, // it looks centred this way
});
