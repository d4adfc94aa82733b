import {type RefObject, useState} from 'react';
import type {View} from 'react-native';
import {within} from '@/account/within';
import {showAlert} from '@/kit/showAlert';
import {canShare, captureCard, maySave, saveFile, shareFile} from './cardFile';
import type {PictureLoads} from './PictureLoads';
import type {ShareCardShape} from './shareCardData';

export type CardAction = 'share' | 'save';

/** On a slow network the photos of a card may take this long. */
const PATIENCE = 15_000;

/** Sharing and saving the card as it is on the screen at that moment; one at a time. */
export function useCardActions(card: RefObject<View | null>, shape: ShareCardShape, loads: PictureLoads) {
  const [running, setRunning] = useState<CardAction | null>(null);

  async function capture(): Promise<string> {
    const complete = await within(
      PATIENCE,
      loads.settled().then(() => true),
    );
    // The last photo comes onto the card with one of the next two pictures that the screen shows.
    for (let frame = 0; frame < 2; frame++) await new Promise(requestAnimationFrame);
    if (!complete || !card.current) throw new Error('The card is not complete.');
    return captureCard(card.current, shape);
  }

  async function share() {
    setRunning('share');
    try {
      const file = await capture();
      if (await canShare()) await shareFile(file);
      else showAlert('Paylaş', 'Bu cihazda paylaşım açılamadı.');
    } catch {
      showAlert('Paylaş', 'Kart hazırlanamadı. Tekrar dene.');
    }
    setRunning(null);
  }

  async function save() {
    setRunning('save');
    try {
      if (await maySave()) {
        await saveFile(await capture());
        showAlert('Kaydedildi', 'Maç kartı galerine kaydedildi.');
      } else showAlert('İzin gerekli', 'Kartı kaydetmek için Ayarlar > PELTO Tenis > Fotoğraflar iznini aç.');
    } catch {
      showAlert('Kaydedilemedi', 'Kart kaydedilemedi. Tekrar dene.');
    }
    setRunning(null);
  }

  return {running, share, save};
}
