import {View} from 'react-native';

interface Props {
  color: readonly [number, number, number];
  count: number;
  /** The opacity of a band, which lies `down` (0 at the top, 1 at the bottom) in the fade. */
  alpha: (down: number) => number;
}

/** A fade made of flat bands that share the height of their parent. */
export function Bands({color, count, alpha}: Props) {
  return Array.from({length: count}, (_, band) => {
    const opacity = alpha(band / (count - 1)).toFixed(3);
    // biome-ignore lint/suspicious/noArrayIndexKey: a band is its place
    return <View key={band} style={{flex: 1, backgroundColor: `rgba(${color.join(',')},${opacity})`}} />;
  });
}
