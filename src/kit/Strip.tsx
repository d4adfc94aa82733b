import {type PropsWithChildren, useEffect, useRef, useState} from 'react';
import {ScrollView, StyleSheet, View} from 'react-native';

const GAP = 7;

interface Props {
  /** Of one cell. */
  width: number;
  /** The place that comes to the middle; -1 moves nothing. */
  chosen: number;
}

/** One choice after another in a row that scrolls sideways, with the chosen one in the middle. */
export function Strip({width, chosen, children}: PropsWithChildren<Props>) {
  const strip = useRef<ScrollView>(null);
  const [room, setRoom] = useState(0);
  useEffect(() => {
    if (room && chosen >= 0) strip.current?.scrollTo({x: Math.max(0, chosen * (width + GAP) - (room - width) / 2)});
  }, [room, chosen, width]);
  return (
    <ScrollView
      ref={strip}
      horizontal
      role="radiogroup"
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      onLayout={({nativeEvent}) => setRoom(nativeEvent.layout.width)}
    >
      <View style={styles.cells}>{children}</View>
    </ScrollView>
  );
}

const styles = StyleSheet.create({cells: {flexDirection: 'row', gap: GAP, paddingRight: 4}});
