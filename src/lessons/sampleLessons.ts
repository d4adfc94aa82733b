import type {Coach, CoachListing} from './lessonRecords';

const DAY = 86_400_000;
const now = Date.now();

const coach = (id: string, full_name: string, points: number, district: string): Coach => ({
  id,
  full_name,
  points,
  district,
  avatar_url: null,
  city: 'İstanbul',
});
const cenk = coach('demo-c1', 'Cenk Doruk', 1460, 'Kadıköy');

type Sample = Pick<
  CoachListing,
  'lesson_type' | 'levels' | 'district' | 'venue' | 'title' | 'price' | 'duration_min' | 'description'
>;
const lesson = (number: number, by: Coach, fields: Sample): CoachListing => ({
  ...fields,
  id: `demo-l${number}`,
  coach_id: by.id,
  coach: by,
  city: 'İstanbul',
  active: true,
  created_at: new Date(now - 2 * number * DAY).toISOString(),
});

/** What the app shows of lessons without a backend. */
export const sampleLessons: CoachListing[] = [
  lesson(1, cenk, {
    lesson_type: 'ozel',
    levels: ['baslangic'],
    district: 'Kadıköy',
    venue: 'Caddebostan Tenis Kortları',
    title: 'Sıfırdan tenis: ilk 8 ders',
    price: 1500,
    duration_min: 60,
    description: 'Tutuş ve temel vuruşlarla başlıyoruz. Her dersten sonra sana özel bir çalışma planı veriyorum.',
  }),
  lesson(2, coach('demo-c2', 'Esin Korur', 1380, 'Ataşehir'), {
    lesson_type: 'grup',
    levels: ['baslangic', 'orta'],
    district: 'Ataşehir',
    venue: 'Ataşehir Spor Tesisi',
    title: 'Hafta sonu grup dersi (4 kişi)',
    price: 650,
    duration_min: 90,
    description: 'Cumartesi ve pazar sabahları dörder kişilik gruplarla çalışıyoruz.',
  }),
  lesson(3, coach('demo-c3', 'Haluk Sezen', 1590, 'Beşiktaş'), {
    lesson_type: 'ozel',
    levels: ['orta', 'ileri'],
    district: 'Beşiktaş',
    venue: 'Bebek Tenis Kulübü',
    title: 'Turnuva hazırlığı ve maç taktiği',
    price: 2200,
    duration_min: 60,
    description: 'Maçlarını videodan inceliyor, rakibine göre bir oyun planı kuruyoruz.',
  }),
  lesson(4, cenk, {
    lesson_type: 'cocuk',
    levels: ['baslangic'],
    district: 'Kadıköy',
    venue: 'Moda Sahil Kortları',
    title: 'Çocuklar için mini tenis (6-10 yaş)',
    price: 900,
    duration_min: 45,
    description: 'Küçük kortta, yumuşak toplarla oynayarak öğreniyorlar.',
  }),
];
