import {StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {goBack} from '@/kit/goBack';
import {Ic} from '@/kit/Ic';
import {PeltoBrand} from '@/kit/PeltoBrand';
import {Pressable} from '@/kit/Pressable';

/** Above the pages of polls: the app's name, and the way back under it. */
export function PollHeader({brand = true}: {brand?: boolean}) {
  return (
    <View style={styles.header}>
      {brand && <PeltoBrand compact />}
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="Geri"
        hitSlop={8}
        style={styles.back}
        onPress={() => goBack()}
      >
        <Text style={styles.icon}>
          <Ic name="chevron-back" size={26} />
        </Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  header: {alignItems: 'flex-start', paddingTop: 10, paddingHorizontal: 18},
  back: {width: 44, height: 40, marginLeft: -10, alignItems: 'center', justifyContent: 'center'},
  icon: {color: color.text},
});
