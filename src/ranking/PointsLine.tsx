import {Circle, G, Line} from 'react-native-svg';
import {color} from '@/kit/color';

interface Props {
  /** Of the drawing, from left to right. */
  points: {x: number; y: number}[];
  /** The colour of what falls. */
  fall: string;
}

/** A member's points over time as a line: lime where it rises or stays, with a larger dot where they stand now. */
export function PointsLine({points, fall}: Props) {
  const toneAt = (place: number) => {
    const [before, point] = [points[place - 1], points[place]];
    return before && point && point.y > before.y ? fall : color.accent;
  };
  // Many matches leave their dots little room.
  const room = (points[1]?.x ?? 100) - (points[0]?.x ?? 0);
  const dot = Math.min(3.5, Math.max(1, 0.3 * room));
  return (
    <G>
      {points.slice(1).map((point, place) => (
        <Line
          key={point.x}
          x1={points[place]?.x}
          y1={points[place]?.y}
          x2={point.x}
          y2={point.y}
          stroke={toneAt(place + 1)}
          strokeWidth={2.5}
          strokeLinecap="round"
        />
      ))}
      {points.map((point, place) => (
        <Circle
          key={point.x}
          cx={point.x}
          cy={point.y}
          r={place === points.length - 1 ? 5 : dot}
          fill="#F5F5F5"
          stroke={toneAt(place)}
          strokeWidth={place === points.length - 1 ? 2.5 : Math.min(2.5, dot)}
        />
      ))}
    </G>
  );
}
