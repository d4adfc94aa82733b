import {memo} from 'react';
import Svg, {Defs, Line, LinearGradient, RadialGradient, Rect, Stop} from 'react-native-svg';
import {color} from '@/kit/color';

/** A court from above at night, the net across the middle. */
export const CourtArt = memo(function CourtArt({width, height}: {width: number; height: number}) {
  return (
    <Svg width={width} height={height} viewBox="0 0 100 108" preserveAspectRatio="none">
      <Defs>
        <LinearGradient id="court-ground" x1="0" y1="0" x2="1" y2="1">
          <Stop offset={0} stopColor="#101418" />
          <Stop offset={1} stopColor="#0E1115" />
        </LinearGradient>
        <LinearGradient id="court-surface" x1="0" y1="0" x2="0" y2="1">
          <Stop offset={0} stopColor="#181C22" />
          <Stop offset={0.5} stopColor="#14181D" />
          <Stop offset={1} stopColor="#181C22" />
        </LinearGradient>
        <RadialGradient id="court-light" cx="0.5" cy="0.35" r="0.75">
          <Stop offset={0} stopColor={color.accent} stopOpacity={0.06} />
          <Stop offset={1} stopColor="#FFFFFF" stopOpacity={0} />
        </RadialGradient>
      </Defs>
      <Rect
        x={0.4}
        y={0.4}
        width={99.2}
        height={107.2}
        rx={6}
        fill="url(#court-ground)"
        stroke={color.accent}
        strokeOpacity={0.25}
        strokeWidth={0.5}
      />
      <Rect x={9} y={7} width={82} height={94} fill="url(#court-surface)" stroke={color.accent} strokeWidth={0.9} />
      {LINES.map(([x1, y1, x2, y2]) => (
        <Line key={`${x1} ${y1}`} x1={x1} y1={y1} x2={x2} y2={y2} stroke={color.accent} strokeWidth={0.6} />
      ))}
      <Rect x={5} y={54.3} width={90} height={1.6} fill="#000000" fillOpacity={0.25} />
      <Rect x={5} y={53.2} width={90} height={1.6} fill="#E8E8E8" />
      <Rect width={100} height={108} rx={6} fill="url(#court-light)" />
    </Svg>
  );
});

/** Singles sidelines, service lines, the line between the service boxes and the marks on the baselines */
const LINES = [
  [18, 7, 18, 101],
  [82, 7, 82, 101],
  [18, 29, 82, 29],
  [18, 79, 82, 79],
  [50, 29, 50, 79],
  [50, 7, 50, 9],
  [50, 99, 50, 101],
] as const;
