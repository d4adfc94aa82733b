import {StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Ic} from '@/kit/Ic';
import {MemberPhoto} from '@/kit/MemberPhoto';

/** A group's round photo, or the sign of a group. */
export function GroupPhoto({url, size}: {url: string | null; size: number}) {
  if (url) return <MemberPhoto name={null} url={url} size={size} />;
  return (
    <View style={[styles.disc, {width: size, height: size, borderRadius: size / 2}]}>
      <Text style={styles.icon}>
        <Ic name="people" size={size * 0.43} />
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  disc: {alignItems: 'center', justifyContent: 'center', backgroundColor: '#2A2F36', pointerEvents: 'none'},
  icon: {color: color.accent},
});
