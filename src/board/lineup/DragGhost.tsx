import {StyleSheet} from 'react-native';
import Animated, {useAnimatedStyle, useDerivedValue, withSpring} from 'react-native-reanimated';
import {color} from '@/kit/color';
import {MemberPhoto} from '@/kit/MemberPhoto';
import type {LineupJoiner} from './lineup';
import type {LineupDrag} from './lineupDrag';

const SIZE = 72;

/** The piece under the finger, above everything on the sheet. */
export function DragGhost({joiner, drag}: {joiner: LineupJoiner | undefined; drag: LineupDrag}) {
  const scale = useDerivedValue(() => withSpring(drag.active.get() ? 1.12 : 0.6));
  const appearing = useAnimatedStyle(() => ({opacity: drag.active.get() ? 1 : 0}));
  const following = useAnimatedStyle(() => ({
    transform: [{translateX: drag.x.get() - SIZE / 2}, {translateY: drag.y.get() - SIZE / 2}, {scale: scale.get()}],
  }));
  return (
    <Animated.View aria-hidden style={[styles.ghost, appearing, following]}>
      {joiner && <MemberPhoto dark name={joiner.name} url={joiner.avatar} size={SIZE - 6} />}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  ghost: {
    position: 'absolute',
    top: 0,
    left: 0,
    width: SIZE,
    height: SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: SIZE / 2,
    backgroundColor: color.accent,
    boxShadow: '0px 0px 20px rgba(221,244,0,0.7)',
    pointerEvents: 'none',
  },
});
