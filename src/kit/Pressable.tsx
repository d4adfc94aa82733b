import {type Ref, useImperativeHandle, useRef} from 'react';
import {Platform, type PressableProps, Pressable as SystemPressable, type View} from 'react-native';
import {tapTime, useSteady} from './steady';
import {tickForPress} from './tapFeedback';

interface Props extends PressableProps {
  /** False for what should not tick: the ground behind a sheet, or a control with a tick of its own. */
  feedback?: boolean;
  /**
   * Whether it takes taps as fast as they come: what is tapped in a row or can be tapped back. So does what shows whether
   * it is chosen or open; give it `false` where that decides something.
   */
  quick?: boolean;
  ref?: Ref<View>;
}

/**
 * The one control that can be tapped: the system's own, with a short tick at each press. It takes one tap at a time, and
 * none that was meant for what stood there before.
 */
export function Pressable({feedback = true, quick, onPress, ref, ...props}: Props) {
  const {accessibilityState: state, accessibilityRole: role} = props;
  const element = useRef<View>(null);
  useImperativeHandle(ref, () => element.current as View, []);
  const takesTap = useSteady(element);
  const showsChoice = (state?.selected ?? state?.checked ?? state?.expanded) !== undefined;
  return (
    <SystemPressable
      // A browser knows these states by their aria names only.
      aria-busy={state?.busy}
      aria-checked={state?.checked}
      aria-expanded={state?.expanded}
      {...{[role === 'button' ? 'aria-pressed' : 'aria-selected']: state?.selected}}
      {...props}
      ref={element}
      accessibilityRole={role === 'imagebutton' && Platform.OS === 'web' ? 'button' : role}
      onPress={
        onPress &&
        (event => {
          if (!takesTap(tapTime(event), quick ?? showsChoice)) return event.preventDefault();
          if (feedback && !props.disabled) tickForPress();
          onPress(event);
        })
      }
    />
  );
}
