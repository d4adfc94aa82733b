import type {TextInputProps} from 'react-native';

// Every password that a member chooses is a number of six digits. Signing in asks for none of this: older passwords still work.

export const PASSWORD_HINT = '6 haneli sayı';
export const WEAK_PASSWORD_MESSAGE = 'Şifre 6 haneli bir sayı olmalı.';

const WEAK_PASSWORDS = new Set(
  `121212 112233 123123 123321 111222 696969 159753 147258 258369 102030
   101010 010101 131313 232323 200000 100000 000001 999999 012012 520520`.split(/\s+/),
);

/** The sentence for the first rule that a new password breaks, or null. */
export function passwordProblem(password: string): string | null {
  if (!/^[0-9]{6}$/.test(password)) return WEAK_PASSWORD_MESSAGE;
  if (/^(.)\1+$/.test(password)) return 'Şifre aynı rakamın tekrarı olamaz (111111 gibi).';
  if ('01234567890'.includes(password) || '09876543210'.includes(password)) return 'Şifre 123456 gibi sıralı olamaz.';
  if (WEAK_PASSWORDS.has(password)) return 'Bu şifre çok bilinen bir şifre. Başka 6 rakam seç.';
  return null;
}

/** What a field for a new password keeps of the typed text. */
export const onlyDigits = (text: string) => text.replace(/[^0-9]/g, '').slice(0, 6);

/** For every field in which a password is chosen. */
export const PIN_INPUT_PROPS = {
  keyboardType: 'number-pad',
  maxLength: 6,
  secureTextEntry: true,
  autoCapitalize: 'none',
  autoCorrect: false,
  autoComplete: 'off',
  textContentType: 'oneTimeCode',
  importantForAutofill: 'no',
  contextMenuHidden: true,
} as const satisfies TextInputProps;
