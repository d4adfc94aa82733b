import {type RefObject, useRef, useState} from 'react';
import {StyleSheet, type TextInput} from 'react-native';
import {BigInput} from '@/kit/BigInput';
import {Dialog} from '@/kit/Dialog';
import {useMatches} from '@/matches/MatchesProvider';
import {DialogButtons} from './DialogButtons';

interface Props {
  visible: boolean;
  onClose: () => void;
}

export function AgeSheet({visible, onClose}: Props) {
  const field = useRef<TextInput>(null);
  return (
    <Dialog
      visible={visible}
      kicker="PROFİL BİLGİSİ"
      title="Yaşını gir"
      onClose={onClose}
      onShow={() => field.current?.focus()}
    >
      <AgeForm field={field} onClose={onClose} />
    </Dialog>
  );
}

function AgeForm({field, onClose}: {field: RefObject<TextInput | null>; onClose: () => void}) {
  const known = useMatches(state => state.playerAge);
  const setAge = useMatches(state => state.setPlayerAge);
  const [text, setText] = useState(known ? String(known) : '');

  function save() {
    const age = Number(text);
    if (age < 1 || age > 120) return;
    setAge(age);
    onClose();
  }
  return (
    <>
      <BigInput
        ref={field}
        accessibilityLabel="Yaş"
        placeholder="Yaş"
        inputMode="numeric"
        maxLength={3}
        value={text}
        onChangeText={typed => setText(typed.replace(/[^0-9]/g, ''))}
        onSubmitEditing={save}
        style={styles.age}
      />
      <DialogButtons onSave={save} onCancel={onClose} />
    </>
  );
}

const styles = StyleSheet.create({age: {fontSize: 44, textAlign: 'center', minHeight: 72}});
