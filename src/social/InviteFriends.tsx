import {router} from 'expo-router';
import {useState} from 'react';
import {FlatList, StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Dialog} from '@/kit/Dialog';
import {Font} from '@/kit/Font';
import {LoadFailed} from '@/kit/LoadFailed';
import {Loading} from '@/kit/Loading';
import {MemberPhoto} from '@/kit/MemberPhoto';
import {space} from '@/kit/space';
import {useSmallPhone} from '@/kit/useSmallPhone';
import type {Unranked} from '@/matches/players';
import {useFriends} from './FriendsProvider';
import {PillButton} from './PillButton';
import {PresenceText} from './PresenceText';
import {useFriendPlayers} from './useFriendPlayers';

interface Props {
  /** The listing; without one the sheet is closed. */
  postId: string | null | undefined;
  onClose: () => void;
}

/** From which a member calls friends to a listing, one by one. Mount it for as long as it is open. */
export function InviteFriends({postId, onClose}: Props) {
  const {friends, load, reload} = useFriendPlayers();
  return (
    <Dialog
      visible={Boolean(postId)}
      kicker="MAÇA DAVET"
      title="Arkadaşlarını çağır"
      closeButton
      closeOutside
      maxHeight="80%"
      onClose={onClose}
    >
      <FlatList
        data={friends}
        renderItem={({item}) => <FriendToInvite friend={item} postId={postId} />}
        keyExtractor={({id}) => id}
        showsVerticalScrollIndicator={false}
        style={styles.list}
        ListEmptyComponent={
          load === 'success' ? (
            <View style={styles.empty}>
              <Text style={styles.emptyText}>Henüz arkadaşın yok. Oyuncuların profilinden arkadaş ekleyebilirsin.</Text>
              <PillButton
                label="Arkadaş bul"
                onPress={() => {
                  onClose();
                  router.push('/friends');
                }}
              />
            </View>
          ) : load === 'error' ? (
            <LoadFailed message="Arkadaşların yüklenemedi." onRetry={reload} />
          ) : (
            <Loading />
          )
        }
      />
    </Dialog>
  );
}

type Mark = 'sending' | 'invited' | {refusal: string} | null;

function FriendToInvite({friend, postId}: {friend: Unranked; postId: string | null | undefined}) {
  const online = useFriends(state => state.isOnline(friend.id));
  const inviteToMatch = useFriends(state => state.inviteToMatch);
  const [mark, setMark] = useState<Mark>(null);
  const lines = useSmallPhone() ? 2 : 1;
  const refusal = mark && typeof mark === 'object' ? mark.refusal : null;

  async function invite() {
    if (!postId) return;
    setMark('sending');
    const failure = await inviteToMatch(postId, friend.id);
    setMark(failure ? {refusal: failure} : 'invited');
  }
  const label = mark === 'sending' ? '…' : mark === 'invited' ? 'Davet edildi' : 'Davet et';
  return (
    <View style={styles.row}>
      <MemberPhoto lime name={friend.name} url={friend.avatarUrl} size={44} online={online} />
      <View style={styles.copy}>
        <Text numberOfLines={lines} style={styles.name}>
          {friend.name ?? 'Oyuncu'}
        </Text>
        <Text numberOfLines={refusal ? 2 : lines} style={styles.detail}>
          {refusal ?? <PresenceText friendId={friend.id} />}
        </Text>
      </View>
      <PillButton
        label={label}
        quiet={mark === 'invited'}
        disabled={mark === 'sending' || mark === 'invited'}
        onPress={invite}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  list: {flexGrow: 0, flexShrink: 1},
  row: {flexDirection: 'row', alignItems: 'center', gap: space.md, paddingVertical: 9},
  copy: {flex: 1, minWidth: 0},
  name: {fontFamily: Font.bold, fontSize: 16, lineHeight: 21, color: color.text},
  detail: {fontFamily: Font.regular, fontSize: 13.5, lineHeight: 19, color: color.faint},
  empty: {alignItems: 'center', gap: space.lg, paddingVertical: space.lg},
  emptyText: {fontFamily: Font.regular, fontSize: 15, lineHeight: 22, color: color.soft, textAlign: 'center'},
});
