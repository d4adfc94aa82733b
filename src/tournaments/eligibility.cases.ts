// Cases of the rule that the app and the backend share. The tests of both run them.
import type {Conditions} from './eligibility';

export const member = {gender: 'E', city: 'İstanbul', district: 'Kadıköy', points: 1000, age: 30} as const;
type Member = {[Field in keyof typeof member]: (typeof member)[Field] | string | number | null};

/** Conditions, where the member differs from the usual one, and what such a member is told. */
export const eligibilityCases: [conditions: Partial<Conditions>, differs: Partial<Member>, problem: string | null][] = [
  [{}, {gender: null, city: null, district: null, age: null}, null],
  [{gender: 'E', city: 'İSTANBUL', district: 'kadıköy', min_points: 1000, max_points: 1000, min_age: 30}, {}, null],
  [
    {gender: 'K', city: 'Ankara'},
    {},
    "Sadece kadın oyuncular katılabilir. Cinsiyetini Profil > Profili düzenle'den ekleyebilirsin.",
  ],
  [
    {gender: 'E'},
    {gender: null},
    "Sadece erkek oyuncular katılabilir. Cinsiyetini Profil > Profili düzenle'den ekleyebilirsin.",
  ],
  [{city: 'Ankara', district: 'Çankaya'}, {}, 'Sadece Ankara oyuncuları katılabilir.'],
  [{city: 'İstanbul', district: 'Beşiktaş'}, {}, 'Sadece Beşiktaş oyuncuları katılabilir.'],
  [{district: 'Beşiktaş'}, {district: null}, 'Sadece Beşiktaş oyuncuları katılabilir.'],
  [{min_points: 1001}, {}, 'En az 1001 puan gerekli.'],
  [{max_points: 999}, {}, 'En fazla 999 puan olmalı.'],
  [{min_age: 18}, {age: null}, 'En az 18 yaş gerekli.'],
  [{max_age: 40}, {age: null}, 'En fazla 40 yaş olmalı.'],
];
