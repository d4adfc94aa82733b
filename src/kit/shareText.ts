import {setStringAsync} from 'expo-clipboard';
import {Share} from 'react-native';
import {showAlert} from './showAlert';

/** What the member reads when the text went to the clipboard instead. */
export interface CopiedTexts {
  title: string;
  message: string;
}

/**
 * Hands a text to the system's share sheet. When that cannot open, the text goes to the clipboard if `copied` says so.
 * Nothing follows when the member closes the sheet.
 */
export function shareText(message: string, copied?: CopiedTexts): void {
  Share.share({message}).catch(async () => {
    if (!copied) return;
    await setStringAsync(message).catch(() => {});
    showAlert(copied.title, copied.message);
  });
}
