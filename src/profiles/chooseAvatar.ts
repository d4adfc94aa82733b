import {pickSquarePhoto} from '@/account/photos';
import {showAlert} from '@/kit/showAlert';

/** Lets the member choose a photo from the phone and hands it over as a data URI; nothing happens when they choose none. */
export async function chooseAvatar(onChoose: (photo: string) => void): Promise<void> {
  try {
    const photo = await pickSquarePhoto({side: 800, quality: 0.82});
    if (photo) onChoose(photo);
  } catch {
    showAlert('Fotoğraf seçilemedi', 'Lütfen tekrar dene.');
  }
}
