import {Alert, type AlertButton} from 'react-native';

/** The system's modal alert. Destructive questions put "Vazgeç" (style "cancel") first and the action's name second. */
export function showAlert(title: string, message?: string, buttons?: AlertButton[]) {
  Alert.alert(title, message, buttons);
}
