import Svg, {Circle, Line, Path, Rect} from 'react-native-svg';
import {color} from '@/kit/color';

/** A magnifier with a ball in it. */
export function SearchIcon() {
  return (
    <Svg width={44} height={44} viewBox="0 0 44 44" fill="none" stroke={color.accent} strokeWidth={3}>
      <Circle cx={19} cy={19} r={14} />
      <Line x1={29.5} y1={29.5} x2={39} y2={39} strokeWidth={4.5} strokeLinecap="round" />
      <Path d="M9 15c6 0 10 5 9 17M29 23c-6 0-10-5-9-17" strokeWidth={2} />
    </Svg>
  );
}

/** A court from above, with a ball on it. */
export function CourtIcon() {
  return (
    <Svg width={44} height={44} viewBox="0 0 44 44" fill="none" stroke="#FFFFFF" strokeWidth={2}>
      <Rect x={7} y={3} width={30} height={38} rx={2} />
      <Path d="M12 3v38M32 3v38M12 13h20M12 31h20M22 13v18" strokeWidth={1.4} />
      <Line x1={4} y1={22} x2={40} y2={22} strokeWidth={2.4} />
      <Circle cx={27} cy={35} r={4} fill={color.accent} stroke="none" />
    </Svg>
  );
}
