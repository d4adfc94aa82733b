import {router} from 'expo-router';
import {memo, useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {grouped} from '@/kit/grouped';
import {Ic, type IconName} from '@/kit/Ic';
import {MemberPhoto} from '@/kit/MemberPhoto';
import {openTab} from '@/kit/openTab';
import {Pressable} from '@/kit/Pressable';
import {useAsOf} from '@/kit/useNow';
import {ShareCardInline} from '@/sharing/ShareCardInline';
import {shareDataFromResult} from '@/sharing/shareCardData';
import {LikersLine} from './LikersLine';
import {openMember} from './openMember';
import {PhotoViewer} from './PhotoViewer';
import {PostCaption} from './PostCaption';
import {PostMenu} from './PostMenu';
import {PostPhoto} from './PostPhoto';
import {PostTags} from './PostTags';
import {ageLine, authorName, shareTextOf} from './postTexts';
import type {FeedPost} from './readFeed';
import {SendPostSheet} from './SendPostSheet';
import {SharedMatchBlock} from './SharedMatchBlock';

interface Props {
  post: FeedPost;
  myId: string | null;
  onLike: (post: FeedPost) => void;
  /** Called after the member has confirmed it. Without it the menu offers no deletion. */
  onDelete?: (post: FeedPost) => void;
  /** Leaves out the comment button, the pinned comment and the way to all comments. */
  hideCommentButton?: boolean;
}

/** One post of the feed, with all that can be done to it. */
export const FeedCard = memo(function FeedCard({post, myId, onLike, onDelete, hideCommentButton = false}: Props) {
  const [viewing, setViewing] = useState(false);
  const {author, image_url, result, match, body, tagged_ids, commentCount, pinnedComment} = post;
  const name = authorName(post);
  const age = useAsOf(now => ageLine(post, now));
  const openAuthor = () => openMember(post.author_id, myId);
  const openPost = () => {
    if (!post.id.startsWith('demo-')) router.push(`/post/${post.id}`);
  };
  return (
    <View role="article" style={styles.card}>
      <View style={styles.head}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={`${name} profilini aç`}
          style={styles.author}
          onPress={openAuthor}
        >
          <MemberPhoto name={name} url={author?.avatar_url ?? null} size={42} />
          <View style={styles.names}>
            <Text numberOfLines={1} style={styles.name}>
              {name}
            </Text>
            {author?.district ? (
              <Text numberOfLines={1} style={styles.district}>
                {author.district}
              </Text>
            ) : null}
          </View>
        </Pressable>
        <PostMenu post={post} isMine={post.author_id === myId} onDelete={onDelete && (() => onDelete(post))} />
      </View>

      {match && !result && <SharedMatchBlock match={match} />}
      {result && (
        <ShareCardInline data={shareDataFromResult(result)} seed={result.id} onPress={() => openTab('/matches')} />
      )}
      {image_url && (
        <>
          <Pressable
            accessibilityRole="imagebutton"
            accessibilityLabel="Fotoğrafı büyüt"
            onPress={() => setViewing(true)}
          >
            <PostPhoto uri={image_url} />
          </Pressable>
          {viewing && <PhotoViewer uri={image_url} onClose={() => setViewing(false)} />}
        </>
      )}

      <View style={styles.foot}>
        <View style={styles.actions}>
          <Action
            icon={post.likedByMe ? 'heart' : 'heart-outline'}
            label={post.likedByMe ? 'Beğeniyi geri al' : 'Beğen'}
            selected={post.likedByMe}
            count={post.likeCount}
            onPress={() => onLike(post)}
          />
          {!hideCommentButton && (
            <Action icon="chatbubble-outline" label="Yorumlar" count={commentCount} onPress={openPost} />
          )}
          <SendButton post={post} />
        </View>
        <LikersLine post={post} myId={myId} />
        {body && <PostCaption author={name} body={body} onAuthor={openAuthor} />}
        {tagged_ids && tagged_ids.length > 0 && <PostTags ids={tagged_ids} myId={myId} />}
        {pinnedComment && !hideCommentButton && (
          <Pressable accessibilityRole="button" style={styles.pinned} onPress={openPost}>
            <Text style={styles.pinnedLabel}>
              <Ic name="pin" size={12} />
              {'  Sabitlenmiş yorum'}
            </Text>
            <Text numberOfLines={2} style={styles.comment}>
              <Text style={styles.commentAuthor}>{pinnedComment.authorName}</Text>
              {`  ${pinnedComment.body}`}
            </Text>
          </Pressable>
        )}
        {!hideCommentButton && commentCount > (pinnedComment ? 1 : 0) && (
          <Pressable accessibilityRole="button" hitSlop={4} onPress={openPost}>
            <Text style={styles.faint}>{commentCount} yorumun tümünü gör</Text>
          </Pressable>
        )}
        <Text style={styles.age}>{age}</Text>
      </View>
    </View>
  );
});

interface ActionProps {
  icon: IconName;
  label: string;
  selected?: boolean;
  count?: number;
  onPress: () => void;
}

function Action({icon, label, selected, count, onPress}: ActionProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityState={{selected}}
      hitSlop={6}
      style={({pressed}) => [styles.action, pressed && styles.pressed]}
      onPress={onPress}
    >
      <Text style={[styles.icon, selected && styles.liked]}>
        <Ic name={icon} size={25} />
      </Text>
      {count ? <Text style={styles.count}>{grouped(count)}</Text> : null}
    </Pressable>
  );
}

/** The sheet comes with the first tap, and then stays for what is still on its way. */
function SendButton({post}: {post: FeedPost}) {
  const [sheet, setSheet] = useState<'never opened' | 'open' | 'closed'>('never opened');
  return (
    <>
      <Action icon="paper-plane-outline" label="Paylaş" onPress={() => setSheet('open')} />
      {sheet !== 'never opened' && (
        <SendPostSheet open={sheet === 'open'} text={shareTextOf(post)} onClose={() => setSheet('closed')} />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  card: {
    marginBottom: 14,
    borderTopWidth: 1,
    borderBottomWidth: 1,
    borderColor: 'rgba(255,255,255,0.06)',
    backgroundColor: color.card,
  },
  head: {flexDirection: 'row', alignItems: 'center', gap: 8, paddingVertical: 10, paddingLeft: 14, paddingRight: 8},
  author: {flex: 1, minWidth: 0, flexDirection: 'row', alignItems: 'center', gap: 11},
  names: {flex: 1, minWidth: 0},
  name: {fontFamily: Font.bold, fontSize: 16, lineHeight: 20, color: color.text},
  district: {fontFamily: Font.regular, fontSize: 13, lineHeight: 17, color: color.faint},
  foot: {gap: 6, paddingHorizontal: 14, paddingTop: 8, paddingBottom: 14},
  actions: {flexDirection: 'row', alignItems: 'center', gap: 18},
  action: {flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 34},
  pressed: {opacity: 0.6},
  icon: {color: color.text},
  liked: {color: color.like},
  count: {fontFamily: Font.semibold, fontSize: 15, color: color.text},
  pinned: {gap: 3, padding: 12, borderRadius: 14, backgroundColor: 'rgba(221,244,0,0.07)'},
  pinnedLabel: {fontFamily: Font.bold, fontSize: 12, color: color.accent},
  comment: {fontFamily: Font.regular, fontSize: 14.5, lineHeight: 20, color: color.soft},
  commentAuthor: {fontFamily: Font.bold, color: color.text},
  faint: {fontFamily: Font.medium, fontSize: 14, lineHeight: 20, color: color.faint},
  age: {fontFamily: Font.regular, fontSize: 12.5, color: color.faint},
});
