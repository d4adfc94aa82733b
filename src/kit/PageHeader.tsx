import type {ReactNode} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {SafeAreaView} from 'react-native-safe-area-context';
import {BackButton, type BackProps} from './BackButton';
import {color} from './color';
import {Font} from './Font';
import {Pressable} from './Pressable';

interface Props extends BackProps {
  title: string;
  /** Before the title, for example whom a chat is with. */
  picture?: ReactNode;
  /** A line under the title. */
  subtitle?: ReactNode;
  /** How many lines it may take. */
  subtitleLines?: number;
  /** What a press on the picture and the title does, and how it is called. */
  action?: {label: string; onPress: () => void};
  /** At the right end. */
  right?: ReactNode;
}

/** The bar of a stacked screen: the way back and the title, clear of the status bar. */
export function PageHeader({title, picture, subtitle, subtitleLines = 1, action, right, ...back}: Props) {
  const name = (
    <>
      {picture}
      <View style={[styles.copy, picture != null && styles.besidePicture]}>
        <Text numberOfLines={1} role="heading" style={styles.title}>
          {title}
        </Text>
        {subtitle && (
          <Text numberOfLines={subtitleLines} style={styles.subtitle}>
            {subtitle}
          </Text>
        )}
      </View>
    </>
  );
  return (
    <SafeAreaView edges={['top']} style={styles.bar}>
      <BackButton {...back} />
      {action ? (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={action.label}
          style={styles.name}
          onPress={action.onPress}
        >
          {name}
        </Pressable>
      ) : (
        name
      )}
      {right}
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingVertical: 8,
    paddingLeft: 8,
    paddingRight: 16,
    backgroundColor: color.card,
  },
  name: {flex: 1, minWidth: 0, flexDirection: 'row', alignItems: 'center'},
  copy: {flex: 1, minWidth: 0},
  besidePicture: {marginLeft: 8},
  title: {fontFamily: Font.bold, fontSize: 19, color: color.text},
  subtitle: {fontFamily: Font.regular, fontSize: 13, color: color.faint},
});
