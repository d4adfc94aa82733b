import {router} from 'expo-router';
import {type ReactNode, useState} from 'react';
import {FlatList, StyleSheet, Text, TextInput, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {grouped} from '@/kit/grouped';
import {Ic} from '@/kit/Ic';
import {KeyboardRoom} from '@/kit/KeyboardRoom';
import {LoadFailed} from '@/kit/LoadFailed';
import {Loading} from '@/kit/Loading';
import {Notice} from '@/kit/Notice';
import {PageHeader} from '@/kit/PageHeader';
import {showAlert} from '@/kit/showAlert';
import {space} from '@/kit/space';
import {useClearEnd} from '@/kit/useClearEnd';
import type {Unranked} from '@/matches/players';
import {useOthersSearch} from '@/matches/useMemberSearch';
import {useMembers} from '@/matches/useMembers';
import {useFriends} from './FriendsProvider';
import {MemberRow} from './MemberRow';
import {PillButton} from './PillButton';
import {PresenceText} from './PresenceText';
import {useFriendPlayers} from './useFriendPlayers';

const placeAndPoints = ({district, points}: Unranked) => `${district} · ${grouped(points)} puan`;

async function say(answer: Promise<string | null>) {
  const refusal = await answer;
  if (refusal) showAlert('Arkadaşlar', refusal);
}

export function FriendsScreen() {
  const list = useClearEnd(styles.list);
  const {isLive, incomingIds, isOnline} = useFriends();
  const {friends, load, reload} = useFriendPlayers();
  const [text, setText] = useState('');

  const {members: requests} = useMembers(incomingIds);
  const online = friends.filter(({id}) => isOnline(id)).length;
  const {hits, note} = useOthersSearch(text);

  return (
    <KeyboardRoom style={styles.page}>
      <PageHeader
        title="Arkadaşlarım"
        subtitle={load === 'success' ? `${friends.length} arkadaş · ${online} çevrimiçi` : undefined}
        parent="/"
      />
      {!isLive && <Notice icon="people-outline" title="Arkadaş eklemek için giriş yapmalısın." />}
      {isLive && load === 'error' && <LoadFailed message="Arkadaşların yüklenemedi." onRetry={reload} />}
      {isLive && load === 'pending' && <Loading />}
      {isLive && load === 'success' && (
        <FlatList
          data={friends}
          renderItem={renderFriend}
          keyExtractor={({id}) => id}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={list}
          ListHeaderComponent={
            <>
              <View style={styles.search}>
                <TextInput
                  style={styles.input}
                  value={text}
                  onChangeText={setText}
                  placeholder="Oyuncu ara ve arkadaş ekle"
                  placeholderTextColor={color.faint}
                  autoCorrect={false}
                />
                <Text style={styles.searchIcon}>
                  <Ic name="search" size={18} />
                </Text>
              </View>
              {hits.map(player => (
                <MemberRow key={player.id} member={player} detail={placeAndPoints(player)}>
                  <HitControl id={player.id} />
                </MemberRow>
              ))}
              {note && <Text style={styles.empty}>{note}</Text>}
              {requests.length > 0 && <Heading>Arkadaşlık istekleri ({requests.length})</Heading>}
              {requests.map(player => (
                <MemberRow key={player.id} member={player} detail={placeAndPoints(player)}>
                  <RequestControls id={player.id} />
                </MemberRow>
              ))}
              <Heading>
                Arkadaşlar ({friends.length}){friends.length > 0 && ` · ${online} çevrimiçi`}
              </Heading>
            </>
          }
          ListEmptyComponent={
            <Text style={styles.empty}>
              Henüz arkadaşın yok. Yukarıdan oyuncu arayıp ekleyebilir ya da bir oyuncunun profilinden “Arkadaş ekle”ye
              dokunabilirsin.
            </Text>
          }
        />
      )}
    </KeyboardRoom>
  );
}

const Heading = ({children}: {children: ReactNode}) => (
  <Text role="heading" style={styles.heading}>
    {children}
  </Text>
);

function HitControl({id}: {id: string}) {
  const sendRequest = useFriends(state => state.sendRequest);
  const accept = useFriends(state => state.accept);
  const status = useFriends(state => state.statusOf(id));
  switch (status) {
    case 'none':
      return <PillButton icon="person-add" label="Ekle" onPress={() => say(sendRequest(id))} />;
    case 'incoming':
      return <PillButton label="Kabul et" onPress={() => say(accept(id))} />;
    case 'outgoing':
      return <Text style={styles.state}>İstek gönderildi</Text>;
    default:
      return <Text style={styles.state}>Arkadaşın</Text>;
  }
}

function RequestControls({id}: {id: string}) {
  const accept = useFriends(state => state.accept);
  const remove = useFriends(state => state.remove);
  return (
    <>
      <PillButton label="Kabul et" onPress={() => say(accept(id))} />
      <PillButton quiet label="Sil" accessibilityLabel="Reddet" onPress={() => say(remove(id))} />
    </>
  );
}

function FriendRow({friend}: {friend: Unranked}) {
  const online = useFriends(state => state.isOnline(friend.id));
  return (
    <MemberRow member={friend} online={online} detail={<PresenceText friendId={friend.id} />}>
      <PillButton
        quiet
        label="Mesaj"
        accessibilityLabel="Mesaj gönder"
        onPress={() => router.push(`/messages/${friend.id}`)}
      />
    </MemberRow>
  );
}

const renderFriend = ({item}: {item: Unranked}) => <FriendRow friend={item} />;

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: color.page},
  list: {paddingTop: space.md, paddingBottom: space.xxl},
  search: {justifyContent: 'center', marginHorizontal: space.lg, marginBottom: space.sm},
  searchIcon: {position: 'absolute', left: 17, color: color.faint, pointerEvents: 'none'},
  input: {
    height: 48,
    paddingLeft: 44,
    paddingRight: space.lg,
    borderRadius: 24,
    backgroundColor: color.fill,
    fontFamily: Font.regular,
    fontSize: 16,
    color: color.text,
  },
  heading: {
    fontFamily: Font.bold,
    fontSize: 14,
    color: color.soft,
    marginTop: space.lg,
    marginBottom: space.xs,
    paddingHorizontal: space.lg,
  },
  empty: {
    fontFamily: Font.regular,
    fontSize: 15,
    lineHeight: 22,
    color: color.soft,
    textAlign: 'center',
    paddingHorizontal: space.xxl,
    paddingVertical: space.xl,
  },
  state: {fontFamily: Font.medium, fontSize: 13.5, color: color.faint},
});
