import {useQuery} from '@tanstack/react-query';
import {router} from 'expo-router';
import {FlatList, StyleSheet, Text, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {supabase} from '@/backend/client';
import {readByIds} from '@/backend/readByIds';
import {Font} from '@/kit/Font';
import {GlassSheet} from '@/kit/GlassSheet';
import {grouped} from '@/kit/grouped';
import {LoadFailed} from '@/kit/LoadFailed';
import {Loading} from '@/kit/Loading';
import {P} from '@/kit/P';
import {Pressable} from '@/kit/Pressable';
import {Sheet} from '@/kit/Sheet';
import {SmallButton} from '@/kit/SmallButton';
import {useCloseThen} from '@/kit/useCloseThen';
import {useFriends} from '@/social/FriendsProvider';
import type {TournamentPlayer} from './tournamentRecords';
import {placeOf} from './tournamentView';

interface Props {
  open: boolean;
  onClose: () => void;
  /** Called when the sheet is gone. */
  onPick: (partner: TournamentPlayer) => void;
}

/** Whom of their friends the member plays a pairs' tournament with. */
export function PartnerPicker({open, onClose, onPick}: Props) {
  const insets = useSafeAreaInsets();
  const {closeThen, onDismiss} = useCloseThen(onClose);
  return (
    <Sheet visible={open} onClose={onClose} onDismiss={onDismiss}>
      <GlassSheet
        title="Partnerini seç"
        subtitle="Partnerin arkadaş listende olmalı. Seçtiğin kişiye bildirim gider."
        bottomInset={insets.bottom}
        style={styles.sheet}
      >
        <Friends
          onPick={partner => closeThen(() => onPick(partner))}
          onFind={() => closeThen(() => router.push('/friends'))}
        />
      </GlassSheet>
    </Sheet>
  );
}

function Friends({onPick, onFind}: {onPick: Props['onPick']; onFind: () => void}) {
  const friendIds = useFriends(state => state.friendIds);
  const load = useFriends(state => state.load);
  const {
    data: friends,
    isError,
    refetch,
  } = useQuery({
    queryKey: ['tournaments', 'partners', friendIds],
    queryFn: () => loadFriends(friendIds),
    staleTime: 0,
  });
  if (isError || load === 'error') return <LoadFailed small message="Arkadaşların yüklenemedi." onRetry={refetch} />;
  if (!friends || load === 'pending') return <Loading />;
  if (!friends.length) {
    return (
      <View style={styles.none}>
        <Text style={styles.noneText}>Arkadaş listen boş. Önce bir oyuncuya arkadaşlık isteği gönder.</Text>
        <SmallButton label="Arkadaş bul" kind="ghost" onPress={onFind} />
      </View>
    );
  }
  return (
    <FlatList
      data={friends}
      keyExtractor={({id}) => id}
      style={styles.list}
      renderItem={({item}) => (
        <Pressable accessibilityRole="button" style={styles.friend} onPress={() => onPick(item)}>
          <View style={styles.copy}>
            <Text numberOfLines={1} style={styles.name}>
              {item.full_name}
            </Text>
            <Text numberOfLines={1} style={styles.place}>
              {placeOf(item)}
            </Text>
          </View>
          <Text style={styles.points}>{grouped(item.points)}</Text>
        </Pressable>
      )}
    />
  );
}

async function loadFriends(ids: string[]): Promise<TournamentPlayer[]> {
  const backend = supabase;
  if (!backend || !ids.length) return [];
  const friends = await readByIds(ids, some =>
    backend.from('profiles').select('id, full_name, avatar_url, points, city, district').in('id', some),
  );
  if (!friends) throw new Error('The friends could not be read');
  return friends.sort((a, b) => turkish.compare(a.full_name ?? '', b.full_name ?? ''));
}

const turkish = new Intl.Collator('tr');

const styles = StyleSheet.create({
  sheet: {maxHeight: '100%'},
  none: {alignItems: 'center', gap: 14, paddingVertical: 20},
  noneText: {fontFamily: Font.medium, fontSize: 15, lineHeight: 21, color: P.muted, textAlign: 'center'},
  list: {flexGrow: 0, maxHeight: 380},
  friend: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: P.line,
  },
  copy: {flex: 1, minWidth: 0},
  name: {fontFamily: Font.bold, fontSize: 15.5, lineHeight: 21, color: P.text},
  place: {fontFamily: Font.regular, fontSize: 13, lineHeight: 18, color: P.muted},
  points: {fontFamily: Font.bold, fontSize: 15, fontVariant: ['tabular-nums'], color: P.lime},
});
