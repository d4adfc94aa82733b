/*
 * Paints a fixed 360 by 360 backdrop from a single vector picture, back to front: an opaque dark
 * gradient, two accent glows, two slanted stripes, a faint outline and the ball. Later shapes
 * cover earlier ones, so the dark fill has to stay first. Each glow fades to zero opacity and lets
 * the dark show through beyond its radius.
 */
import {useId} from 'react';
import {StyleSheet} from 'react-native';
import Svg, {Circle, Defs, LinearGradient, RadialGradient, Rect, Stop} from 'react-native-svg';
import {color} from '@/kit/color';

/** Behind the square card: stripes and glows of light, a court line and a ball. */
export function SquareGround() {
  // Keeps the gradient ids apart when several pictures stand on one web page, where url(#…) is
  // looked up in the whole document.
  const id = useId();
  // The stripes run from y -60 to 420 so that, turned by 24 degrees about the centre, their ends
  // still fall outside the square.
  return (
    <Svg width={360} height={360} style={StyleSheet.absoluteFill}>
      <Defs>
        <LinearGradient id={`${id}dark`} x1={0} y1={0} x2={0.6} y2={1}>
          <Stop offset={0} stopColor="#262A30" />
          <Stop offset={1} stopColor="#0C1014" />
        </LinearGradient>
        <RadialGradient id={`${id}top`} cx={0.85} cy={0.05} r={0.7}>
          <Stop offset={0} stopColor={color.accent} stopOpacity={0.28} />
          <Stop offset={1} stopColor={color.accent} stopOpacity={0} />
        </RadialGradient>
        <RadialGradient id={`${id}foot`} cx={0.05} cy={1} r={0.8}>
          <Stop offset={0} stopColor={color.accent} stopOpacity={0.3} />
          <Stop offset={1} stopColor={color.accent} stopOpacity={0} />
        </RadialGradient>
      </Defs>
      <Rect width={360} height={360} fill={`url(#${id}dark)`} />
      <Rect width={360} height={360} fill={`url(#${id}top)`} />
      <Rect width={360} height={360} fill={`url(#${id}foot)`} />
      <Rect x={198} y={-60} width={34} height={480} fill={color.accent} opacity={0.07} transform="rotate(24 180 180)" />
      <Rect
        x={244.8}
        y={-60}
        width={12}
        height={480}
        fill={color.accent}
        opacity={0.1}
        transform="rotate(24 180 180)"
      />
      <Rect
        x={14}
        y={290}
        width={332}
        height={56}
        rx={4}
        fill="none"
        stroke="#FFFFFF"
        strokeOpacity={0.07}
        strokeWidth={2}
      />
      <Circle cx={326} cy={316} r={15} fill={color.accent} />
      <Circle
        cx={326}
        cy={316}
        r={15}
        fill="none"
        stroke="#FFFFFF"
        strokeOpacity={0.6}
        strokeWidth={1.5}
        strokeDasharray="10 30"
      />
    </Svg>
  );
}
