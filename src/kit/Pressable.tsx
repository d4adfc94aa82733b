import {type Ref, useImperativeHandle, useRef} from 'react';
import {Platform, type PressableProps, Pressable as SystemPressable, type View} from 'react-native';
import {useSteady} from './steady';
import {tickForPress} from './tapFeedback';

interface Props extends PressableProps {
  /** False for what should not tick: the ground behind a sheet, or a control with a tick of its own. */
  feedback?: boolean;
  /**
   * Whether it takes taps as fast as they come: what is tapped in a row or can be tapped back. So does what shows whether
   * it is chosen or open; give it `false` where that decides something.
   */
  quick?: boolean;
  /** Whether every screen has it in the same place: the way back, the dock's tabs. A new screen takes it sooner. */
  known?: boolean;
  ref?: Ref<View>;
}

/**
 * The one control that can be tapped: the system's own, with a short tick at each press. It takes one tap at a time, and
 * none that was meant for what stood there before.
 */
export function Pressable({feedback = true, quick, known = false, onPress, ref, ...props}: Props) {
  const {accessibilityState: state, accessibilityRole: role} = props;
  const element = useRef<View>(null);
  useImperativeHandle(ref, () => element.current as View, []);
  const showsChoice = (state?.selected ?? state?.checked ?? state?.expanded) !== undefined;
  const takesPress = useSteady(element, {quick: quick ?? showsChoice, known});
  return (
    <SystemPressable
      // A browser knows these states by their aria names only.
      aria-busy={state?.busy}
      aria-checked={state?.checked}
      aria-expanded={state?.expanded}
      {...{[role === 'button' ? 'aria-pressed' : 'aria-selected']: state?.selected}}
      // Android else fades the ground and the letters one by one, and the ground shines through.
      needsOffscreenAlphaCompositing={Boolean(props.disabled)}
      {...props}
      ref={element}
      accessibilityRole={role === 'imagebutton' && Platform.OS === 'web' ? 'button' : role}
      onPress={
        onPress &&
        (event => {
          if (!takesPress(event)) return event.preventDefault();
          if (feedback && !props.disabled) tickForPress();
          onPress(event);
        })
      }
    />
  );
}

if (Platform.OS === 'web') {
  // By itself, a browser presses a button again and again while Enter is held, and scrolls by Space on a tab or a radio.
  const onKey = (event: KeyboardEvent) => {
    const control = event.target as HTMLElement;
    const chooses = event.key === ' ' && control.matches('[role=tab], [role=radio], [role=checkbox]');
    const repeats = event.repeat && event.key === 'Enter' && control.matches('button, a');
    if (chooses || repeats) event.preventDefault();
    if (chooses && !event.repeat) control.click();
  };
  document.addEventListener('keydown', onKey, {capture: true});
}
