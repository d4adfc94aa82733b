import type {View} from 'react-native';
import {drawElement} from './drawElement.web';
import {CARD_HEIGHTS, CARD_WIDTH, type ShareCardShape} from './shareCardData';

const SCALE = 3;
const NAME = 'pelto-mac-karti.png';

export async function captureCard(card: View, shape: ShareCardShape): Promise<string> {
  const size = {width: CARD_WIDTH, height: CARD_HEIGHTS[shape]};
  return URL.createObjectURL(await drawElement(card as unknown as HTMLElement, size, SCALE));
}

/** Some browsers share texts only. */
export const canShare = async (): Promise<boolean> =>
  navigator.canShare?.({files: [new File([], NAME, {type: 'image/png'})]}) ?? false;

export async function shareFile(uri: string): Promise<void> {
  const picture = await takeFile(uri);
  const sharing = navigator.share({
    files: [new File([picture], NAME, {type: 'image/png'})],
    title: 'Maç kartını paylaş',
  });
  await sharing.catch(error => {
    if (error?.name !== 'AbortError') throw error; // the member closed the share sheet
  });
}

/** A browser puts the picture where it keeps what is downloaded, and asks for itself if it must. */
export const maySave = async (): Promise<boolean> => true;

export async function saveFile(uri: string): Promise<void> {
  const link = Object.assign(document.createElement('a'), {href: uri, download: NAME});
  link.click();
  setTimeout(() => URL.revokeObjectURL(uri), 60_000); // the browser reads it after the click
}

async function takeFile(uri: string): Promise<Blob> {
  const file = await (await fetch(uri)).blob();
  URL.revokeObjectURL(uri);
  return file;
}
