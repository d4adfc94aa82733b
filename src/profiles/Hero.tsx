import type {PropsWithChildren, ReactNode} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';

interface Props {
  name: string;
  /** Stands above the name; null when the photo behind the page shows there. */
  portrait: ReactNode;
}

/** The head of a profile. It leaves the upper part of the page to the member's photo, if there is one. */
export function Hero({name, portrait, children}: PropsWithChildren<Props>) {
  return (
    <View style={!portrait && styles.underPhoto}>
      {portrait}
      <Text role="heading" numberOfLines={2} style={styles.name}>
        {name}
      </Text>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  underPhoto: {minHeight: 380, justifyContent: 'flex-end'},
  name: {
    fontFamily: Font.displayBlack,
    fontSize: 34,
    lineHeight: 38,
    color: color.text,
    textAlign: 'center',
    textShadowColor: 'rgba(0,0,0,0.5)',
    textShadowRadius: 12,
  },
});
