import {useQuery} from '@tanstack/react-query';
import {pickSquarePhoto} from '@/account/photos';
import {uploadPostPhoto} from '@/account/uploadPhoto';
import {supabase} from '@/backend/client';
import {queryClient} from '@/backend/queryClient';
import {demoPhotos} from '@/board/demoBoard';
import {isDemo} from '@/board/rows/BoardTicket';
import type {MatchPhoto} from '@/board/rows/boardRows';

const albumKey = (postId: string) => ['match photos', postId];

/** The oldest first. They are loaded when the match is opened. */
export function useMatchPhotos(postId: string): MatchPhoto[] {
  const {data} = useQuery({
    queryKey: albumKey(postId),
    enabled: postId !== '',
    async queryFn({signal}): Promise<MatchPhoto[]> {
      if (!supabase || isDemo(postId)) return demoPhotos.filter(photo => photo.post_id === postId);
      const {data, error} = await supabase
        .from('match_photos')
        .select('id, post_id, url')
        .eq('post_id', postId)
        .order('created_at', {ascending: true})
        .abortSignal(signal);
      if (error) throw error;
      return data;
    },
  });
  return data ?? [];
}

/** Lets the member choose a photo and puts it into the album. Answers a sentence when that failed, null else. */
export async function addMatchPhoto(me: string | null, postId: string, onUpload: () => void): Promise<string | null> {
  if (!supabase || !me || isDemo(postId)) return 'Maça fotoğraf eklemek için giriş yap.';
  const picked = await pickSquarePhoto();
  if (!picked) return null;
  onUpload();
  const {url, error: failure} = await uploadPostPhoto(me, picked);
  if (!url) return failure ?? 'Fotoğraf yüklenemedi.';
  const {error} = await supabase.from('match_photos').insert({post_id: postId, user_id: me, url});
  await queryClient.refetchQueries({queryKey: albumKey(postId)});
  return error && 'Fotoğraf eklenemedi. Bir maça en fazla 12 fotoğraf eklenebilir.';
}
