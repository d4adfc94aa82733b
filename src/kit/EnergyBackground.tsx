import {StyleSheet, View} from 'react-native';
import Animated, {cubicBezier, useReducedMotion} from 'react-native-reanimated';
import Svg, {Defs, Line, LinearGradient, RadialGradient, Rect, Stop} from 'react-native-svg';
import {ENERGY} from './ENERGY';

/** A dark ground with the faint lines of a court and three glows that drift slowly. */
export function EnergyBackground() {
  return (
    <View style={styles.ground}>
      <Svg width="100%" height="100%">
        <Defs>
          <LinearGradient id="energy-bg" x1="0" y1="0" x2="0.4" y2="1">
            <Stop offset={0} stopColor="#16191D" />
            <Stop offset={0.5} stopColor={ENERGY.deep} />
            <Stop offset={1} stopColor="#0A0D11" />
          </LinearGradient>
        </Defs>
        <Rect width="100%" height="100%" fill="url(#energy-bg)" />
        <CourtLine x1="12%" y1="58%" x2="88%" y2="58%" />
        <CourtLine x1="50%" y1="58%" x2="50%" y2="100%" />
        <CourtLine x1="12%" y1="58%" x2="-10%" y2="100%" />
        <CourtLine x1="88%" y1="58%" x2="110%" y2="100%" />
      </Svg>
      <Orb color={ENERGY.neon} size={340} x={85} y={18} dx={-40} dy={30} duration={5200} />
      <Orb color={ENERGY.teal} size={380} x={10} y={62} dx={50} dy={-40} duration={6400} />
      <Orb color="#8B8E92" size={300} x={70} y={92} dx={-30} dy={-25} duration={5800} />
    </View>
  );
}

function CourtLine(ends: {x1: string; y1: string; x2: string; y2: string}) {
  return <Line {...ends} stroke="#FFFFFF" strokeOpacity={0.06} strokeWidth={2} />;
}

interface OrbProps {
  color: string;
  size: number;
  /** Where its centre lies, in percent of the ground. */
  x: number;
  y: number;
  /** How far it drifts. */
  dx: number;
  dy: number;
  /** The time of one way. */
  duration: number;
}

function Orb({color, size, x, y, dx, dy, duration}: OrbProps) {
  const still = useReducedMotion();
  const id = `orb-${color.slice(1)}-${size}`;
  const drift = {
    animationName: {
      from: {transform: [{translateX: 0}, {translateY: 0}]},
      to: {transform: [{translateX: dx}, {translateY: dy}]},
    },
    animationDuration: duration,
    animationTimingFunction: SINE,
    animationIterationCount: 'infinite',
    animationDirection: 'alternate',
  } as const;
  return (
    <Animated.View
      style={[
        styles.orb,
        {width: size, height: size, left: `${x}%`, top: `${y}%`, marginLeft: -size / 2, marginTop: -size / 2},
        !still && drift,
      ]}
    >
      <Svg width={size} height={size}>
        <Defs>
          <RadialGradient id={id} cx="0.5" cy="0.5" r="0.5">
            <Stop offset={0} stopColor={color} stopOpacity={0.3} />
            <Stop offset={1} stopColor={color} stopOpacity={0} />
          </RadialGradient>
        </Defs>
        <Rect width={size} height={size} fill={`url(#${id})`} />
      </Svg>
    </Animated.View>
  );
}

const SINE = cubicBezier(0.37, 0, 0.63, 1);

const styles = StyleSheet.create({
  ground: {...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none'},
  orb: {position: 'absolute'},
});
