import {StyleSheet, Text} from 'react-native';
import {Font} from '@/kit/Font';
import {Pressable} from '@/kit/Pressable';
import {SKY} from './lessons';

interface Props {
  label: string;
  onPress: () => void;
  busy?: boolean;
  /** "danger" takes something away. */
  kind?: 'solid' | 'ghost' | 'danger';
}

export function SubmitButton({label, onPress, busy = false, kind = 'solid'}: Props) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityState={{busy, disabled: busy}}
      disabled={busy}
      style={({pressed}) => [styles.button, looks[kind], (pressed || busy) && styles.dimmed]}
      onPress={onPress}
    >
      <Text style={[styles.text, {color: looks[kind].color}]}>{busy ? 'Bekle…' : label}</Text>
    </Pressable>
  );
}

const looks = {
  solid: {backgroundColor: 'rgba(127,211,255,0.16)', borderColor: SKY, color: SKY},
  ghost: {backgroundColor: 'transparent', borderColor: 'rgba(255,255,255,0.28)', color: '#FFFFFF'},
  danger: {backgroundColor: 'transparent', borderColor: '#FF8A9B', color: '#FF8A9B'},
};

const styles = StyleSheet.create({
  button: {height: 54, alignItems: 'center', justifyContent: 'center', borderRadius: 27, borderWidth: 1},
  dimmed: {opacity: 0.7},
  text: {fontFamily: Font.bold, fontSize: 16},
});
