import {createAudioPlayer} from 'expo-audio';

/** No sound of the app's is longer. */
const LONGEST_MS = 3000;

/** Plays one of the app's short sounds once, if the phone lets it. */
export function playSound(sound: number, volume = 1): void {
  try {
    const player = createAudioPlayer(sound);
    player.volume = volume;
    player.play();
    setTimeout(() => player.remove(), LONGEST_MS);
  } catch {
    // A moment goes on without its sound.
  }
}
