import {StyleSheet, View} from 'react-native';
import Svg, {Defs, LinearGradient, Rect, Stop} from 'react-native-svg';

interface Props {
  /** Names the gradient; no other on the screen may have it. */
  id: string;
  /** The ground's red, green and blue: "12,16,20". */
  color?: string;
  /** How far the fade hangs below its parent. */
  extra?: number;
  /** Thin from the start and all the way, for a photo that should show through. */
  soft?: boolean;
}

const HARD = [
  [0, 1],
  [0.6, 1],
  [0.8, 0.7],
  [1, 0],
] as const;
const SOFT = [
  [0, 0.8],
  [0.35, 0.55],
  [0.7, 0.2],
  [1, 0],
] as const;

/** Fills a header from the ground's colour at the top to clear at the bottom, so that what lies under it fades away. */
export function HeaderFade({id, color = '12,16,20', extra = 40, soft = false}: Props) {
  return (
    <View style={[styles.fade, {bottom: -extra}]}>
      <Svg width="100%" height="100%" viewBox="0 0 10 100" preserveAspectRatio="none">
        <Defs>
          <LinearGradient id={id} x1="0" y1="0" x2="0" y2="1">
            {(soft ? SOFT : HARD).map(([offset, opacity]) => (
              <Stop key={offset} offset={offset} stopColor={`rgb(${color})`} stopOpacity={opacity} />
            ))}
          </LinearGradient>
        </Defs>
        <Rect width="10" height="100" fill={`url(#${id})`} />
      </Svg>
    </View>
  );
}

const styles = StyleSheet.create({
  fade: {position: 'absolute', top: 0, left: 0, right: 0, pointerEvents: 'none'},
});
