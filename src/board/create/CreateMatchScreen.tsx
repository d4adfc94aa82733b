import background from '@assets/images/match-layer-racket.jpg';
import {Image} from 'expo-image';
import {useLocalSearchParams} from 'expo-router';
import {useRef, useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {SafeAreaView} from 'react-native-safe-area-context';
import {useMemberId} from '@/account/useMemberId';
import {serverNow} from '@/backend/serverTime';
import {Bands} from '@/kit/Bands';
import {BrandHeader} from '@/kit/BrandHeader';
import {bigStyles} from '@/kit/bigStyles';
import {color} from '@/kit/color';
import {DayStrip, longDateLabel, TimeStrip} from '@/kit/DayStrip';
import {dateOf} from '@/kit/dateText';
import {dotRoom, Font} from '@/kit/Font';
import {FormField} from '@/kit/FormField';
import {FormScroll} from '@/kit/FormScroll';
import {GlassSegment} from '@/kit/GlassSegment';
import {goBack} from '@/kit/goBack';
import {Ic} from '@/kit/Ic';
import {LimePill} from '@/kit/LimePill';
import {Loading} from '@/kit/Loading';
import {openTab} from '@/kit/openTab';
import {Pressable} from '@/kit/Pressable';
import {useLeftBehind} from '@/kit/useLeftBehind';
import {useNow} from '@/kit/useNow';
import {useMatches} from '@/matches/MatchesProvider';
import {type PlayerRegion, sameRegion} from '@/matches/playerRegions';
import {useMatchPoll} from '@/polls/matchPolls';
import {CalendarDialog} from './CalendarDialog';
import {KindField} from './KindField';
import {
  choicesAt,
  courtRegion,
  hasFixedSlot,
  listingOf,
  type NewMatch,
  type Opening,
  problemOf,
  startingMatch,
} from './newMatch';
import {PickerButton} from './PickerButton';
import {RegionDialog} from './RegionDialog';
import {ConfirmField, PickField} from './RosterFields';
import {VenueDialog} from './VenueDialog';
import {VenueField} from './VenueField';

/** The form in which a member opens a match for others to join. */
export function CreateMatchScreen() {
  const opening = useOpening();
  return opening.pollId ? <FromPoll opening={opening} pollId={opening.pollId} /> : <MatchForm opening={opening} />;
}

/** A match that comes from a poll is played where its voters are. */
function FromPoll({opening, pollId}: {opening: Opening; pollId: string}) {
  const {poll, failed} = useMatchPoll(pollId, useMemberId());
  if (poll === undefined && !failed) return <Loading />;
  return <MatchForm opening={opening} pollRegion={poll} />;
}

interface Props {
  opening: Opening;
  /** The poll may close while the form is open: the first answer counts. */
  pollRegion?: PlayerRegion | null;
}

function MatchForm({opening, pollRegion}: Props) {
  const {activePlayerRegion, addMatch} = useMatches();
  // Whoever comes without a court or a friendly match in mind goes on with whatever could not be saved.
  const way = JSON.stringify(opening);
  const {found, leave} = useLeftBehind<{match: NewMatch; way: string; fixedRegion: PlayerRegion | null}>(
    `match ${useMemberId()} ${opening.pollId}`,
    left => way === '{}' || way === left.way,
  );
  const [fixedRegion] = useState(() => (found ? found.fixedRegion : (pollRegion ?? courtRegion(opening))));
  const region = fixedRegion ?? activePlayerRegion;
  const [match, setMatch] = useState(() => found?.match ?? startingMatch(opening, serverNow()));
  const [error, setError] = useState('');
  const [dialog, setDialog] = useState<'region' | 'venue' | 'calendar' | null>(null);
  const sent = useRef(false);
  const now = useNow();

  const change = (changes: Partial<NewMatch>) => setMatch(known => ({...known, ...changes}));
  /** For the answers that an error may be about. */
  function correct(changes: Partial<NewMatch>) {
    change(changes);
    setError('');
  }
  const closeDialog = () => setDialog(null);

  function changeRegion(chosen: PlayerRegion) {
    change({ownVenue: false, ...(!sameRegion(chosen, region) && {venue: '', court: null})});
  }
  function createMatch() {
    if (sent.current) return; // a second tap, while the screen is leaving
    const moment = serverNow();
    const problem = problemOf(match, region, moment);
    if (problem || !region) {
      setError(problem ?? '');
      // The form shows what is still possible; that is the member's choice from here on.
      change({pickMode: choicesAt(match, moment).pickMode});
      return;
    }
    sent.current = true;
    addMatch(listingOf(match, region, moment, opening.pollId)).then(
      opened => opened || leave({match, way, fixedRegion}),
    );
    openTab('/matches');
  }

  const when = `${longDateLabel(match.date)} · ${match.time}`;
  return (
    <View style={styles.page}>
      <Image source={background} contentFit="cover" style={StyleSheet.absoluteFill} />
      <View style={StyleSheet.absoluteFill}>
        <Bands color={[12, 16, 20]} count={24} alpha={down => 0.55 + 0.4 * down ** 0.5} />
      </View>
      <SafeAreaView edges={['top', 'left', 'right']} style={styles.frame}>
        <BrandHeader disc parent="/matches" label="Geri dön" />
        <FormScroll message={error} style={styles.form}>
          <View style={styles.intro}>
            <Text style={styles.eyebrow}>
              {match.friendly ? 'DOSTLUK MAÇI · PUANSIZ' : 'LİG MAÇI · YENİ KARŞILAŞMA'}
            </Text>
            <Text role="heading" style={styles.title}>
              Maç oluştur
            </Text>
            <Text style={styles.subtitle}>Detayları gir, planını Maçlar sekmesinde gör.</Text>
          </View>

          <KindField friendly={match.friendly} onLeague={() => change({friendly: false})} />

          <FormField label="Maç türü">
            <GlassSegment
              options={[
                {value: 'Tekler', label: 'Tekler'},
                {value: 'Çiftler', label: 'Çiftler'},
              ]}
              value={match.format}
              onChange={format => correct({format})}
            />
          </FormField>

          <FormField
            label="Semt"
            help={
              fixedRegion ? undefined : 'İl bilgisi seçtiğin semtten otomatik gelir. Eşleşmeler aktif semtinde yapılır.'
            }
          >
            <PickerButton
              value={region?.district}
              placeholder="Aktif semt seçilmedi"
              label="Profilindeki semtlerden seçim yap"
              onPress={fixedRegion ? undefined : () => setDialog('region')}
            />
          </FormField>

          <VenueField
            region={region}
            match={match}
            onChange={changes => (changes.court ? correct(changes) : change(changes))}
            onOpenList={() => setDialog('venue')}
          />

          <FormField label="Kort rezervasyonu">
            <GlassSegment
              options={[
                {value: true, label: 'Kort alındı'},
                {value: false, label: 'Henüz alınmadı'},
              ]}
              value={match.courtBooked}
              onChange={courtBooked => change({courtBooked})}
            />
          </FormField>

          <FormField
            label="Kort ücreti"
            help={
              match.courtFee === 'host'
                ? 'Kort ücretini sen ödeyeceksin. İlana katılanlar bunu görür.'
                : 'Kort ücreti oyuncular arasında bölüşülür. İlana katılanlar bunu görür.'
            }
          >
            <GlassSegment
              options={[
                {value: 'split', label: 'Paylaşılır'},
                {value: 'host', label: 'Benden'},
              ]}
              value={match.courtFee}
              onChange={courtFee => change({courtFee})}
            />
          </FormField>

          <PickField match={match} now={now} onChange={correct} />

          <FormField label="Tarih" value={when}>
            {hasFixedSlot(opening) ? (
              <View style={styles.slot}>
                <Text style={styles.slotTime}>
                  <Ic name="lock-closed" size={15} />
                  {`  ${when}`}
                </Text>
                <Text style={bigStyles.hint}>
                  Maç anketinden geldi; gün ve saat sabit. Bu saate oy verenlere bildirim gider.
                </Text>
              </View>
            ) : (
              <>
                <DayStrip
                  value={match.date}
                  onChange={date => correct({date})}
                  onOpenCalendar={() => setDialog('calendar')}
                />
                <Text style={styles.label}>Saat</Text>
                <TimeStrip value={match.time} onChange={time => correct({time})} />
              </>
            )}
          </FormField>

          <ConfirmField match={match} now={now} onChange={correct} />

          {error !== '' && (
            <Text role="alert" style={bigStyles.error}>
              {error}
            </Text>
          )}
          <LimePill onPress={createMatch}>
            <Ic name="tennisball" size={16} />
            {'  Maçı planla'}
          </LimePill>
          <Pressable accessibilityRole="button" style={styles.cancel} onPress={() => goBack('/matches')}>
            <Text style={styles.cancelText}>Vazgeç</Text>
          </Pressable>
        </FormScroll>
      </SafeAreaView>

      <RegionDialog visible={dialog === 'region'} onChoose={changeRegion} onClose={closeDialog} />
      <VenueDialog visible={dialog === 'venue'} region={region} match={match} onChange={change} onClose={closeDialog} />
      <CalendarDialog
        visible={dialog === 'calendar'}
        date={match.date}
        onChange={turn => setMatch(known => ({...known, date: turn(dateOf(known.date))}))}
        onClose={closeDialog}
      />
    </View>
  );
}

/** What the link brought along; a parameter that came twice counts as none. */
function useOpening(): Opening {
  const parameters = useLocalSearchParams();
  return Object.fromEntries(Object.entries(parameters).filter(([, value]) => typeof value === 'string'));
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: color.page},
  frame: {flex: 1},
  white: {color: color.text},
  form: {gap: 26, paddingHorizontal: 18, paddingTop: 12, paddingBottom: 28},
  intro: {gap: 4},
  eyebrow: {fontFamily: Font.extrabold, fontSize: 11.5, letterSpacing: 1.3, color: color.accent},
  title: {
    ...dotRoom,
    fontFamily: Font.displayBlack,
    fontSize: 38,
    lineHeight: 42,
    letterSpacing: -0.6,
    color: color.text,
  },
  subtitle: {fontFamily: Font.regular, fontSize: 15, lineHeight: 21, color: color.soft},
  label: {fontFamily: Font.bold, fontSize: 15.5, color: color.text, marginTop: 8},
  slot: {
    gap: 6,
    padding: 16,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(221,244,0,0.4)',
    backgroundColor: 'rgba(12,16,20,0.55)',
  },
  slotTime: {fontFamily: Font.bold, fontSize: 16.5, color: color.text},
  cancel: {minHeight: 48, alignItems: 'center', justifyContent: 'center', marginTop: -12},
  cancelText: {fontFamily: Font.semibold, fontSize: 15.5, color: color.soft},
});
