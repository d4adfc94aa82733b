import {showAlert} from './showAlert';

/** Not every browser has a share sheet; the others take the text to the clipboard. */
export async function shareText(message: string): Promise<void> {
  if ('share' in navigator) {
    await navigator.share({text: message}).catch(() => {});
    return;
  }
  await (navigator as Navigator).clipboard.writeText(message).then(
    () => showAlert('Metin kopyalandı', 'İstediğin yere yapıştırıp gönderebilirsin.'),
    () => {},
  );
}
