import type {Href} from 'expo-router';
import type {ReactNode} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {SafeAreaView} from 'react-native-safe-area-context';
import {color} from './color';
import {Font} from './Font';
import {goBack} from './goBack';
import {Ic} from './Ic';
import {Pressable} from './Pressable';

interface Props {
  title: string;
  /** Before the title, for example whom a chat is with. */
  picture?: ReactNode;
  /** A line under the title. */
  subtitle?: ReactNode;
  /** How many lines it may take. */
  subtitleLines?: number;
  /** Where the back control leads when a link opened the screen; the feed if nothing is given. */
  parent?: Href;
  /** What a press on the picture and the title does, and how it is called. */
  action?: {label: string; onPress: () => void};
  /** At the right end. */
  right?: ReactNode;
}

/** The bar of a stacked screen: the way back and the title, clear of the status bar. */
export function PageHeader({title, picture, subtitle, subtitleLines = 1, parent, action, right}: Props) {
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
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="Geri"
        style={styles.back}
        onPress={() => goBack(parent)}
      >
        <Text style={styles.icon}>
          <Ic name="chevron-back" size={24} />
        </Text>
      </Pressable>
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
  back: {width: 40, height: 40, alignItems: 'center', justifyContent: 'center'},
  icon: {color: color.text},
  name: {flex: 1, minWidth: 0, flexDirection: 'row', alignItems: 'center'},
  copy: {flex: 1, minWidth: 0},
  besidePicture: {marginLeft: 8},
  title: {fontFamily: Font.bold, fontSize: 19, color: color.text},
  subtitle: {fontFamily: Font.regular, fontSize: 13, color: color.faint},
});
