import {StyleSheet, Text} from 'react-native';
import {color} from '@/kit/color';
import {Ic} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';

/** Leads down to a message that came while the member was reading further up. */
export const NewsButton = ({onPress}: {onPress: () => void}) => (
  <Pressable accessibilityRole="button" accessibilityLabel="Yeni mesaja git" style={styles.button} onPress={onPress}>
    <Text style={styles.icon}>
      <Ic name="arrow-down" size={20} />
    </Text>
  </Pressable>
);

const styles = StyleSheet.create({
  button: {
    position: 'absolute',
    right: 14,
    bottom: 12,
    width: 44,
    height: 44,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: color.accent,
    boxShadow: '0px 4px 12px rgba(0,0,0,0.4)',
  },
  icon: {color: color.onAccent},
});
