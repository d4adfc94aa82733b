import {supabase} from '@/backend/client';
import {NO_BACKEND} from '@/backend/refusal';

/** The picture's public address, or a sentence for the member. */
export type UploadResult = {url: string; error: null} | {url: null; error: string};

/** The member's profile photo, in place of the earlier one. */
export async function uploadAvatar(userId: string, dataUri: string): Promise<UploadResult> {
  const result = await upload('avatars', `${userId}/avatar`, dataUri);
  // The address stays the same, so its end tells every phone that the picture has changed.
  return result.url ? {...result, url: `${result.url}?v=${Date.now()}`} : result;
}

/** Every other picture of a member. */
export const uploadPostPhoto = (userId: string, dataUri: string): Promise<UploadResult> =>
  upload('posts', `${userId}/${Date.now()}`, dataUri);

async function upload(bucket: 'avatars' | 'posts', name: string, dataUri: string): Promise<UploadResult> {
  if (!supabase) return {url: null, error: NO_BACKEND};
  const image = dataUriToBytes(dataUri);
  if (!image) return {url: null, error: 'Fotoğraf okunamadı.'};
  const {bytes, contentType} = image;
  const path = `${name}.${contentType === 'image/png' ? 'png' : 'jpg'}`;
  const files = supabase.storage.from(bucket);
  const {error} = await files.upload(path, bytes.buffer, {contentType, upsert: bucket === 'avatars'});
  if (error) return {url: null, error: 'Fotoğraf yüklenemedi. İnternet bağlantını kontrol et.'};
  return {url: files.getPublicUrl(path).data.publicUrl, error: null};
}

/** The bytes of a JPEG or PNG data URI, null for any other text. */
export function dataUriToBytes(text: string): {bytes: Uint8Array<ArrayBuffer>; contentType: string} | null {
  const [, contentType, payload] = /^data:(image\/(?:jpeg|png));base64,(.+)$/.exec(text) ?? [];
  if (!contentType || !payload) return null;
  const letters = payload.replace(/[^A-Za-z0-9+/]/g, '');
  const whole = letters.length % 4 === 1 ? letters.slice(0, -1) : letters; // one letter alone holds no byte
  const binary = atob(whole.padEnd(Math.ceil(whole.length / 4) * 4, '='));
  return {bytes: Uint8Array.from(binary, character => character.charCodeAt(0)), contentType};
}
