import {useLayoutEffect} from 'react';
import {type ModalProps, Modal as SystemModal} from 'react-native';
import {comesInFront} from './steady';

/** A window of its own over the app. Neither what it shows nor what it uncovers at its end takes a tap before it was seen. */
export function Modal({children, ...props}: ModalProps) {
  return (
    <SystemModal {...props}>
      <InFront />
      {children}
    </SystemModal>
  );
}

function InFront() {
  useLayoutEffect(() => {
    comesInFront();
    return () => comesInFront();
  }, []);
  return null;
}
