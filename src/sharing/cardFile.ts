import {Asset, requestPermissionsAsync} from 'expo-media-library';
import {isAvailableAsync, shareAsync} from 'expo-sharing';
import type {View} from 'react-native';
import {captureRef} from 'react-native-view-shot';
import {CARD_HEIGHTS, CARD_WIDTH, type ShareCardShape} from './shareCardData';

/** How many of the file's pixels stand for one of the card's. */
const SCALE = 3;

/** Draws the card as it stands on the screen, in its own size whatever the preview's, into a PNG file. */
export const captureCard = (card: View, shape: ShareCardShape): Promise<string> =>
  captureRef(card, {format: 'png', width: CARD_WIDTH * SCALE, height: CARD_HEIGHTS[shape] * SCALE});

export const canShare = isAvailableAsync;

/** Resolves when the share sheet has closed; nobody learns where the picture went. */
export const shareFile = (uri: string): Promise<void> =>
  shareAsync(uri, {mimeType: 'image/png', UTI: 'public.png', dialogTitle: 'Maç kartını paylaş'});

export const maySave = async (): Promise<boolean> => (await requestPermissionsAsync(true, ['photo'])).granted;

export async function saveFile(uri: string): Promise<void> {
  await Asset.create(uri);
}
