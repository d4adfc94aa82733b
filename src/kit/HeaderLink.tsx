import {StyleSheet, Text} from 'react-native';
import {color} from './color';
import {Font} from './Font';
import {Ic} from './Ic';
import {Pressable} from './Pressable';

interface Props {
  label: string;
  /** What a screen reader says where the label is too short. */
  name?: string;
  onPress: () => void;
}

/** At the right end of a page's header: adds something to what the page lists. */
export const HeaderLink = ({label, name = label, onPress}: Props) => (
  <Pressable accessibilityRole="button" accessibilityLabel={name} hitSlop={6} style={styles.link} onPress={onPress}>
    <Text style={styles.text}>
      <Ic name="add" size={15} /> {label}
    </Text>
  </Pressable>
);

const styles = StyleSheet.create({
  link: {
    height: 38,
    justifyContent: 'center',
    paddingHorizontal: 13,
    borderRadius: 19,
    borderWidth: 1,
    borderColor: color.accent,
  },
  text: {fontFamily: Font.bold, fontSize: 13, color: color.accent},
});
