import {useQuery} from '@tanstack/react-query';
import {FlatList, StyleSheet, Text} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {supabase} from '@/backend/client';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {GlassSheet} from '@/kit/GlassSheet';
import {grouped} from '@/kit/grouped';
import {Ic} from '@/kit/Ic';
import {LoadFailed} from '@/kit/LoadFailed';
import {Loading} from '@/kit/Loading';
import {Pressable} from '@/kit/Pressable';
import {Sheet} from '@/kit/Sheet';
import {MemberLine} from '@/social/MemberLine';
import {openMember} from './openMember';

interface Props {
  /** The sheet is open while there is one. */
  postId: string | null;
  myId: string | null;
  onClose: () => void;
}

/** Who likes a post, the newest like first. */
export function LikersSheet({postId, myId, onClose}: Props) {
  return (
    <Sheet visible={Boolean(postId)} maxHeight="75%" dim={0.28} onClose={onClose}>
      {postId && <Likers postId={postId} myId={myId} onClose={onClose} />}
    </Sheet>
  );
}

function Likers({postId, myId, onClose}: {postId: string; myId: string | null; onClose: () => void}) {
  const {bottom} = useSafeAreaInsets();
  const {data, isError, refetch} = useQuery({
    queryKey: ['likers', postId],
    queryFn: ({signal}) => loadLikers(postId, signal),
    gcTime: 0, // each opening reads anew
  });
  return (
    <GlassSheet
      title="Beğenenler"
      count={data && grouped(data.length)}
      bottomInset={bottom}
      style={styles.sheet}
      onClose={onClose}
    >
      {!data && (isError ? <LoadFailed message="Beğenenler yüklenemedi." onRetry={refetch} /> : <Loading />)}
      {data && (
        <FlatList
          data={data}
          keyExtractor={({user_id}) => user_id}
          style={styles.list}
          showsVerticalScrollIndicator={false}
          ListEmptyComponent={<Text style={styles.none}>Henüz beğenen yok.</Text>}
          renderItem={({item: {user_id, user}}) => {
            const name = user_id === myId ? 'Sen' : (user?.full_name ?? 'Oyuncu');
            return (
              <Pressable
                accessibilityRole="button"
                accessibilityLabel={`${name} profilini aç`}
                style={styles.row}
                onPress={() => {
                  onClose();
                  openMember(user_id, myId);
                }}
              >
                <MemberLine
                  name={user?.full_name ?? 'Oyuncu'}
                  label={name}
                  photo={user?.avatar_url ?? null}
                  detail={user?.district}
                />
                <Text style={styles.heart}>
                  <Ic name="heart" size={16} />
                </Text>
              </Pressable>
            );
          }}
        />
      )}
    </GlassSheet>
  );
}

interface Like {
  user_id: string;
  user: {full_name: string | null; avatar_url: string | null; district: string | null} | null;
}

async function loadLikers(postId: string, signal: AbortSignal): Promise<Like[]> {
  if (!supabase || postId.startsWith('demo-')) return [];
  const {data} = await supabase
    .from('feed_likes')
    .select('user_id, created_at, user:profiles!feed_likes_user_id_fkey(full_name, avatar_url, district)')
    .eq('post_id', postId)
    .order('created_at', {ascending: false})
    .limit(500)
    .abortSignal(signal)
    .throwOnError();
  return data;
}

const styles = StyleSheet.create({
  sheet: {maxHeight: '100%'},
  list: {flexGrow: 0, flexShrink: 1},
  row: {flexDirection: 'row', alignItems: 'center', gap: 12},
  heart: {color: color.like},
  none: {fontFamily: Font.regular, fontSize: 15, color: color.soft, textAlign: 'center', paddingVertical: 32},
});
