import {type Ref, useState} from 'react';
import {StyleSheet, Text, type TextInput, type TextInputProps, View} from 'react-native';
import {color} from '@/kit/color';
import {Ic} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {BigInput} from './BigInput';

/** A large field for a password, with an eye that shows what was typed. */
export function PasswordInput({style, ...props}: TextInputProps & {ref?: Ref<TextInput>}) {
  const [shown, setShown] = useState(false);
  return (
    <View>
      <BigInput placeholder="••••••" {...props} secureTextEntry={!shown} style={[styles.input, style]} />
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={shown ? 'Şifreyi gizle' : 'Şifreyi göster'}
        onPress={() => setShown(!shown)}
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
