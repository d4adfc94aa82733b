import type {Profile} from '@/account/profile';
import {lower} from '@/kit/lower';
import type {Tournament} from './tournamentRecords';

export type Conditions = Pick<
  Tournament,
  'gender' | 'city' | 'district' | 'min_points' | 'max_points' | 'min_age' | 'max_age'
>;

/** Who may enter, in one line. */
export function conditionsText(conditions: Conditions): string {
  const {gender, city, district, min_points, max_points, min_age, max_age} = conditions;
  const place = [district, city].filter(Boolean).join(', ');
  const parts = [
    gender && (gender === 'K' ? 'Kadınlar' : 'Erkekler'),
    place && `${place} oyuncuları`,
    bounds(min_points, max_points, {
      both: (min, max) => `${min}–${max} puan`,
      min: min => `En az ${min} puan`,
      max: max => `En fazla ${max} puan`,
    }),
    bounds(min_age, max_age, {
      both: (min, max) => `${min}–${max} yaş`,
      min: min => `${min}+ yaş`,
      max: max => `${max} yaş ve altı`,
    }),
  ];
  return parts.filter(Boolean).join(' · ') || 'Herkese açık';
}

interface Wording {
  both(min: number, max: number): string;
  min(min: number): string;
  max(max: number): string;
}
function bounds(min: number | null, max: number | null, wording: Wording): string | null {
  if (min != null && max != null) return wording.both(min, max);
  if (min != null) return wording.min(min);
  return max == null ? null : wording.max(max);
}

/** Why a member may not enter; null when nothing stands in the way. The backend decides by the same rule (`private.eligibility_problem`). */
export function eligibilityProblem(
  conditions: Conditions,
  member: Pick<Profile, 'gender' | 'city' | 'district' | 'points' | 'age'> | null,
): string | null {
  const {gender, city, district, min_points, max_points, min_age, max_age} = conditions;
  if (!member) return 'Katılmak için giriş yap.';
  if (gender && member.gender !== gender) {
    const word = gender === 'K' ? 'kadın' : 'erkek';
    return `Sadece ${word} oyuncular katılabilir. Cinsiyetini Profil > Profili düzenle'den ekleyebilirsin.`;
  }
  if (city && lower(member.city ?? '') !== lower(city)) return `Sadece ${city} oyuncuları katılabilir.`;
  if (district && lower(member.district ?? '') !== lower(district)) return `Sadece ${district} oyuncuları katılabilir.`;
  if (min_points != null && member.points < min_points) return `En az ${min_points} puan gerekli.`;
  if (max_points != null && member.points > max_points) return `En fazla ${max_points} puan olmalı.`;
  // who states no age meets no condition on it
  if (min_age != null && (member.age ?? 0) < min_age) return `En az ${min_age} yaş gerekli.`;
  if (max_age != null && (member.age ?? 999) > max_age) return `En fazla ${max_age} yaş olmalı.`;
  return null;
}
