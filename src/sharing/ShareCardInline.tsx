import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {Pressable} from '@/kit/Pressable';
import {courtFor} from './courtBackgrounds';
import {ShareCard} from './ShareCard';
import {CARD_HEIGHTS, CARD_WIDTH, type ShareCardData} from './shareCardData';

interface Props {
  data: ShareCardData;
  /** The same text always brings the same court behind the match. */
  seed?: string;
  onPress?: () => void;
}

/** The photo card in a list, as wide as its place. */
export function ShareCardInline({data, seed = data.date + data.venue, onPress}: Props) {
  const [width, setWidth] = useState(0);
  const scale = width / CARD_WIDTH;
  const card = (
    <View
      style={[styles.box, {height: width ? CARD_HEIGHTS.photo * scale : CARD_HEIGHTS.photo}]}
      onLayout={event => setWidth(event.nativeEvent.layout.width)}
    >
      {width > 0 && (
        <View style={[styles.card, {transform: [{scale}]}]}>
          <ShareCard data={data} shape="photo" background={courtFor(seed)} />
        </View>
      )}
    </View>
  );
  if (!onPress) return card;
  return (
    <Pressable accessibilityRole="button" accessibilityLabel="Maç sonucu kartı" feedback={false} onPress={onPress}>
      {card}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  box: {overflow: 'hidden', pointerEvents: 'none'},
  card: {width: CARD_WIDTH, height: CARD_HEIGHTS.photo, transformOrigin: 'top left'},
});
