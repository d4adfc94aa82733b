import {type PropsWithChildren, useEffect, useEffectEvent, useRef} from 'react';
import {Platform, type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native';
import {useSystemBack} from './useSystemBack';

interface Props {
  /** Its name for screen readers. */
  label: string;
  /** What the Escape key does, and the phone's back key. */
  onClose?: () => void;
  style?: StyleProp<ViewStyle>;
}

/** Covers what stands before it in the same window, and takes the focus. `Beneath` holds what it covers. */
export function Layer({label, onClose, style, children}: PropsWithChildren<Props>) {
  const layer = useRef<View>(null);
  useSystemBack(onClose);
  const close = useEffectEvent(() => onClose?.());
  useEffect(() => {
    if (Platform.OS !== 'web') return;
    const element = layer.current as unknown as HTMLElement;
    const onKey = ({key}: KeyboardEvent) => key === 'Escape' && close();
    // In the next frame, since a screen that lies over this one may still be leaving.
    const frame = requestAnimationFrame(() => element.focus({preventScroll: true}));
    element.addEventListener('keydown', onKey);
    return () => {
      cancelAnimationFrame(frame);
      element.removeEventListener('keydown', onKey);
    };
  }, []);
  return (
    <View ref={layer} role="dialog" aria-modal aria-label={label} tabIndex={-1} style={[styles.layer, style]}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({layer: {...StyleSheet.absoluteFill, outlineWidth: 0}});
