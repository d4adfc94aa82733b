import type {PropsWithChildren, ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';
import {SafeAreaView} from 'react-native-safe-area-context';
import {color} from '@/kit/color';
import {KeyboardRoom} from '@/kit/KeyboardRoom';
import {TopFade} from '@/kit/TopFade';

interface Props {
  header: ReactNode;
  /** Under the messages, above the keyboard. */
  foot: ReactNode;
}

/** A chat's screen: its header, its messages and what stands at the foot. */
export function ChatPage({header, foot, children}: PropsWithChildren<Props>) {
  return (
    <SafeAreaView edges={['left', 'right', 'bottom']} style={styles.page}>
      {header}
      <KeyboardRoom style={styles.body}>
        <View style={styles.messages}>
          {children}
          <TopFade height={24} />
        </View>
        {foot}
      </KeyboardRoom>
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: color.card},
  body: {flex: 1},
  messages: {flex: 1, backgroundColor: color.page},
});
