import {useCallback, useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {A} from '@/admin/A';
import {AdminButton} from '@/admin/AdminButton';
import {AdminList} from '@/admin/AdminList';
import {adminStyles} from '@/admin/adminStyles';
import {Card} from '@/admin/Card';
import {longMoment} from '@/admin/moments';
import {SectionLabel} from '@/admin/SectionLabel';
import {TextField} from '@/admin/TextField';
import {useHeld} from '@/admin/useHeld';
import {useRead} from '@/admin/useRead';
import type {Backend} from '@/admin/useWrites';
import {supabase} from '@/backend/client';
import {serverStamp} from '@/backend/serverTime';
import {Font} from '@/kit/Font';
import {useFocusReload} from '@/kit/useFocusReload';
import type {MemberSection} from './memberAdministration';

/** The newest messages, the oldest of them first. */
async function readThread(backend: Backend, userId: string) {
  const {data, error} = await backend
    .from('support_chat')
    .select('id, from_admin, body, created_at, read_at')
    .eq('user_id', userId)
    .order('created_at', {ascending: false})
    .limit(100);
  return error ? {data, error} : {data: data.reverse(), error};
}

/** The member's thread with the operators, who answer in one name. */
export function MemberSupport({member, act, busy}: MemberSection) {
  const {data, error, refetch} = useRead(['thread', member.id], backend => readThread(backend, member.id));
  const [text, setText] = useState('');
  const [thread, show] = useHeld(data, text !== '');
  /** What the member wrote counts as read when an operator comes to it or answers, not while the page lies open. */
  const readAll = useCallback(
    async (options?: {cancelRefetch: boolean}) => {
      const {data: messages} = await refetch(options);
      show(messages);
      const unread = messages?.filter(message => !message.from_admin && !message.read_at).map(({id}) => id);
      if (!unread?.length) return;
      await supabase?.from('support_chat').update({read_at: serverStamp()}).in('id', unread).is('read_at', null);
    },
    [refetch, show],
  );
  useFocusReload(readAll);
  async function send() {
    const sent = await act('support', backend =>
      backend.rpc('admin_send_support', {p_user: member.id, body: text.trim()}),
    );
    if (sent) setText(typed => (typed === text ? '' : typed));
    readAll(); // after a failure too: it may have arrived
  }
  return (
    <>
      <SectionLabel>PELTO SUPPORT MESAJLARI</SectionLabel>
      <Card style={styles.card}>
        <AdminList rows={thread} error={error} onRetry={refetch} empty="Henüz mesaj yok.">
          {({id, from_admin: answer, body, created_at}) => (
            <View key={id} style={[styles.bubble, answer && styles.answer]}>
              <Text style={[styles.sender, answer && styles.support]}>{answer ? 'PELTO SUPPORT' : member.name}</Text>
              <Text selectable style={adminStyles.text}>
                {body}
              </Text>
              <Text style={adminStyles.muted}>{longMoment(created_at)}</Text>
            </View>
          )}
        </AdminList>
        <TextField
          multiline
          value={text}
          onChangeText={setText}
          maxLength={2000}
          placeholder="PELTO SUPPORT olarak mesaj yaz"
        />
        <AdminButton icon="send" label="Gönder" busy={busy('support')} disabled={!text.trim()} onPress={send} />
      </Card>
    </>
  );
}

const styles = StyleSheet.create({
  card: {gap: 10},
  bubble: {alignSelf: 'flex-start', maxWidth: '88%', gap: 2, padding: 10, borderRadius: 14, backgroundColor: A.card2},
  answer: {alignSelf: 'flex-end', backgroundColor: 'rgba(255,166,43,0.12)'},
  sender: {fontFamily: Font.black, fontSize: 11, color: A.accent2},
  support: {color: A.accent},
});
