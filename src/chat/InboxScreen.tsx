import {router} from 'expo-router';
import {FlatList, StyleSheet, Text, View} from 'react-native';
import {useBlocks} from '@/account/BlocksProvider';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {LoadFailed} from '@/kit/LoadFailed';
import {Loading} from '@/kit/Loading';
import {MemberPhoto} from '@/kit/MemberPhoto';
import {Notice} from '@/kit/Notice';
import {openTab} from '@/kit/openTab';
import {PageHeader} from '@/kit/PageHeader';
import {Pressable} from '@/kit/Pressable';
import {RefreshControl} from '@/kit/RefreshControl';
import {useClearEnd} from '@/kit/useClearEnd';
import {useFocusReload} from '@/kit/useFocusReload';
import {useAsOf} from '@/kit/useNow';
import {useMembers} from '@/matches/useMembers';
import {usePlayer} from '@/matches/usePlayer';
import {useFriends} from '@/social/FriendsProvider';
import type {Conversation} from '@/social/inboxRules';
import {useMessages} from '@/social/MessagesProvider';
import {shortAgo} from './chatTimes';
import {GroupPhoto} from './GroupPhoto';
import {type ChatGroupSummary, useMyGroups} from './groups';
import {InboxRow} from './InboxRow';
import {MatchChatCard} from './MatchChatCard';
import {useMyMatchChats} from './matchChats';
import {SupportInboxRow} from './SupportInboxRow';
import {useSupportThread} from './useSupportThread';

/** Every conversation of the member: around matches, with the operators, in groups and with one other member. */
export function InboxScreen() {
  const list = useClearEnd(styles.list);
  const {isLive, myId, conversations, ready: messagesReady, loading, failed, refreshInbox} = useMessages();
  const {isHidden} = useBlocks();
  const {chats, ready: chatsReady} = useMyMatchChats(myId);
  const {groups, ready: groupsReady} = useMyGroups(myId);
  const {ready: supportReady, reload: reloadSupport} = useSupportThread(myId);
  useFocusReload(reloadSupport);
  // All of it comes at once: a row that came later would push the others away from under the finger.
  const ready = chatsReady && groupsReady && supportReady && messagesReady;
  const {findMember} = useMembers([...chats, ...groups].flatMap(({last_user}) => last_user ?? []));
  const nameOf = (id: string) => findMember(id)?.name ?? '';
  const shown = conversations.filter(({otherId}) => !isHidden(otherId));
  const empty = !groups.length && !chats.length;

  return (
    <View style={styles.page}>
      <PageHeader title="Mesajlar" parent="/" right={isLive && <NewGroupLink />} />
      {!isLive && <Notice icon="chatbubbles-outline" title="Mesajlaşmak için giriş yapmalısın." />}
      {isLive && !ready && <Loading />}
      {isLive && ready && (
        <FlatList
          data={shown}
          renderItem={renderConversation}
          keyExtractor={({otherId}) => otherId}
          contentContainerStyle={list}
          refreshControl={
            <RefreshControl
              refreshing={loading}
              onRefresh={refreshInbox}
              tintColor={color.accent}
              colors={[color.card]}
              progressBackgroundColor={color.accent}
            />
          }
          ListHeaderComponent={
            <>
              {chats.length > 0 && (
                <View style={styles.matches}>
                  {chats.map(chat => (
                    <MatchChatCard key={chat.post_id} chat={chat} myId={myId} nameOf={nameOf} />
                  ))}
                </View>
              )}
              <SupportInboxRow userId={myId} />
              {groups.map(group => (
                <GroupRow key={group.id} group={group} myId={myId} nameOf={nameOf} />
              ))}
            </>
          }
          ListEmptyComponent={
            failed ? (
              <LoadFailed message="Mesajların yüklenemedi." onRetry={refreshInbox} />
            ) : empty ? (
              <Notice
                icon="chatbubbles-outline"
                title="Henüz mesajın yok"
                message="Sıralamadan bir oyuncunun profiline girip “Mesaj”a dokunarak maç ayarlamaya başla."
                actionLabel="Sıralamaya git"
                onAction={() => openTab('/explore')}
              />
            ) : null
          }
        />
      )}
    </View>
  );
}

const NewGroupLink = () => (
  <Pressable
    accessibilityRole="link"
    accessibilityLabel="Grup kur"
    hitSlop={12}
    onPress={() => router.push('/messages/group/new')}
  >
    <Text style={styles.newGroup}>
      <Ic name="people-outline" size={18} />
      {'  Grup kur'}
    </Text>
  </Pressable>
);

interface GroupRowProps {
  group: ChatGroupSummary;
  myId: string | null;
  nameOf: (memberId: string) => string;
}

function GroupRow({group, myId, nameOf}: GroupRowProps) {
  const {id, name, avatar_url, member_count, last_body, last_user, last_at, unread} = group;
  const writer = last_user === myId ? 'Sen' : nameOf(last_user ?? '').split(' ')[0] || 'Üye';
  return (
    <InboxRow
      picture={<GroupPhoto url={avatar_url} size={56} />}
      ringed={unread > 0}
      name={name}
      preview={last_body ? `${writer}: ${last_body}` : `${member_count} üye · grup kuruldu`}
      when={useAsOf(now => shortAgo(last_at, now))}
      unread={unread > 0}
      label={`${name} grubu${unread ? `, ${unread} okunmamış` : ''}`}
      onPress={() => router.push(`/messages/group/${id}`)}
    />
  );
}

function ConversationRow({conversation}: {conversation: Conversation}) {
  const {otherId, lastMessage, unread} = conversation;
  const {player} = usePlayer(otherId);
  const online = useFriends(state => state.isOnline(otherId));
  const name = player?.name || 'PELTO oyuncusu';
  return (
    <InboxRow
      picture={<MemberPhoto name={name} url={player?.avatarUrl ?? null} size={56} online={online || undefined} />}
      ringed={unread > 0}
      name={name}
      preview={lastMessage.sender_id === otherId ? lastMessage.body : `Sen: ${lastMessage.body}`}
      when={useAsOf(now => shortAgo(lastMessage.created_at, now))}
      unread={unread > 0}
      label={`${name} ile sohbet${unread ? `, ${unread} okunmamış mesaj` : ''}`}
      onPress={() => router.push(`/messages/${otherId}`)}
    />
  );
}

const renderConversation = ({item}: {item: Conversation}) => <ConversationRow conversation={item} />;

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: color.page},
  newGroup: {fontFamily: Font.bold, fontSize: 14.5, color: color.accent},
  list: {flexGrow: 1, paddingTop: 10, paddingBottom: 32},
  matches: {gap: 10, paddingHorizontal: 14, paddingBottom: 10},
});
