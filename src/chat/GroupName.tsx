import {useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {cutText} from '@/kit/cutText';
import {Field} from '@/kit/Field';
import {Font} from '@/kit/Font';
import {LimePill} from '@/kit/LimePill';
import {LONGEST_GROUP_NAME} from './groups';

interface Props {
  name: string;
  onSave: (name: string) => Promise<unknown>;
}

export function GroupName({name, onSave}: Props) {
  const [text, setText] = useState(name);
  const [saving, setSaving] = useState(false);
  async function save() {
    setSaving(true);
    await onSave(text);
    setSaving(false);
  }
  return (
    <View style={styles.form}>
      <Text role="heading" style={styles.title}>
        Grup adı
      </Text>
      <Field
        autoFocus
        value={text}
        onChange={next => setText(cutText(next, LONGEST_GROUP_NAME))}
        placeholder="Yeni ad"
      />
      <LimePill busy={saving} onPress={save}>
        Kaydet
      </LimePill>
    </View>
  );
}

const styles = StyleSheet.create({
  form: {gap: 14, paddingHorizontal: 4},
  title: {fontFamily: Font.displayBlack, fontSize: 22, color: color.text},
});
