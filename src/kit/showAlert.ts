import {Alert, type AlertButton} from 'react-native';

export type {AlertButton};

/**
 * The modal alert with which failures and questions reach the member. Destructive questions put "Vazgeç" (style
 * "cancel") first and the action's name second; without buttons there is one that closes it.
 */
export function showAlert(title: string, message?: string, buttons?: AlertButton[]): void {
  Alert.alert(title, message, buttons);
}
