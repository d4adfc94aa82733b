import type {TextInputProps} from 'react-native';

/** For every field that takes an address. */
export const EMAIL_INPUT_PROPS = {
  accessibilityLabel: 'E-posta',
  placeholder: 'elif@ornek.com',
  keyboardType: 'email-address',
  autoCapitalize: 'none',
  autoCorrect: false,
  autoComplete: 'email',
  textContentType: 'emailAddress',
} as const satisfies TextInputProps;
