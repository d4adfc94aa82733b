import {StyleSheet, Text} from 'react-native';
import {Font} from '@/kit/Font';
import {glass, glassText} from '@/kit/glass';
import {Ic} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';

export function SignOutButton({label, onPress}: {label: string; onPress: () => void}) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel="Çıkış yap"
      style={({pressed}) => [styles.button, pressed && styles.pressed]}
      onPress={onPress}
    >
      <Text style={styles.text}>
        <Ic name="log-out-outline" size={16} />
        {`  ${label}`}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    ...glass.danger,
    minHeight: 50,
    alignItems: 'center',
    justifyContent: 'center',
    marginTop: 10,
    borderRadius: 25,
    boxShadow: 'none',
  },
  pressed: {transform: [{scale: 0.98}]},
  text: {fontFamily: Font.bold, fontSize: 15, color: glassText.danger},
});
