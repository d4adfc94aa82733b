import {useLocalSearchParams} from 'expo-router';
import {useState} from 'react';
import {ScrollView, StyleSheet, Text, View} from 'react-native';
import {SafeAreaView} from 'react-native-safe-area-context';
import {useMemberId} from '@/account/useMemberId';
import {color} from '@/kit/color';
import {DraftComposer} from '@/kit/DraftComposer';
import {Font} from '@/kit/Font';
import {goBack} from '@/kit/goBack';
import {KeyboardRoom} from '@/kit/KeyboardRoom';
import {LoadFailed} from '@/kit/LoadFailed';
import {Loading} from '@/kit/Loading';
import {Notice} from '@/kit/Notice';
import {PageHeader} from '@/kit/PageHeader';
import {TopFade} from '@/kit/TopFade';
import {useFocusReload} from '@/kit/useFocusReload';
import {useOnceInFront} from '@/kit/useOnceInFront';
import {useToEnd} from '@/kit/useToEnd';
import {CommentRow} from './CommentRow';
import {LONGEST_COMMENT, useComments} from './comments';
import {FeedCard} from './FeedCard';
import {deletePost, toggleLike, useFeedPost} from './feedPosts';
import type {FeedPost} from './readFeed';

/** One post with its comments. */
export function PostScreen() {
  const {id} = useLocalSearchParams<{id: string}>();
  const me = useMemberId();
  const {data: post, isPending, refetch} = useFeedPost(id);
  const missing = <Notice icon="chatbubbles-outline" title="Bu paylaşım bulunamadı ya da kaldırıldı." />;
  return (
    <SafeAreaView edges={['left', 'right', 'bottom']} style={styles.page}>
      <PageHeader title="Paylaşım" />
      <View style={styles.body}>
        {post && me ? (
          <PostWithComments key={id} post={post} me={me} />
        ) : !me || post === null ? (
          missing
        ) : isPending ? (
          <Loading />
        ) : (
          <LoadFailed message="Paylaşım yüklenemedi." onRetry={refetch} />
        )}
      </View>
    </SafeAreaView>
  );
}

function PostWithComments({post, me}: {post: FeedPost; me: string}) {
  const {comments, failed, reload, add, remove, togglePin, toggleLike: likeComment} = useComments(post.id, me);
  useFocusReload(reload);
  const {scrolled, toEnd} = useToEnd();
  const onceInFront = useOnceInFront();
  const [refusal, setRefusal] = useState<string | null>(null);

  async function comment(body: string, key: string) {
    setRefusal(null);
    const {error} = await add(body, key);
    if (!error) toEnd();
    return error;
  }
  async function removePost({id}: FeedPost) {
    const {deleted} = await deletePost(id);
    if (deleted) onceInFront(() => goBack());
  }
  return (
    <KeyboardRoom style={styles.body}>
      <View style={styles.body}>
        <ScrollView {...scrolled} keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
          <FeedCard
            hideCommentButton
            post={post}
            myId={me}
            onLike={liked => toggleLike(liked, me)}
            onDelete={removePost}
          />
          <View style={styles.thread}>
            <Text role="heading" style={styles.title}>
              Yorumlar{comments?.length ? ` · ${comments.length}` : ''}
            </Text>
            {!comments && (failed ? <LoadFailed message="Yorumlar yüklenemedi." onRetry={reload} /> : <Loading />)}
            {comments?.length === 0 && <Text style={styles.none}>İlk yorumu sen yaz.</Text>}
            {comments?.map(comment => (
              <CommentRow
                key={comment.id}
                comment={comment}
                myId={me}
                isPostOwner={post.author_id === me}
                onLike={likeComment}
                onRemove={remove}
                onPin={togglePin}
              />
            ))}
          </View>
        </ScrollView>
        <TopFade height={30} />
      </View>
      {refusal && (
        <Text role="alert" style={styles.error}>
          {refusal}
        </Text>
      )}
      <DraftComposer
        name={`post ${me} ${post.id}`}
        placeholder="Yorum yaz…"
        longest={LONGEST_COMMENT}
        send={comment}
        onFailure={setRefusal}
      />
    </KeyboardRoom>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: color.card},
  body: {flex: 1, backgroundColor: color.page},
  content: {paddingTop: 12, paddingBottom: 24},
  thread: {gap: 10, paddingHorizontal: 12},
  title: {fontFamily: Font.bold, fontSize: 17, paddingHorizontal: 4, color: color.text},
  none: {fontFamily: Font.regular, fontSize: 15, paddingHorizontal: 4, paddingVertical: 12, color: color.faint},
  error: {
    paddingHorizontal: 16,
    paddingTop: 10,
    fontFamily: Font.semibold,
    fontSize: 14,
    lineHeight: 20,
    color: color.danger,
    backgroundColor: color.card,
  },
});
