import {showAlert} from './showAlert';

/** Asks before something that is hard to take back; `action` names the button that does it. */
export function ask(title: string, message: string | undefined, action: string, onYes: () => void, style?: 'default') {
  showAlert(title, message, [
    {text: 'Vazgeç', style: 'cancel'},
    {text: action, style: style ?? 'destructive', onPress: onYes},
  ]);
}
