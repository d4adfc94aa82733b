import type {Href} from 'expo-router';
import {StyleSheet, Text} from 'react-native';
import {goBack} from '@/kit/goBack';
import {Ic} from '@/kit/Ic';
import {P} from '@/kit/P';
import {Pressable} from '@/kit/Pressable';

/** The round way back on a tournament's pages; to `parent` when a link opened the page. */
export const BackButton = ({parent}: {parent: Href}) => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel="Geri"
    hitSlop={6}
    style={styles.disc}
    onPress={() => goBack(parent)}
  >
    <Text style={styles.icon}>
      <Ic name="chevron-back" size={22} />
    </Text>
  </Pressable>
);

const styles = StyleSheet.create({
  disc: {
    width: 40,
    height: 40,
    borderRadius: 20,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: P.card2,
  },
  icon: {color: P.text},
});
