import {StyleSheet, Text} from 'react-native';
import {color} from '@/kit/color';
import {Ic} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';

/** The round button that opens the report-and-block menu; `light` over photos and headers. */
export function MoreButton({onPress, light = false}: {onPress: () => void; light?: boolean}) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel="Diğer seçenekler: şikâyet et, engelle"
      hitSlop={8}
      onPress={onPress}
      style={({pressed}) => [styles.button, light && styles.light, pressed && styles.pressed]}
    >
      <Text style={light ? styles.lightIcon : styles.icon}>
        <Ic name="ellipsis-horizontal" size={18} />
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    width: 34,
    height: 34,
    borderRadius: 17,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: color.line,
    backgroundColor: color.card,
  },
  light: {borderColor: 'rgba(255,255,255,0.4)', backgroundColor: 'rgba(255,255,255,0.08)'},
  pressed: {opacity: 0.7},
  icon: {color: '#A8A8A8'},
  lightIcon: {color: color.text},
});
