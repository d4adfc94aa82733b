import {useEffect, useEffectEvent, useLayoutEffect} from 'react';
import {type ModalProps, Modal as SystemModal} from 'react-native';
import {leaveFirst} from './browserBack';
import {comesInFront} from './steady';

interface Props extends Omit<ModalProps, 'onRequestClose'> {
  /** Called by the system's way back: the phone's key, the browser's button, Escape. */
  onRequestClose?: () => void;
}

/** A window of its own over the app. Neither what it shows nor what it uncovers at its end takes a tap before it was seen. */
export function Modal({children, ...props}: Props) {
  return (
    <SystemModal {...props}>
      <InFront open={props.visible} onBack={props.onRequestClose} />
      {children}
    </SystemModal>
  );
}

/** A closed window stays for a moment, while it fades: taps go through it already. */
function InFront({open = true, onBack}: {open?: boolean; onBack?: () => void}) {
  useLayoutEffect(() => {
    if (!open) return;
    comesInFront();
    return () => comesInFront();
  }, [open]);
  const back = useEffectEvent(() => onBack?.());
  useEffect(() => (open ? leaveFirst({back: () => back(), steps: 1}) : undefined), [open]);
  return null;
}
