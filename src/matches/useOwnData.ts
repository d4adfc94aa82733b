import {useEffect, useMemo, useState} from 'react';
import {type AuthState, useAuth} from '@/account/AuthProvider';
import type {Profile} from '@/account/profile';
import {uploadAvatar} from '@/account/uploadPhoto';
import {showAlert} from '@/kit/showAlert';
import type {DeviceData, SocialLinks} from './deviceData';
import {type PlayerRegion, withoutRegion, withProfileRegion, withRegion} from './playerRegions';
import {START_POINTS} from './projectElo';
import {useDeviceData} from './useDeviceData';

export interface OwnData {
  playerPoints: number;
  playerAge: number | null;
  setPlayerAge(age: number): void;
  /** A public address, or the photo itself as a data URI. */
  currentPlayerAvatarUri: string | null;
  setCurrentPlayerAvatarUri(uri: string | null): void;
  avatarUploading: boolean;
  socialLinks: SocialLinks;
  setSocialLinks(links: SocialLinks): void;
  playerRegions: PlayerRegion[];
  activePlayerRegion: PlayerRegion | null;
  addPlayerRegion(region: PlayerRegion): void;
  removePlayerRegion(region: PlayerRegion): void;
  setActivePlayerRegion(region: PlayerRegion): void;
  playerName: string;
  playerUsername: string;
}

/** What the member has and says about themselves: changed here at once, then in the profile. */
export function useOwnData(memberId: string | null) {
  const {loading, profile, updateProfile} = useAuth();
  const {data, loaded, change} = useDeviceData(memberId, !loading);
  const [uploads, setUploads] = useState(0);

  const operations = useMemo(
    () => ownOperations(memberId, updateProfile, change, by => setUploads(count => count + by)),
    [memberId, updateProfile, change],
  );

  // The profile is taken over once for each member; a photo that never reached it is sent now.
  const fresh = loaded && profile && profile.id === memberId && profile.id !== data.profileId ? profile : null;
  useEffect(() => {
    if (!fresh) return;
    change(known => withProfile(known, fresh));
    if (!fresh.avatar_url && data.avatar?.startsWith('data:')) operations.setCurrentPlayerAvatarUri(data.avatar);
  }, [fresh, change, data, operations]);

  const own = useMemo<OwnData>(
    () => ({
      ...operations,
      playerPoints: memberId ? (profile?.points ?? START_POINTS) : data.points,
      playerAge: data.age,
      currentPlayerAvatarUri: data.avatar,
      avatarUploading: uploads > 0,
      socialLinks: data.links,
      playerRegions: data.saved.regions,
      activePlayerRegion: data.saved.active,
      // A member whose profile could not be loaded is not the sample member.
      playerName: memberId ? (profile?.full_name ?? '') : 'Deniz Yalçın',
      playerUsername: memberId ? (profile?.username ?? '') : 'denizyalcin',
    }),
    [operations, memberId, profile, data, uploads],
  );
  return {own, data, change};
}

function withProfile(data: DeviceData, profile: Profile): DeviceData {
  const {age, whatsapp, instagram, avatar_url, city, district} = profile;
  return {
    ...data,
    profileId: profile.id,
    age,
    links: {whatsapp, instagram},
    avatar: avatar_url || data.avatar,
    saved: city && district ? withProfileRegion(data.saved, {city, district}) : data.saved,
  };
}

function ownOperations(
  memberId: string | null,
  updateProfile: AuthState['updateProfile'],
  change: (apply: (data: DeviceData) => DeviceData) => void,
  countUploads: (by: number) => void,
) {
  async function upload(photo: string) {
    if (!memberId) return;
    countUploads(1);
    const {url, error} = await uploadAvatar(memberId, photo);
    countUploads(-1);
    if (!url) return showAlert('Fotoğraf yüklenemedi', error ?? 'Lütfen tekrar dene.');
    const saved = await updateProfile({avatar_url: url});
    if (saved.error) showAlert('Fotoğraf kaydedilemedi', saved.error);
  }

  return {
    setPlayerAge(age: number) {
      change(data => ({...data, age}));
      updateProfile({age});
    },
    setCurrentPlayerAvatarUri(avatar: string | null) {
      change(data => ({...data, avatar}));
      if (!memberId) return;
      if (avatar === null) updateProfile({avatar_url: null});
      else if (avatar.startsWith('data:')) upload(avatar);
    },
    setSocialLinks(links: SocialLinks) {
      change(data => ({...data, links}));
      updateProfile({whatsapp: links.whatsapp, instagram: links.instagram});
    },
    addPlayerRegion: (region: PlayerRegion) => change(data => ({...data, saved: withRegion(data.saved, region)})),
    removePlayerRegion: (region: PlayerRegion) => change(data => ({...data, saved: withoutRegion(data.saved, region)})),
    setActivePlayerRegion(region: PlayerRegion) {
      change(data => ({...data, saved: {...data.saved, active: region}}));
      updateProfile({city: region.city, district: region.district});
    },
  };
}
