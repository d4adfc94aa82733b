import {Alert, type AlertButton} from 'react-native';

export type {AlertButton};

const CLOSE: AlertButton[] = [{text: 'Tamam'}];

/**
 * The modal alert with which failures and questions reach the member. Destructive questions put "Vazgeç" (style
 * "cancel") first and the action's name second; without buttons there is one that closes it. Android shows three
 * buttons at most, so a fourth is to be the "cancel": the phone's back key does the same.
 */
export function showAlert(title: string, message?: string, buttons?: AlertButton[]): void {
  const choices = buttons?.length ? buttons : CLOSE;
  const wayOut = choices.length === 1 ? choices[0] : choices.find(({style}) => style === 'cancel');
  Alert.alert(title, message, choices, {cancelable: wayOut !== undefined, onDismiss: () => wayOut?.onPress?.()});
}
