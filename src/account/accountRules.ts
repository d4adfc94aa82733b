import {lower} from '@/kit/lower';
import {matchesSearch} from '@/kit/matchesSearch';
import {plainLetters} from '@/kit/plainLetters';

// What the forms around an account ask of their answers. A problem is the member's sentence, null is none.

export const firstName = (fullName: string) => fullName.trim().split(/\s+/)[0] ?? '';

export function nameProblem(fullName: string): string | null {
  const name = fullName.trim();
  return /\s/.test(name) && name.length >= 4 ? null : 'Adını ve soyadını birlikte yaz.';
}

export function ageProblem(age: number): string | null {
  if (age >= 13 && age <= 99) return null;
  return age && age < 13 ? 'PELTO’yu kullanmak için en az 13 yaşında olmalısın.' : 'Yaşını yaz.';
}

export const usernameProblem = (username: string): string | null =>
  /^[a-z0-9._]{3,24}$/.test(username) ? null : 'Kullanıcı adı: 3-24 karakter; küçük harf, rakam, nokta ve alt çizgi.';

export const emailProblem = (email: string): string | null =>
  /^\S+@\S+\.\S+$/.test(email.trim()) ? null : 'Geçerli bir e-posta adresi gir.';

/** "Şeker Ağaç Üzüm" becomes "seker.agac.uzum". */
export const suggestUsername = (fullName: string): string =>
  plainLetters(fullName)
    .replace(/[^a-z0-9\s]/g, '')
    .trim()
    .split(/\s+/)
    .join('.')
    .slice(0, 24);

/** What the field for an invite code keeps of the typed text. */
export const onlyCode = (text: string) =>
  text
    .replace(/[^a-z0-9]/gi, '')
    .slice(0, 6)
    .toUpperCase();

/** The names that contain the text; when none does, those that would on a keyboard without Turkish letters. */
export function namesWith(text: string, names: readonly string[]): string[] {
  const sought = lower(text.trim());
  const exact = names.filter(name => lower(name).includes(sought));
  return exact.length ? exact : names.filter(name => matchesSearch(name, text));
}
