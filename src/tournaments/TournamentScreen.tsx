import {useLocalSearchParams} from 'expo-router';
import {StyleSheet, Text, View} from 'react-native';
import {SafeAreaView} from 'react-native-safe-area-context';
import {Font} from '@/kit/Font';
import {goBack} from '@/kit/goBack';
import {Ic} from '@/kit/Ic';
import {Loading} from '@/kit/Loading';
import {Notice} from '@/kit/Notice';
import {P} from '@/kit/P';
import {PeltoBrand} from '@/kit/PeltoBrand';
import {Pressable} from '@/kit/Pressable';
import {useFocusReload} from '@/kit/useFocusReload';
import {TournamentBackdrop} from './TournamentBackdrop';
import {TournamentPage} from './TournamentPage';
import {useTournament} from './tournaments';

/** One tournament: what it is, the way into it, its draw, its tables and the member's own matches. */
export function TournamentScreen() {
  const {id} = useLocalSearchParams<{id: string}>();
  const {data: bundle, error, refetch} = useTournament(id);
  useFocusReload(refetch);
  return (
    <View style={styles.page}>
      {bundle && <TournamentBackdrop image={bundle.tournament.image_url} />}
      <SafeAreaView edges={['top']} style={styles.header}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="Geri"
          hitSlop={6}
          style={styles.back}
          onPress={() => goBack('/pelto-tournament')}
        >
          <Text style={styles.icon}>
            <Ic name="chevron-back" size={22} />
          </Text>
        </Pressable>
        <PeltoBrand compact />
      </SafeAreaView>
      {bundle ? (
        <TournamentPage key={id} bundle={bundle} />
      ) : error ? (
        <Notice icon="trophy-outline" title={error.message} actionLabel="Tekrar dene" onAction={() => refetch()} />
      ) : (
        <Loading />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: '#121519'},
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingVertical: 8,
    paddingHorizontal: 16,
  },
  back: {
    width: 40,
    height: 40,
    borderRadius: 20,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: P.card2,
  },
  icon: {fontFamily: Font.regular, color: P.text},
});
