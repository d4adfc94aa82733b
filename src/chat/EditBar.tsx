import {StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';

/** Over the composer while a message is being changed. */
export function EditBar({onCancel}: {onCancel: () => void}) {
  return (
    <View style={styles.bar}>
      <Text style={styles.text}>
        <Ic name="pencil" size={14} />
        {'  Mesajı düzenliyorsun'}
      </Text>
      <Pressable accessibilityRole="button" accessibilityLabel="Düzenlemeyi iptal et" hitSlop={12} onPress={onCancel}>
        <Text style={styles.close}>
          <Ic name="close" size={20} />
        </Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 18,
    paddingTop: 10,
    paddingBottom: 2,
    backgroundColor: color.card,
  },
  text: {fontFamily: Font.semibold, fontSize: 13.5, color: color.accent},
  close: {color: color.soft},
});
