import {StyleSheet, Text, View} from 'react-native';
import {color} from './color';
import {Font} from './Font';

/** A few facts, each in a word. */
export const Tags = ({tags}: {tags: string[]}) => (
  <View style={styles.row}>
    {tags.map(tag => (
      <Text key={tag} style={styles.tag}>
        {tag}
      </Text>
    ))}
  </View>
);

const styles = StyleSheet.create({
  row: {flexDirection: 'row', flexWrap: 'wrap', gap: 8},
  tag: {
    overflow: 'hidden',
    paddingHorizontal: 11,
    paddingVertical: 5,
    borderRadius: 13,
    fontFamily: Font.semibold,
    fontSize: 12.5,
    color: color.text,
    backgroundColor: color.fill,
  },
});
