import {NO_NETWORK} from '@/backend/refusal';
import {WEAK_PASSWORD_MESSAGE} from './passwordRules';

const sentences: [fragments: string[], sentence: string][] = [
  [['invalid login credentials'], 'E-posta veya şifre hatalı.'],
  [['email not confirmed'], 'E-postanı henüz doğrulamadın. Gelen kutundaki bağlantıya tıkla.'],
  [['already registered', 'already been registered'], 'Bu e-posta ile zaten bir hesap var. Giriş yapmayı dene.'],
  [['password should', 'weak password'], WEAK_PASSWORD_MESSAGE],
  [['unable to validate email', 'invalid email', '" is invalid'], 'Geçerli bir e-posta adresi gir.'],
  [['database error saving new user'], 'Bu kullanıcı adı alınmış olabilir. Başka bir kullanıcı adı dene.'],
  [['security purposes'], 'Az önce bir e-posta gönderdik. Gelmediyse bir dakika sonra tekrar dene.'],
  [['error sending'], 'E-posta gönderilemedi. Adresi kontrol et ve biraz sonra tekrar dene.'],
  [['rate limit', 'too many'], 'Çok fazla deneme yapıldı. Biraz bekleyip tekrar dene.'],
  [['network', 'fetch', 'no answer', 'load failed', 'abort'], NO_NETWORK],
];

/** The sentence for a message of the accounts service; the first matching line holds. */
export function translateAuthError(message: string): string {
  const text = message.toLowerCase();
  const match = sentences.find(([fragments]) => fragments.some(fragment => text.includes(fragment)));
  return match?.[1] ?? 'Bir sorun oluştu. Lütfen tekrar dene.';
}
