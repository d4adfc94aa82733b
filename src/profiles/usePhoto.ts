import {useState} from 'react';
import {ownPicture} from '@/backend/ownPicture';

/** The photo, or null once it has turned out that nothing is left at its address: initials then take its place. */
export function usePhoto(address: string | null) {
  const [dead, setDead] = useState<string | null>(null);
  return {photo: address === dead ? null : ownPicture(address), onPhotoError: () => setDead(address)};
}
