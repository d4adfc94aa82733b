import {useQuery} from '@tanstack/react-query';
import {useLocalSearchParams} from 'expo-router';
import {StyleSheet, View} from 'react-native';
import {useMemberId} from '@/account/useMemberId';
import {color} from '@/kit/color';
import {LoadFailed} from '@/kit/LoadFailed';
import {Loading} from '@/kit/Loading';
import {Notice} from '@/kit/Notice';
import {fetchFeedPost} from './feedPosts';
import {PostForm} from './PostForm';
import {PostFormHeader} from './PostFormHeader';

/** Writes a new post, or changes the one that `edit` names. */
export function NewPostScreen() {
  const {edit, camera} = useLocalSearchParams<{edit?: string; camera?: string}>();
  return <View style={styles.page}>{edit ? <EditPost id={edit} /> : <PostForm camera={camera === '1'} />}</View>;
}

/** The form comes when the post is here: one that could not be loaded cannot be overwritten. */
function EditPost({id}: {id: string}) {
  const me = useMemberId();
  const {
    data: post,
    isError,
    refetch,
  } = useQuery({
    queryKey: ['feed', 'edited', id, me],
    enabled: me !== null,
    queryFn: () => fetchFeedPost(id, me as string),
    gcTime: 0, // never an older version
    staleTime: Number.POSITIVE_INFINITY, // and never a newer one under what the member types
  });
  if (post && post.author_id === me && !post.result) return <PostForm post={post} />;
  return (
    <>
      <PostFormHeader editing />
      {post !== undefined ? (
        <Notice icon="lock-closed-outline" title="Bu gönderiyi düzenleyemezsin." />
      ) : isError ? (
        <LoadFailed message="Gönderi yüklenemedi." onRetry={refetch} />
      ) : (
        <Loading />
      )}
    </>
  );
}

const styles = StyleSheet.create({page: {flex: 1, backgroundColor: color.page}});
