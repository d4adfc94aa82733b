import {router} from 'expo-router';
import {useState} from 'react';
import {ScrollView, StyleSheet, Text, View} from 'react-native';
import {useMemberId} from '@/account/useMemberId';
import {Font} from '@/kit/Font';
import {glass, glassText} from '@/kit/glass';
import {Ic} from '@/kit/Ic';
import {Loading} from '@/kit/Loading';
import {P} from '@/kit/P';
import {PageHeader} from '@/kit/PageHeader';
import {Pressable} from '@/kit/Pressable';
import {SmallButton} from '@/kit/SmallButton';
import {showAlert} from '@/kit/showAlert';
import {useClearEnd} from '@/kit/useClearEnd';
import {useFocusReload} from '@/kit/useFocusReload';
import {usePullRefresh} from '@/kit/usePullRefresh';
import {OpponentsCard} from './OpponentsCard';
import {ScheduleSheet} from './ScheduleSheet';
import type {TournamentOpponentRow} from './tournamentRecords';
import {useTournamentOpponents} from './tournaments';

/** Where members fix when and where they play the matches that a draw gave them. */
export function TournamentScheduleScreen() {
  const column = useClearEnd(styles.column);
  const me = useMemberId();
  const {data: opponents, error, refetch} = useTournamentOpponents(me);
  useFocusReload(refetch);
  const {control} = usePullRefresh();
  const [chosen, setChosen] = useState<TournamentOpponentRow | null>(null);
  const [open, setOpen] = useState(false);

  function choose(opponent: TournamentOpponentRow) {
    if (opponent.my_status === 'pending_payment') {
      return showAlert(
        'Maç kurulamaz',
        'Turnuva ücreti ödenmeden maç başlayamaz. Ödemen onaylanınca kaydın kesinleşir.',
      );
    }
    if (opponent.opp_status === 'pending_payment') {
      return showAlert('Maç kurulamaz', 'Rakip takımın turnuva ücreti ödenmedi; maç kurulamaz.');
    }
    setChosen(opponent);
    setOpen(true);
  }
  return (
    <View style={styles.page}>
      <PageHeader title="Turnuva maçı" parent="/pelto-tournament" />
      {!opponents && !error ? (
        <Loading />
      ) : (
        <ScrollView refreshControl={control} contentContainerStyle={column}>
          <Text style={styles.intro}>
            Kayıtlı olduğun turnuvada rakibini seç, tarih, saat ve kortu yaz. Rakibine bildirim gider; maç Maçlar
            sekmesinde görünür, maçtan sonra skoru oradan girersiniz.
          </Text>
          {opponents?.length ? (
            byTournament(opponents).map(rows => (
              <OpponentsCard key={rows[0].tournament_id} opponents={rows} onChoose={choose} />
            ))
          ) : (
            <Nothing onRetry={opponents ? undefined : refetch} signedIn={me !== null} />
          )}
        </ScrollView>
      )}
      <ScheduleSheet open={open} opponent={chosen} onClose={() => setOpen(false)} />
    </View>
  );
}

type Rows = [TournamentOpponentRow, ...TournamentOpponentRow[]];

/** In the order in which each tournament comes first. */
function byTournament(opponents: TournamentOpponentRow[]): Rows[] {
  const groups = new Map<string, Rows>();
  for (const row of opponents) {
    const group = groups.get(row.tournament_id);
    if (group) group.push(row);
    else groups.set(row.tournament_id, [row]);
  }
  return [...groups.values()];
}

/** With `onRetry` it says that nothing could be read. */
function Nothing({onRetry, signedIn}: {onRetry?: () => void; signedIn: boolean}) {
  return (
    <View style={styles.nothing}>
      <Text style={styles.trophy}>
        <Ic name="trophy-outline" size={40} />
      </Text>
      <Text style={styles.title}>{onRetry ? 'Turnuva maçların yüklenemedi' : 'Kurulacak turnuva maçın yok'}</Text>
      <Text style={styles.text}>
        {onRetry
          ? 'Bağlantını kontrol edip tekrar dene.'
          : signedIn
            ? 'Kayıtlı olduğun ve maçları başlamış bir turnuva yok ya da bütün maçların kuruldu.'
            : 'Turnuva maçı kurmak için giriş yap.'}
      </Text>
      {onRetry && <SmallButton label="Tekrar dene" onPress={onRetry} />}
      <Pressable
        accessibilityRole="button"
        style={({pressed}) => [styles.button, pressed && styles.pressed]}
        onPress={() => router.push('/pelto-tournament')}
      >
        <Text style={styles.buttonText}>Turnuvalara bak</Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: P.bg},
  column: {flexGrow: 1, gap: 14, padding: 16, paddingBottom: 48},
  intro: {fontFamily: Font.regular, fontSize: 14, lineHeight: 20, color: P.muted},
  nothing: {flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 10, padding: 20},
  trophy: {color: P.gold},
  title: {fontFamily: Font.bold, fontSize: 18, lineHeight: 24, color: P.text, textAlign: 'center'},
  text: {fontFamily: Font.regular, fontSize: 14.5, lineHeight: 21, color: P.muted, textAlign: 'center'},
  button: {
    minHeight: 48,
    justifyContent: 'center',
    marginTop: 8,
    paddingHorizontal: 24,
    borderRadius: 24,
    ...glass.gold,
  },
  pressed: {opacity: 0.8},
  buttonText: {fontFamily: Font.bold, fontSize: 15, color: glassText.gold},
});
