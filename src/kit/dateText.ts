import {twoDigits} from './twoDigits';

export const MONTHS = [
  'Ocak',
  'Şubat',
  'Mart',
  'Nisan',
  'Mayıs',
  'Haziran',
  'Temmuz',
  'Ağustos',
  'Eylül',
  'Ekim',
  'Kasım',
  'Aralık',
];
export const WEEKDAYS = ['Pazar', 'Pazartesi', 'Salı', 'Çarşamba', 'Perşembe', 'Cuma', 'Cumartesi'];
export const SHORT_WEEKDAYS = ['Paz', 'Pzt', 'Sal', 'Çar', 'Per', 'Cum', 'Cmt'];

/** "05.12.2026", the form in which matches keep their day. */
export const dateText = (date: Date): string =>
  `${twoDigits(date.getDate())}.${twoDigits(date.getMonth() + 1)}.${date.getFullYear()}`;

/** The local midnight of "05.12.2026". A day past the month's end counts on in the next one. */
export function dateOf(text: string): Date {
  const [day = Number.NaN, month = Number.NaN, year = Number.NaN] = text.split('.').map(Number);
  return new Date(year, month - 1, day);
}
