import {Platform, View, type ViewStyle} from 'react-native';

interface Props {
  color: readonly [number, number, number];
  /** How many points of the fade are worked out; it runs evenly from one to the next. */
  count: number;
  /** The opacity at the point that lies `down` (0 at the top, 1 at the bottom) in the fade. */
  alpha: (down: number) => number;
}

/** A fade from the top of its parent to the bottom. */
export function Bands({color, count, alpha}: Props) {
  const points = Array.from({length: count}, (_, point) => alpha(point / (count - 1)).toFixed(3));
  const fade = `linear-gradient(${points.map(opacity => `rgba(${color.join(',')},${opacity})`).join(', ')})`;
  return <View style={[{flex: 1}, Platform.OS === 'web' ? inBrowser(fade) : {experimental_backgroundImage: fade}]} />;
}

/** The name of the same style there, which the types don't know. */
const inBrowser = (backgroundImage: string) => ({backgroundImage}) as ViewStyle;
