import {ActivityIndicator, StyleSheet, Text, TextInput, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';

interface Props {
  text: string;
  onChange: (text: string) => void;
  placeholder: string;
  maxLength: number;
  sending: boolean;
  onSend: () => void;
}

/** The foot of a chat, where the member writes. */
export function ChatComposer({text, onChange, placeholder, maxLength, sending, onSend}: Props) {
  const idle = sending || !text.trim();
  return (
    <View style={styles.bar}>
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
      />
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="Gönder"
        accessibilityState={{busy: sending, disabled: idle}}
        disabled={idle}
        style={[styles.send, idle && styles.idle]}
        onPress={onSend}
      >
        {sending ? (
          <ActivityIndicator color={color.onAccent} />
        ) : (
          <Text style={styles.icon}>
            <Ic name="send" size={19} />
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
  idle: {opacity: 0.5},
  icon: {marginLeft: 2, color: color.onAccent}, // the arrow looks centred this way
});
