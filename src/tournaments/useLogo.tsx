import {Image} from 'expo-image';
import type {ReactNode} from 'react';
import {pickSquarePhoto} from '@/account/photos';
import {showAlert} from '@/kit/showAlert';
import {TournamentLogo} from './TournamentLogo';
import type {TournamentDraft} from './tournamentForm';

export interface LogoProps {
  draft: Pick<TournamentDraft, 'logo' | 'photo'>;
  onChange: (change: Pick<TournamentDraft, 'photo'> & Partial<Pick<TournamentDraft, 'logo'>>) => void;
}

interface Logo {
  preview: ReactNode;
  /** False while the app's own logo stands in its place. */
  chosen: boolean;
  chooseLabel: string;
  choose: () => void;
  remove: () => void;
}

/** The logo of a tournament's form: what owners and operators can do with it, each in their own colours. */
export function useLogo({draft: {logo, photo}, onChange}: LogoProps, size: number): Logo {
  const chosen = Boolean(photo ?? logo);
  return {
    preview: photo ? (
      <Image source={photo} style={{width: size, height: size, borderRadius: size / 2}} />
    ) : (
      <TournamentLogo url={logo} size={size} />
    ),
    chosen,
    chooseLabel: chosen ? 'Logoyu değiştir' : 'Logo / fotoğraf ekle',
    async choose() {
      const picked = await pickSquarePhoto().catch(() => showAlert('Logo', 'Fotoğraf seçilemedi.'));
      if (picked) onChange({photo: picked});
    },
    remove: () => onChange({photo: null, logo: null}),
  };
}
