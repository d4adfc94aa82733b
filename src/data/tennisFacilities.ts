import {plainLetters} from '@/kit/plainLetters';

export interface TennisFacility {
  name: string;
  /** In İstanbul. */
  district: string;
  court: 'Kapalı kort' | 'Açık kort' | 'Açık + kapalı kort' | 'Tenis kortu';
}

/** The public tennis facilities that the city of İstanbul (İBB) runs through its company Spor İstanbul. */
export const ibbTennisFacilities: readonly TennisFacility[] = [
  {name: 'Bağcılar Spor Kompleksi', district: 'Bağcılar', court: 'Kapalı kort'},
  {name: 'Bayrampaşa Spor Kompleksi', district: 'Bayrampaşa', court: 'Tenis kortu'},
  {name: 'Caddebostan Tenis Kortları', district: 'Kadıköy', court: 'Açık kort'},
  {name: 'Hasbahçe Tenis Kortları', district: 'Kağıthane', court: 'Açık kort'},
  {name: 'Zeytinburnu Spor Kompleksi', district: 'Zeytinburnu', court: 'Kapalı kort'},
  {name: 'Florya Spor Tesisi', district: 'Bakırköy', court: 'Açık + kapalı kort'},
  {name: 'Büyükçekmece Spor Kompleksi', district: 'Büyükçekmece', court: 'Kapalı kort'},
  {name: 'Avcılar Sahil Tenis Kortları', district: 'Avcılar', court: 'Açık kort'},
  {name: 'Kaynarca Spor Tesisi', district: 'Pendik', court: 'Açık kort'},
  {name: 'Maltepe Orhangazi Spor Tesisi', district: 'Maltepe', court: 'Kapalı kort'},
  {name: 'Sarıyer Spor Kompleksi', district: 'Sarıyer', court: 'Kapalı kort'},
  {name: 'Pendik Çamlık Spor Tesisi', district: 'Pendik', court: 'Açık + kapalı kort'},
  {name: 'Pendik Sahil Tenis Kortları', district: 'Pendik', court: 'Açık kort'},
  {name: 'Safa Tepesi Spor Tesisi', district: 'Sancaktepe', court: 'Kapalı kort'},
  {name: 'Silivri Spor Kompleksi', district: 'Silivri', court: 'Kapalı kort'},
  {name: 'Sultanbeyli Spor Kompleksi', district: 'Sultanbeyli', court: 'Kapalı kort'},
  {name: 'Sultanbeyli Gölet Tenis Kortları', district: 'Sultanbeyli', court: 'Açık kort'},
  {name: 'Kafkale Spor Kompleksi', district: 'Tuzla', court: 'Kapalı kort'},
  {name: 'Tuzla Sahil Tenis Kortları', district: 'Tuzla', court: 'Açık kort'},
];

/** Those in a member's district; none outside İstanbul. */
export function facilitiesIn(region: {city: string; district: string} | null): TennisFacility[] {
  if (region?.city !== 'İstanbul') return [];
  const district = plainLetters(region.district).trim();
  return ibbTennisFacilities.filter(facility => plainLetters(facility.district) === district);
}
