/*
 * Shows the latest feed posts as cards, with a button to open a post and one to delete it. A
 * deletion is confirmed first, then written, and after success both the feed and this list are
 * told to catch up.
 */
import {Image} from 'expo-image';
import {router} from 'expo-router';
import {StyleSheet, Text, View} from 'react-native';
import {A} from '@/admin/A';
import {AdminButton} from '@/admin/AdminButton';
import {AdminList} from '@/admin/AdminList';
import {AdminPage} from '@/admin/AdminPage';
import {adminStyles} from '@/admin/adminStyles';
import {Card} from '@/admin/Card';
import {longMoment} from '@/admin/moments';
import {useRead} from '@/admin/useRead';
import {useWrites} from '@/admin/useWrites';
import {notifyFeedChanged} from '@/feed/feedSignal';
import {ask} from '@/kit/ask';
import {MemberLink} from './MemberLink';

/** The newest posts of all members, to remove what doesn't belong there. */
export function AdminPosts() {
  // The embed names its foreign key, which tells PostgREST to follow the author's link should the
  // two tables be linked in other ways too.
  const {data, error, refetch} = useRead(['posts'], backend =>
    backend
      .from('feed_posts')
      .select(
        'id, author_id, body, image_url, created_at, result_id, author:profiles!feed_posts_author_id_fkey(full_name)',
      )
      .order('created_at', {ascending: false})
      .limit(100),
  );
  const {write, busy} = useWrites();
  async function remove(id: string) {
    const told = {title: 'Kaldırılamadı', failure: 'Gönderi kaldırılamadı. Biraz sonra tekrar dene.'};
    // The post's id is the key of the write, and busy asks for the same key, so the running state
    // belongs to that post's button. After a failure the function ends here, and the feed isn't
    // told of a change that didn't happen.
    if (!(await write(id, told, backend => backend.from('feed_posts').delete().eq('id', id)))) return;
    // The feed keeps its own copy of the posts elsewhere in the app, which the refetch below
    // doesn't reach.
    notifyFeedChanged();
    refetch();
  }
  return (
    <AdminPage title="Akış gönderileri" subtitle="Son 100 gönderi">
      <AdminList rows={data} error={error} onRetry={refetch} empty="Akışta gönderi yok.">
        {({id, author_id, author, body, image_url, created_at, result_id}) => {
          // The || also replaces an empty name, which ?? would let through.
          const name = author?.full_name || 'Üye';
          // remove sends a request for the post's row alone, so what becomes of its likes and
          // comments is up to the database's rules.
          const question = `${name} adlı kullanıcının gönderisi kaldırılsın mı? Beğeniler ve yorumlar da silinir.`;
          return (
            <Card key={id} style={styles.card}>
              <MemberLink id={author_id} name={name} note={longMoment(created_at)} />
              {body && (
                <Text numberOfLines={4} style={adminStyles.text}>
                  {body}
                </Text>
              )}
              {image_url && <Image source={image_url} style={styles.photo} contentFit="cover" />}
              {result_id && <Text style={adminStyles.muted}>Maç sonucu gönderisi</Text>}
              <View style={adminStyles.row}>
                <AdminButton
                  kind="blue"
                  label="Gönderiyi aç"
                  style={adminStyles.fill}
                  onPress={() => router.push(`/post/${id}`)}
                />
                <AdminButton
                  kind="danger"
                  icon="trash-outline"
                  label="Kaldır"
                  busy={busy(id)}
                  style={adminStyles.fill}
                  onPress={() => ask('Gönderiyi kaldır', question, 'Kaldır', () => remove(id))}
                />
              </View>
            </Card>
          );
        }}
      </AdminList>
    </AdminPage>
  );
}

/**
 * A remote image brings no size to the layout, so width and ratio must set it; without them the
 * photo would have no height.
 */
const styles = StyleSheet.create({
  card: {gap: 10},
  photo: {width: '100%', aspectRatio: 1.4, borderRadius: 12, backgroundColor: A.card2},
});
