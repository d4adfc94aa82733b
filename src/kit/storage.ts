import AsyncStorage from '@react-native-async-storage/async-storage';

// Texts kept on this device. Keys begin with "pelto-"; what belongs to one member ends with ":" and the member's id.
// No failure reaches the caller: a reader lives with null, a writer with a setting that is forgotten.

export async function readItem(key: string): Promise<string | null> {
  return (await readItems([key]))[key] ?? null;
}

export async function readItems<Key extends string>(keys: readonly Key[]): Promise<Record<Key, string | null>> {
  const stored = await AsyncStorage.multiGet(keys).catch(() => []);
  const texts = new Map(stored);
  return Object.fromEntries(keys.map(key => [key, texts.get(key) ?? null])) as Record<Key, string | null>;
}

/** Null removes the key. Nobody waits for a write: read the same key at once and the old text may still be there. */
export function writeItem(key: string, text: string | null): void {
  (text === null ? AsyncStorage.removeItem(key) : AsyncStorage.setItem(key, text)).catch(() => {});
}
