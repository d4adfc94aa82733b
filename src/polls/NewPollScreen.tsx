import {router} from 'expo-router';
import {useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {SafeAreaView} from 'react-native-safe-area-context';
import {useAuth} from '@/account/AuthProvider';
import {serverNow} from '@/backend/serverTime';
import {facilitiesIn} from '@/data/tennisFacilities';
import {ask} from '@/kit/ask';
import {BigChip} from '@/kit/BigChip';
import {BrandHeader} from '@/kit/BrandHeader';
import {bigStyles} from '@/kit/bigStyles';
import {ChoiceRow} from '@/kit/ChoiceRow';
import {color} from '@/kit/color';
import {cutText} from '@/kit/cutText';
import {DayStrip} from '@/kit/DayStrip';
import {dateText} from '@/kit/dateText';
import {Field} from '@/kit/Field';
import {dotRoom, Font} from '@/kit/Font';
import {FormField} from '@/kit/FormField';
import {FormScroll} from '@/kit/FormScroll';
import {GlassSegment} from '@/kit/GlassSegment';
import {LimePill} from '@/kit/LimePill';
import {openTab} from '@/kit/openTab';
import {showAlert} from '@/kit/showAlert';
import {useOnceInFront} from '@/kit/useOnceInFront';
import {useMatches} from '@/matches/MatchesProvider';
import {createMatchPoll} from './matchPolls';
import {PollHours} from './PollHours';
import {MAX_POLL_SLOTS, POLL_DURATIONS} from './pollRules';
import {sharePollWhatsApp} from './sharePoll';

const LONGEST_VENUE = 80;
const LONGEST_NOTE = 200;

/** The form with which a member asks the active district for an hour. */
export function NewPollScreen() {
  const {session, profile} = useAuth();
  const region = useMatches(state => state.activePlayerRegion);
  const [now] = useState(() => new Date(serverNow()));
  const [day, setDay] = useState(() => dateText(new Date(now.getFullYear(), now.getMonth(), now.getDate() + 1)));
  const [slots, setSlots] = useState<string[]>([]);
  const [format, setFormat] = useState('Tekler');
  const [venue, setVenue] = useState('');
  const [ownVenue, setOwnVenue] = useState(false);
  const [note, setNote] = useState('');
  const [hours, setHours] = useState<number | null>(24);
  const [sending, setSending] = useState(false);
  const facilities = facilitiesIn(region);
  const onceInFront = useOnceInFront();

  function chooseFacility(name: string) {
    setOwnVenue(false);
    setVenue(venue === name ? '' : name);
  }

  async function submit() {
    if (session && !profile?.avatar_url) {
      return ask(
        'Profil fotoğrafı',
        'Maç anketi açmak için profil fotoğrafı eklemelisin.',
        'Fotoğraf ekle',
        () => openTab('/profile'),
        'default',
      );
    }
    if (!region) return showAlert('Semt', 'Önce semtini seç.');
    if (slots.length < 2) return showAlert('Saatler', 'Anket için en az 2 saat seç.');
    const {city, district} = region;
    const poll = {district, format, date: day, slots, venue: venue.trim() || null, note: note.trim() || null};
    setSending(true);
    const {id, error} = await createMatchPoll({...poll, city, hours});
    setSending(false);
    if (error || !id) return showAlert('Anket açılamadı', error || 'Tekrar dene.');
    onceInFront(() => {
      router.replace(`/poll/${id}`);
      showAlert(
        'Anketin açıldı',
        `${district} semtindeki oyunculara bildirim gitti. WhatsApp'ta da paylaşırsan daha çok oy gelir.`,
        [
          {text: 'Sonra', style: 'cancel'},
          {text: "WhatsApp'ta paylaş", onPress: () => void sharePollWhatsApp({...poll, id}).catch(() => {})},
        ],
      );
    });
  }

  return (
    <SafeAreaView edges={['top', 'left', 'right']} style={styles.page}>
      <BrandHeader />
      <FormScroll style={styles.form}>
        <View>
          <Text style={styles.eyebrow}>MAÇ ANKETİ</Text>
          <Text role="heading" style={styles.title}>
            {'Hangi saatte\n'}
            <Text style={styles.lime}>oynayalım?</Text>
          </Text>
          <Text style={styles.help}>
            {region ? `${region.district}, ${region.city}` : 'Semt seçilmedi'}
            {' · Oyuncular uygun saatleri işaretler, en çok oy alan saate kim isterse ilan açar.'}
          </Text>
        </View>

        <FormField label="Maç türü">
          <GlassSegment
            options={['Tekler', 'Çiftler'].map(value => ({value, label: value}))}
            value={format}
            onChange={setFormat}
          />
        </FormField>

        <FormField label="Gün">
          <DayStrip
            value={day}
            onChange={chosen => {
              setDay(chosen);
              setSlots([]);
            }}
            onOpenCalendar={() => showAlert('Gün', 'Anket en fazla 3 hafta sonrası için açılır; şeritten bir gün seç.')}
          />
        </FormField>

        <FormField label="Saatler" value={`${slots.length}/${MAX_POLL_SLOTS} seçildi`}>
          <PollHours slots={slots} onChange={setSlots} past={day === dateText(now) ? now.getHours() : -1} />
        </FormField>

        <FormField label="Kort (isteğe bağlı)">
          <View role="radiogroup" style={styles.venues}>
            {facilities.map(({name, court}) => (
              <ChoiceRow
                key={name}
                title={name}
                detail={`İBB · ${court}`}
                chosen={!ownVenue && venue === name}
                onPress={() => chooseFacility(name)}
              />
            ))}
            {!facilities.length && (
              <Text style={bigStyles.hint}>
                {region?.city === 'İstanbul'
                  ? `${region.district} için kayıtlı İBB kortu yok.`
                  : 'İBB kort listesi İstanbul semtleri için.'}
                {' Özel kort ekleyebilirsin.'}
              </Text>
            )}
            <ChoiceRow
              title="Özel kort ekle"
              detail="Kulüp, site ya da özel kort adını yaz"
              chosen={ownVenue}
              icon="add"
              onPress={() => {
                setOwnVenue(!ownVenue);
                setVenue('');
              }}
            />
            {ownVenue && (
              <Field
                autoFocus
                autoCapitalize="words"
                placeholder="Kort veya kulüp adı"
                value={venue}
                onChange={text => setVenue(cutText(text, LONGEST_VENUE))}
              />
            )}
          </View>
        </FormField>

        <FormField
          label="Anket ne kadar açık kalsın?"
          help="Süre dolunca ya da son saat geçince anket kapanır, hangisi önce gelirse."
        >
          <View role="radiogroup" style={bigStyles.chips}>
            {POLL_DURATIONS.map(duration => (
              <BigChip
                key={duration.label}
                label={duration.label}
                selected={duration.hours === hours}
                onPress={() => setHours(duration.hours)}
              />
            ))}
          </View>
        </FormField>

        <FormField label="Not (isteğe bağlı)">
          <Field
            multiline
            placeholder="ör. Pazar akşamı çiftler, kim var?"
            value={note}
            onChange={text => setNote(cutText(text, LONGEST_NOTE))}
          />
        </FormField>

        <LimePill busy={sending} onPress={submit}>
          Anketi aç
        </LimePill>
        <Text style={[bigStyles.hint, styles.footer]}>
          Anketi açınca semtindeki oyunculara bildirim gider. Aynı anda en fazla 3 açık anketin olabilir.
        </Text>
      </FormScroll>
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: color.page},
  form: {gap: 26, paddingHorizontal: 18, paddingTop: 6, paddingBottom: 28},
  eyebrow: {marginBottom: 4, fontFamily: Font.extrabold, fontSize: 11.5, letterSpacing: 1.3, color: color.accent},
  title: {
    ...dotRoom,
    fontFamily: Font.displayBlack,
    fontSize: 36,
    lineHeight: 40,
    letterSpacing: -0.6,
    color: color.text,
  },
  lime: {color: color.accent},
  help: {fontFamily: Font.regular, fontSize: 15, lineHeight: 21, marginTop: 6, color: color.soft},
  venues: {gap: 8},
  footer: {marginTop: -12, textAlign: 'center'},
});
