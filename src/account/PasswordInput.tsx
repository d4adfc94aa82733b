import {type Ref, useImperativeHandle, useRef, useState} from 'react';
import {StyleSheet, Text, type TextInput, type TextInputProps, View} from 'react-native';
import {BigInput} from '@/kit/BigInput';
import {color} from '@/kit/color';
import {Ic} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';

/** A large field for a password, with an eye that shows what was typed. */
export function PasswordInput({ref, style, ...props}: TextInputProps & {ref?: Ref<TextInput>}) {
  const field = useRef<TextInput>(null);
  useImperativeHandle(ref, () => field.current as TextInput);
  const [shown, setShown] = useState(false);
  function toggle() {
    setShown(!shown);
    field.current?.focus(); // in a browser the eye has just taken it
  }
  return (
    <View>
      <BigInput placeholder="••••••" {...props} ref={field} secureTextEntry={!shown} style={[styles.input, style]} />
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={shown ? 'Şifreyi gizle' : 'Şifreyi göster'}
        onPress={toggle}
        style={styles.eye}
      >
        <Text style={styles.icon}>
          <Ic name={shown ? 'eye-off-outline' : 'eye-outline'} size={20} />
        </Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  input: {paddingRight: 48, letterSpacing: 2},
  eye: {position: 'absolute', right: -12, top: 0, bottom: 0, width: 48, alignItems: 'center', justifyContent: 'center'},
  icon: {color: color.soft},
});
