import {useLocalSearchParams} from 'expo-router';
import {StyleSheet, View} from 'react-native';
import {color} from '@/kit/color';
import {goBack} from '@/kit/goBack';
import {LoadFailed} from '@/kit/LoadFailed';
import {Loading} from '@/kit/Loading';
import {Notice} from '@/kit/Notice';
import {PageHeader} from '@/kit/PageHeader';
import {usePlayer} from '@/matches/usePlayer';
import {DirectChat} from './DirectChat';

/** The conversation with one other member. */
export function ChatScreen() {
  const {id} = useLocalSearchParams<{id: string}>();
  const {player, loading, error, retry} = usePlayer(id);
  if (player) return <DirectChat key={id} player={player} />;
  return (
    <View style={styles.page}>
      {(loading || error) && <PageHeader title="Mesajlar" parent="/messages" />}
      {loading ? (
        <Loading />
      ) : error ? (
        <LoadFailed message={error} onRetry={retry} />
      ) : (
        <Notice
          icon="person-outline"
          title="Oyuncu bulunamadı"
          actionLabel="‹ Geri"
          onAction={() => goBack('/explore')}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({page: {flex: 1, backgroundColor: color.page}});
