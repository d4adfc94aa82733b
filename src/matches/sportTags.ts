/** What players say about each other after a match. */
export const SPORT_TAGS = [
  {code: 'dakik', label: 'Dakik', good: true},
  {code: 'sportmen', label: 'Sportmen', good: true},
  {code: 'adil_skor', label: 'Adil skor', good: true},
  {code: 'iyi_iletisim', label: 'İyi iletişim', good: true},
  {code: 'keyifli', label: 'Keyifli maç', good: true},
  {code: 'gec_kaldi', label: 'Geç kaldı', good: false},
  {code: 'itirazci', label: 'Çok itiraz etti', good: false},
  {code: 'kaba', label: 'Kaba davrandı', good: false},
] as const;

export const tagLabel = (code: string) => SPORT_TAGS.find(tag => tag.code === code)?.label ?? code;
