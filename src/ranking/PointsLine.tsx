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
          r={place === points.length - 1 ? 5 : 3.5}
          fill="#F5F5F5"
          stroke={toneAt(place)}
          strokeWidth={2.5}
        />
      ))}
    </G>
  );
}
