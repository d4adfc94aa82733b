import {useLocalSearchParams} from 'expo-router';
import {useEffect, useState} from 'react';
import {useMemberId} from '@/account/useMemberId';
import {supabase} from '@/backend/client';
import {DraftComposer} from '@/kit/DraftComposer';
import {HeaderButton} from '@/kit/HeaderButton';
import {LoadFailed} from '@/kit/LoadFailed';
import {Loading} from '@/kit/Loading';
import {Notice} from '@/kit/Notice';
import {PageHeader} from '@/kit/PageHeader';
import {useFocusReload} from '@/kit/useFocusReload';
import {useWatched} from '@/kit/useWatched';
import {usePlayers} from '@/matches/PlayersProvider';
import {ChatPage} from './ChatPage';
import {useReadNotifications} from './chatNotifications';
import {GroupPhoto} from './GroupPhoto';
import {GroupSheet, type GroupSheetPage} from './GroupSheet';
import {groupChat, groupErrorText, useGroup} from './groups';
import {type Author, LineList} from './LineList';
import {sendLine, useLiveThread} from './liveThread';

export function GroupChatScreen() {
  const {id} = useLocalSearchParams<{id: string}>();
  return <GroupChat key={id} id={id} />;
}

function GroupChat({id}: {id: string}) {
  const me = useMemberId();
  const chat = groupChat(id);
  const {data, failure, reload, follow} = useGroup(me, id);
  const members = data?.members ?? [];
  const thread = useLiveThread(chat, me, ({user_id}) => {
    if (!members.some(member => member.user_id === user_id)) follow(); // somebody new
  });
  useFocusReload(reload);
  const findPlayer = usePlayers(state => state.findPlayer);
  const [sheet, setSheet] = useState({visible: false, page: 'menu' as GroupSheetPage});

  const newestId = thread.lines.at(-1)?.id;
  const watched = useWatched();
  useReadNotifications(`/messages/group/${id}`, newestId, watched);
  useEffect(() => {
    if (newestId && watched) supabase?.rpc('mark_group_read', {p_group: id}).then();
  }, [id, newestId, watched]);

  async function send(body: string, key: string) {
    const error = await sendLine(chat, me as string, body, key);
    if (error) reload(); // the member may have been removed
    return error && groupErrorText(error);
  }

  function authorOf(memberId: string): Author {
    const profile = members.find(({user_id}) => user_id === memberId)?.profile;
    const name = profile?.full_name ?? findPlayer(memberId)?.name ?? 'Eski üye';
    return {name, url: profile?.avatar_url ?? null, pictured: true};
  }

  const refusal = failure ?? thread.failure;
  const openMenu = () => setSheet({visible: true, page: 'menu'});
  return (
    <ChatPage
      header={
        <PageHeader
          title={data?.group.name ?? 'Grup'}
          subtitle={members
            .map(({user_id, profile}) => (user_id === me ? 'Sen' : (profile?.full_name ?? '').split(' ')[0]))
            .join(', ')}
          picture={<GroupPhoto url={data?.group.avatar_url ?? null} size={40} />}
          parent="/messages"
          action={data ? {label: 'Grup bilgisi', onPress: openMenu} : undefined}
          right={data && <HeaderButton icon="information-circle-outline" label="Grup menüsü" onPress={openMenu} />}
        />
      }
      foot={data && <DraftComposer name={`group ${me} ${id}`} placeholder="Gruba yaz…" longest={1000} send={send} />}
    >
      {!supabase ? (
        <Notice icon="people-outline" title="Grupta yazışmak için giriş yapmalısın." />
      ) : data === null ? (
        <Notice icon="people-outline" title="Bu grubun üyesi değilsin ya da grup silindi." />
      ) : refusal ? (
        <LoadFailed
          message={groupErrorText(refusal)}
          onRetry={() => {
            reload();
            thread.reload();
          }}
        />
      ) : !data || thread.loading ? (
        <Loading />
      ) : thread.lines.length ? (
        <LineList lines={thread.lines} me={me} authorOf={authorOf} />
      ) : (
        <Notice icon="chatbubbles-outline" title="Grup hazır" message="İlk mesajı sen yaz, maçı ayarlayın!" />
      )}
      {data && (
        <GroupSheet
          {...data}
          {...sheet}
          onPage={page => setSheet({visible: true, page})}
          onClose={() => setSheet({...sheet, visible: false})}
          onChanged={reload}
        />
      )}
    </ChatPage>
  );
}
