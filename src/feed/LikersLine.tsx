import {useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {useAuth} from '@/account/AuthProvider';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {MemberPhoto} from '@/kit/MemberPhoto';
import {Pressable} from '@/kit/Pressable';
import {LikersSheet} from './LikersSheet';
import {likersLine} from './postTexts';
import type {FeedPost} from './readFeed';

/** Up to three faces and who they are; a tap lists everybody who likes the post. */
export function LikersLine({post, myId}: {post: FeedPost; myId: string | null}) {
  const {profile} = useAuth();
  const [listed, setListed] = useState(false);
  const me =
    post.likedByMe && myId ? {id: myId, name: profile?.full_name ?? 'Sen', avatar: profile?.avatar_url ?? null} : null;
  const line = likersLine(post, me, myId);
  if (!line) return null;
  return (
    <>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="Beğenenleri gör"
        hitSlop={4}
        style={styles.line}
        onPress={() => setListed(true)}
      >
        {line.faces.length > 0 && (
          <View style={styles.faces}>
            {line.faces.map(({id, name, avatar}, place) => (
              <MemberPhoto
                key={id}
                name={name}
                url={avatar}
                size={22}
                style={[styles.face, {zIndex: 3 - place}, place > 0 && styles.overlapping]}
              />
            ))}
          </View>
        )}
        <Text numberOfLines={1} style={styles.text}>
          {line.text}
        </Text>
      </Pressable>
      <LikersSheet postId={listed ? post.id : null} myId={myId} onClose={() => setListed(false)} />
    </>
  );
}

const styles = StyleSheet.create({
  line: {flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 28},
  faces: {flexDirection: 'row'},
  face: {outlineWidth: 2, outlineStyle: 'solid', outlineColor: color.card},
  overlapping: {marginLeft: -4},
  text: {flexShrink: 1, fontFamily: Font.semibold, fontSize: 14, color: color.soft},
});
