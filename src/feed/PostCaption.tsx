import {useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Pressable} from '@/kit/Pressable';
import {isLong} from './postTexts';

interface Props {
  author: string;
  body: string;
  onAuthor: () => void;
}

/** What the author wrote, folded to two lines when it is long. */
export function PostCaption({author, body, onAuthor}: Props) {
  const [open, setOpen] = useState(false);
  const folded = !open && isLong(body);
  const unfold = () => setOpen(true);
  return (
    <View>
      <Text numberOfLines={folded ? 2 : undefined} style={styles.text} onPress={folded ? unfold : undefined}>
        <Text style={styles.author} onPress={onAuthor}>
          {author}
        </Text>
        {`  ${body}`}
      </Text>
      {folded && (
        <Pressable accessibilityRole="button" hitSlop={6} style={styles.more} onPress={unfold}>
          <Text style={styles.moreText}>devamı</Text>
        </Pressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  text: {fontFamily: Font.regular, fontSize: 15.5, lineHeight: 22, color: color.soft},
  author: {fontFamily: Font.bold, color: color.text},
  more: {alignSelf: 'flex-start'},
  moreText: {fontFamily: Font.semibold, fontSize: 14.5, lineHeight: 22, color: color.faint},
});
