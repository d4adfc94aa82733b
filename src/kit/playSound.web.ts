import {Asset} from 'expo-asset';

/** A browser that forbids sounds without a press stays silent. */
export function playSound(sound: number, volume = 1): void {
  const audio = new Audio(Asset.fromModule(sound).uri);
  audio.volume = volume;
  audio.play().catch(() => {});
}
