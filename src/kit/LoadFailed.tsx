import {StyleSheet, Text, View} from 'react-native';
import {color} from './color';
import {Font} from './Font';
import {Notice} from './Notice';
import {Pressable} from './Pressable';
import {space} from './space';

interface Props {
  message: string;
  onRetry: () => void;
  /** One line, for a card among others. */
  small?: boolean;
}

/** In place of content that could not be loaded. What is on the screen already stays there when a later load fails. */
export function LoadFailed({message, onRetry, small = false}: Props) {
  if (!small) {
    return <Notice icon="cloud-offline-outline" title={message} actionLabel="Tekrar dene" onAction={onRetry} />;
  }
  return (
    <View style={styles.line}>
      <Text style={styles.message}>{message}</Text>
      <Pressable accessibilityRole="button" hitSlop={12} onPress={onRetry}>
        <Text style={styles.retry}>Tekrar dene</Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  line: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: space.md, rowGap: space.xs},
  message: {flexGrow: 1, fontFamily: Font.regular, fontSize: 14.5, lineHeight: 21, color: color.soft},
  retry: {fontFamily: Font.bold, fontSize: 14.5, lineHeight: 21, color: color.accent},
});
