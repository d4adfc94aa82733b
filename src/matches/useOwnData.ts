import {useEffect, useMemo, useState} from 'react';
import {type AuthState, useAuth} from '@/account/AuthProvider';
import {type Profile, type ProfilePatch, profileKey} from '@/account/profile';
import {uploadAvatar} from '@/account/uploadPhoto';
import {queryClient} from '@/backend/queryClient';
import {toggle} from '@/backend/toggle';
import {showAlert} from '@/kit/showAlert';
import type {DeviceData, SocialLinks} from './deviceData';
import {type PlayerRegion, type SavedRegions, withoutRegion, withProfileRegion, withRegion} from './playerRegions';
import {useDeviceData} from './useDeviceData';

export interface OwnData {
  /** Null while the profile was never read. */
  playerPoints: number | null;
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

/** What the member has and says about themselves: in their profile, or on the device of whoever has none. */
export function useOwnData(memberId: string | null) {
  const {loading, profile, updateProfile} = useAuth();
  const {data, loaded, change} = useDeviceData(memberId, !loading);
  const [uploads, setUploads] = useState(0);

  const {city, district} = profile ?? {};
  const saved = useMemo(
    () => (city && district ? withProfileRegion(data.saved, {city, district}) : data.saved),
    [data.saved, city, district],
  );
  const operations = useMemo(() => {
    const save = (patch: ProfilePatch) => saveProfile(memberId, patch, updateProfile);
    return {
      ...photoOperations(memberId, updateProfile, change, save, by => setUploads(count => count + by)),
      ...regionOperations(saved, change, save),
      setPlayerAge: (age: number) => (memberId ? save({age}) : change(known => ({...known, age}))),
      setSocialLinks: (links: SocialLinks) => (memberId ? save({...links}) : change(known => ({...known, links}))),
    };
  }, [memberId, updateProfile, change, saved]);

  // The device keeps a copy for a start without a network. A photo that never reached the profile is sent now.
  const fresh = loaded && profile && profile.id === memberId && profile.id !== data.profileId ? profile : null;
  useEffect(() => {
    if (!fresh) return;
    change(known => ({...known, profileId: fresh.id, avatar: fresh.avatar_url || known.avatar, saved}));
    if (!fresh.avatar_url && isPhoto(data.avatar)) operations.setCurrentPlayerAvatarUri(data.avatar);
  }, [fresh, change, data, saved, operations]);

  const own = useMemo<OwnData>(
    () => ({
      ...operations,
      playerPoints: memberId ? (profile?.points ?? null) : data.points,
      playerAge: memberId ? (profile?.age ?? null) : data.age,
      currentPlayerAvatarUri: profile && !isPhoto(data.avatar) ? profile.avatar_url : data.avatar,
      avatarUploading: uploads > 0,
      socialLinks: profile ? {whatsapp: profile.whatsapp, instagram: profile.instagram} : data.links,
      playerRegions: saved.regions,
      activePlayerRegion: saved.active,
      // A member whose profile could not be loaded is not the sample member.
      playerName: memberId ? (profile?.full_name ?? '') : 'Deniz Yalçın',
      playerUsername: memberId ? (profile?.username ?? '') : 'denizyalcin',
    }),
    [operations, memberId, profile, data, saved, uploads],
  );
  return {own, data, change};
}

type Change = (apply: (data: DeviceData) => DeviceData) => void;

/** Chosen on this device and not (yet) at an address of its own. */
const isPhoto = (uri: string | null): uri is string => uri?.startsWith('data:') === true;

/** Shows the change at once; a failure takes it back and says so. */
async function saveProfile(memberId: string | null, patch: ProfilePatch, updateProfile: AuthState['updateProfile']) {
  if (!memberId) return;
  const queryKey = profileKey(memberId);
  const known = queryClient.getQueryData<Profile>(queryKey);
  const names = Object.keys(patch) as (keyof Profile)[];
  const error = await toggle<Profile | null, ProfilePatch>({
    thing: `profile ${names}`,
    queryKey,
    from: Object.fromEntries(names.map(name => [name, known?.[name]])),
    to: patch,
    withValue: (profile, value) => profile && ({...profile, ...value} as Profile),
    async write(value) {
      const {error} = await updateProfile(value);
      return {error: error === null ? null : {message: error}};
    },
  });
  if (error) showAlert('Kaydedilemedi', error.message);
}

function photoOperations(
  memberId: string | null,
  updateProfile: AuthState['updateProfile'],
  change: Change,
  save: (patch: ProfilePatch) => void,
  countUploads: (by: number) => void,
) {
  async function upload(photo: string) {
    if (!memberId) return;
    countUploads(1);
    const {url, error} = await uploadAvatar(memberId, photo);
    countUploads(-1);
    if (!url) return showAlert('Fotoğraf yüklenemedi', error ?? 'Lütfen tekrar dene.');
    const saved = await updateProfile({avatar_url: url});
    if (saved.error) return showAlert('Fotoğraf kaydedilemedi', saved.error);
    change(data => (data.avatar === photo ? {...data, avatar: url} : data));
  }
  return {
    setCurrentPlayerAvatarUri(avatar: string | null) {
      change(data => ({...data, avatar}));
      if (!memberId) return;
      if (avatar === null) save({avatar_url: null});
      else if (isPhoto(avatar)) upload(avatar);
    },
  };
}

/** The active region is the one that the member's profile names. */
function regionOperations(saved: SavedRegions, change: Change, save: (patch: ProfilePatch) => void) {
  const keep = (next: SavedRegions) => change(data => ({...data, saved: next}));
  return {
    addPlayerRegion: (region: PlayerRegion) => keep(withRegion(saved, region)),
    removePlayerRegion(region: PlayerRegion) {
      const rest = withoutRegion(saved, region);
      keep(rest);
      // The profile keeps the last one: without a home nobody stands in a ranking.
      if (rest.active && rest.active !== saved.active) save({city: rest.active.city, district: rest.active.district});
    },
    setActivePlayerRegion(region: PlayerRegion) {
      change(data => {
        // The one until now may have been chosen on another phone, and stays on the list.
        const known = saved.active ? withProfileRegion(data.saved, saved.active) : data.saved;
        return {...data, saved: {...known, active: region}};
      });
      save({city: region.city, district: region.district});
    },
  };
}
