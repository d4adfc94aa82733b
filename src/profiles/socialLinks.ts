import type {SocialLinks} from '@/matches/deviceData';

export const EXAMPLE_NUMBER = '0532 123 45 67';

type Reading = {links: SocialLinks; error: null} | {links: null; error: string};

/** What the two fields hold, as the profile stores it. An empty field is no link. */
export function readSocialLinks(numberText: string, handleText: string): Reading {
  const whatsapp = internationalDigits(numberText);
  const instagram = handleIn(handleText);
  if (numberText.trim() && !/^\d{10,15}$/.test(whatsapp))
    return {links: null, error: `WhatsApp numarası geçersiz. Örnek: ${EXAMPLE_NUMBER}`};
  if (handleText.trim() && !/^[A-Za-z0-9._]{1,30}$/.test(instagram))
    return {links: null, error: 'Instagram kullanıcı adı geçersiz. Örnek: @ad.soyad'};
  return {links: {whatsapp: whatsapp || null, instagram: instagram || null}, error: null};
}

/** "0532 123 45 67" is 905321234567. */
function internationalDigits(text: string): string {
  const digits = text.replace(/[^0-9]/g, '').replace(/^00/, '');
  if (digits.length === 11 && digits.startsWith('0')) return `90${digits.slice(1)}`;
  if (digits.length === 10 && digits.startsWith('5')) return `90${digits}`;
  return digits;
}

/** The name alone, also out of a copied profile address. */
const handleIn = (text: string) =>
  text
    .trim()
    .replace(/^(https?:\/\/)?(www\.)?instagram\.com\//i, '')
    .replace(/^@/, '')
    .replace(/[/?#].*$/s, '');
