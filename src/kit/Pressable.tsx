import type {Ref} from 'react';
import {Platform, type PressableProps, Pressable as SystemPressable, type View} from 'react-native';
import {tickForPress} from './tapFeedback';

interface Props extends PressableProps {
  /** False for what should not tick: the ground behind a sheet, or a control with a tick of its own. */
  feedback?: boolean;
  ref?: Ref<View>;
}

/** The one control that can be tapped: the system's own, with a short tick at each press. */
export function Pressable({feedback = true, onPress, ...props}: Props) {
  const {accessibilityState: state, accessibilityRole: role} = props;
  return (
    <SystemPressable
      // A browser knows these states by their aria names only.
      aria-busy={state?.busy}
      aria-checked={state?.checked}
      aria-expanded={state?.expanded}
      aria-selected={state?.selected}
      {...props}
      accessibilityRole={role === 'imagebutton' && Platform.OS === 'web' ? 'button' : role}
      onPress={
        onPress &&
        (event => {
          if (feedback && !props.disabled) tickForPress();
          onPress(event);
        })
      }
    />
  );
}
