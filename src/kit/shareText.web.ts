import type {CopiedTexts} from './shareText';
import {showAlert} from './showAlert';

const COPIED = {title: 'Metin kopyalandı', message: 'İstediğin yere yapıştırıp gönderebilirsin.'};

/** Not every browser has a share sheet; the others take the text to the clipboard. */
export async function shareText(message: string, {title, message: hint}: CopiedTexts = COPIED): Promise<void> {
  if ('share' in navigator) {
    await navigator.share({text: message}).catch(() => {});
    return;
  }
  await (navigator as Navigator).clipboard.writeText(message).then(
    () => showAlert(title, hint),
    () => {},
  );
}
