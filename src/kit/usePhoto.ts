import {onlineManager} from '@tanstack/react-query';
import {useEffect, useState} from 'react';
import {ownPicture} from '@/backend/ownPicture';

/** The photo, or null once it could not be shown: initials then take its place until the network is back. */
export function usePhoto(address: string | null) {
  const [dead, setDead] = useState<string | null>(null);
  useEffect(() => onlineManager.subscribe(online => online && setDead(null)), []);
  return {photo: address === dead ? null : ownPicture(address), onPhotoError: () => setDead(address)};
}
