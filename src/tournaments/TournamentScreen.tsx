import {useLocalSearchParams} from 'expo-router';
import {StyleSheet, View} from 'react-native';
import {useSharedValue} from 'react-native-reanimated';
import {SafeAreaView} from 'react-native-safe-area-context';
import {BrandHeader} from '@/kit/BrandHeader';
import {Loading} from '@/kit/Loading';
import {Unavailable} from '@/kit/Unavailable';
import {useFocusReload} from '@/kit/useFocusReload';
import {useWatched} from '@/kit/useWatched';
import {TournamentBackdrop} from './TournamentBackdrop';
import {TournamentPage} from './TournamentPage';
import {useTournament} from './tournaments';

/** One tournament: what it is, the way into it, its draw, its tables and the member's own matches. */
export function TournamentScreen() {
  const {id} = useLocalSearchParams<{id: string}>();
  const {data: bundle, error, refetch} = useTournament(id, {watched: useWatched()});
  useFocusReload(refetch);
  const scrolled = useSharedValue(0);
  return (
    <View style={styles.page}>
      {bundle && <TournamentBackdrop image={bundle.tournament.image_url} scrolled={scrolled} />}
      <SafeAreaView edges={['top']}>
        <BrandHeader disc parent="/pelto-tournament" />
      </SafeAreaView>
      {bundle ? (
        <TournamentPage key={id} bundle={bundle} scrolled={scrolled} />
      ) : error ? (
        <Unavailable error={error} icon="trophy-outline" onRetry={refetch} />
      ) : (
        <Loading />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: '#121519'},
});
