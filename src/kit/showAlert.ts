import {Alert, type AlertButton} from 'react-native';
import {comesInFront, tapped, untilSteady} from './steady';

export type {AlertButton};

const CLOSE: AlertButton[] = [{text: 'Tamam'}];

/**
 * The modal alert with which failures and questions reach the member. Destructive questions put "Vazgeç" (style
 * "cancel") first and the action's name second; without buttons there is one that closes it. Android shows three
 * buttons at most, so a fourth is to be the "cancel": the phone's back key does the same. It opens once the last tap lies
 * back a moment, since the system's buttons take every tap at once.
 */
export function showAlert(title: string, message?: string, buttons?: AlertButton[]): void {
  const choices = buttons?.length ? buttons : CLOSE;
  const wayOut = choices.length === 1 ? choices[0] : choices.find(({style}) => style === 'cancel');
  const done = ({onPress}: AlertButton = {}) => {
    tapped();
    comesInFront();
    onPress?.();
  };
  const open = () => {
    const wait = untilSteady();
    if (wait > 0) return setTimeout(open, wait);
    Alert.alert(
      title,
      message,
      choices.map(choice => ({...choice, onPress: () => done(choice)})),
      {cancelable: wayOut !== undefined, onDismiss: () => done(wayOut)},
    );
  };
  open();
}
