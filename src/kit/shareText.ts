import {Share} from 'react-native';

/** Hands a text to the system's share sheet. Nothing is said when the member closes it or it cannot open. */
export function shareText(message: string): void {
  Share.share({message}).catch(() => {});
}
