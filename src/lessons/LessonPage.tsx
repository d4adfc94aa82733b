import type {Href} from 'expo-router';
import type {PropsWithChildren} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {SafeAreaView} from 'react-native-safe-area-context';
import {BackButton} from '@/kit/BackButton';
import {Font} from '@/kit/Font';
import {FormScroll} from '@/kit/FormScroll';

interface Props {
  title: string;
  /** Where the back control leads when a link opened the page. */
  fallback?: Href;
}

/** The frame of the pages about lessons: the way back, the title and a scrolling column. */
export function LessonPage({title, fallback = '/pelto-lesson', children}: PropsWithChildren<Props>) {
  return (
    <SafeAreaView edges={['top']} style={styles.page}>
      <View style={styles.header}>
        <BackButton disc parent={fallback} />
        <Text numberOfLines={1} role="heading" style={styles.title}>
          {title}
        </Text>
      </View>
      <FormScroll style={styles.column}>{children}</FormScroll>
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: '#061A2B'},
  header: {flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 16, paddingVertical: 8},
  title: {flex: 1, fontFamily: Font.bold, fontSize: 20, color: '#FFFFFF'},
  column: {flexGrow: 1, gap: 12, paddingHorizontal: 16, paddingTop: 8, paddingBottom: 56},
});
