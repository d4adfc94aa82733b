import {router} from 'expo-router';
import {useState} from 'react';
import {FlatList, Modal, StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {MemberPhoto} from '@/kit/MemberPhoto';
import {Pressable} from '@/kit/Pressable';
import {space} from '@/kit/space';
import {usePlayers} from '@/matches/PlayersProvider';
import type {Player} from '@/matches/players';
import {useFriends} from './FriendsProvider';
import {PillButton} from './PillButton';
import {PresenceText} from './PresenceText';

interface Props {
  /** The listing; without one the sheet is closed. */
  postId: string | null | undefined;
  onClose: () => void;
}

/** From which a member calls friends to a listing, one by one. Mount it for as long as it is open. */
export function InviteFriends({postId, onClose}: Props) {
  const {friendIds, isOnline} = useFriends();
  const {findPlayer} = usePlayers();
  const friends = friendIds
    .flatMap(id => findPlayer(id) ?? [])
    .sort((a, b) => Number(isOnline(b.id)) - Number(isOnline(a.id)));

  return (
    <Modal visible={Boolean(postId)} transparent animationType="fade" statusBarTranslucent onRequestClose={onClose}>
      <View style={styles.screen}>
        <Pressable
          feedback={false}
          accessibilityRole="button"
          accessibilityLabel="Kapat"
          style={styles.backdrop}
          onPress={onClose}
        />
        <View style={styles.sheet} aria-modal>
          <View style={styles.head}>
            <View style={styles.copy}>
              <Text style={styles.eyebrow}>MAÇA DAVET</Text>
              <Text role="heading" style={styles.title}>
                Arkadaşlarını çağır
              </Text>
            </View>
            <Pressable accessibilityRole="button" accessibilityLabel="Kapat" style={styles.close} onPress={onClose}>
              <Text style={styles.closeIcon}>
                <Ic name="close" size={20} />
              </Text>
            </Pressable>
          </View>
          <FlatList
            data={friends}
            renderItem={({item}) => <FriendToInvite friend={item} postId={postId} />}
            keyExtractor={({id}) => id}
            showsVerticalScrollIndicator={false}
            ListEmptyComponent={
              <View style={styles.empty}>
                <Text style={styles.emptyText}>
                  Henüz arkadaşın yok. Oyuncuların profilinden arkadaş ekleyebilirsin.
                </Text>
                <PillButton
                  label="Arkadaş bul"
                  onPress={() => {
                    onClose();
                    router.push('/friends');
                  }}
                />
              </View>
            }
          />
        </View>
      </View>
    </Modal>
  );
}

type Mark = 'sending' | 'invited' | {refusal: string} | null;

function FriendToInvite({friend, postId}: {friend: Player; postId: string | null | undefined}) {
  const {isOnline, lastSeen, inviteToMatch} = useFriends();
  const [mark, setMark] = useState<Mark>(null);
  const online = isOnline(friend.id);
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
        <Text numberOfLines={1} style={styles.name}>
          {friend.name ?? 'Oyuncu'}
        </Text>
        <Text numberOfLines={refusal ? 2 : 1} style={styles.detail}>
          {refusal ?? <PresenceText online={online} lastSeen={lastSeen(friend.id)} />}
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
  screen: {flex: 1, alignItems: 'center', justifyContent: 'center', padding: space.lg},
  backdrop: {...StyleSheet.absoluteFill, backgroundColor: 'rgba(6,8,11,0.72)'},
  sheet: {
    width: '100%',
    maxWidth: 440,
    maxHeight: '80%',
    borderRadius: 28,
    borderWidth: 1,
    borderColor: color.line,
    backgroundColor: color.sheet,
    paddingTop: space.xl,
    paddingBottom: space.sm,
  },
  head: {flexDirection: 'row', alignItems: 'center', paddingHorizontal: space.lg, paddingBottom: space.md},
  copy: {flex: 1, minWidth: 0},
  eyebrow: {fontFamily: Font.black, fontSize: 11, letterSpacing: 2, color: color.accent},
  title: {fontFamily: Font.displayBlack, fontSize: 24, lineHeight: 30, color: color.text},
  close: {
    width: 40,
    height: 40,
    borderRadius: 20,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: color.fill,
  },
  closeIcon: {color: color.text},
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    paddingHorizontal: space.lg,
    paddingVertical: 9,
  },
  name: {fontFamily: Font.bold, fontSize: 16, lineHeight: 21, color: color.text},
  detail: {fontFamily: Font.regular, fontSize: 13.5, lineHeight: 19, color: color.faint},
  empty: {alignItems: 'center', gap: space.lg, padding: space.xl},
  emptyText: {fontFamily: Font.regular, fontSize: 15, lineHeight: 22, color: color.soft, textAlign: 'center'},
});
