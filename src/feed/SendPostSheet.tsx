import {useState} from 'react';
import {ActivityIndicator, FlatList, StyleSheet, Text, TextInput, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {GlassSheet} from '@/kit/GlassSheet';
import {Ic} from '@/kit/Ic';
import {lower} from '@/kit/lower';
import {Pressable} from '@/kit/Pressable';
import {Sheet} from '@/kit/Sheet';
import {shareText} from '@/kit/shareText';
import {showAlert} from '@/kit/showAlert';
import type {Unranked} from '@/matches/players';
import {useMembers} from '@/matches/useMembers';
import {useFriends} from '@/social/FriendsProvider';
import {MemberLine} from '@/social/MemberLine';
import {useMessages} from '@/social/MessagesProvider';
import {PillButton} from '@/social/PillButton';

interface Props {
  open: boolean;
  /** What is sent. */
  text: string;
  onClose: () => void;
}

const COPIED = {title: 'Kopyalandı', message: 'Paylaşım menüsü açılamadı; gönderi metni panoya kopyalandı.'};

/** From which a member sends a post's text to friends, one by one, or to another app. */
export function SendPostSheet({open, text, onClose}: Props) {
  const {bottom} = useSafeAreaInsets();
  const friendIds = useFriends(state => state.friendIds);
  const isOnline = useFriends(state => state.isOnline);
  const {members} = useMembers(friendIds);
  const send = useMessages(state => state.send);
  const [search, setSearch] = useState('');
  const [sending, setSending] = useState<string | null>(null);
  const [sent, setSent] = useState<string[]>([]);

  const wanted = lower(search.trim());
  const friends = members
    .filter(({name}) => !wanted || lower(name ?? '').includes(wanted))
    .sort((a, b) => Number(isOnline(b.id)) - Number(isOnline(a.id)));

  function close() {
    setSearch('');
    setSent([]); // a message still on its way marks its friend later, so that it is not sent twice
    onClose();
  }
  async function sendTo({id}: Unranked) {
    setSending(id);
    const {error} = await send(id, text);
    setSending(null);
    if (error) showAlert('Gönderilemedi', error);
    else setSent(known => [...known, id]);
  }
  return (
    <Sheet visible={open} maxHeight="75%" dim={0.55} onClose={close}>
      <GlassSheet title="Gönder" bottomInset={bottom} style={styles.sheet}>
        <TextInput
          accessibilityLabel="Arkadaş ara"
          autoCorrect={false}
          placeholder="Arkadaş ara"
          placeholderTextColor={color.faint}
          value={search}
          onChangeText={setSearch}
          style={styles.search}
        />
        <FlatList
          data={friends}
          keyExtractor={({id}) => id}
          keyboardShouldPersistTaps="handled"
          showsVerticalScrollIndicator={false}
          style={styles.list}
          ListEmptyComponent={
            <Text style={styles.none}>
              {friendIds.length
                ? 'Arkadaş bulunamadı.'
                : 'Henüz arkadaşın yok. Arkadaş ekleyince gönderileri onlara buradan gönderebilirsin.'}
            </Text>
          }
          renderItem={({item: friend}) => (
            <View style={styles.row}>
              <MemberLine
                name={friend.name}
                photo={friend.avatarUrl}
                detail={friend.district}
                online={isOnline(friend.id) || undefined}
              />
              {sending === friend.id ? (
                <ActivityIndicator color={color.accent} style={styles.spinner} />
              ) : (
                <PillButton
                  label={sent.includes(friend.id) ? 'Gönderildi' : 'Gönder'}
                  accessibilityLabel={`${friend.name ?? 'Arkadaş'} kişisine gönder`}
                  quiet={sent.includes(friend.id)}
                  disabled={sending !== null || sent.includes(friend.id)}
                  onPress={() => sendTo(friend)}
                />
              )}
            </View>
          )}
        />
        <Pressable accessibilityRole="button" style={styles.elsewhere} onPress={() => shareText(text, COPIED)}>
          <Text style={styles.elsewhereText}>
            <Ic name="share-social-outline" size={19} />
            {'  Diğer uygulamalarla paylaş'}
          </Text>
          <Text style={styles.chevron}>
            <Ic name="chevron-forward" size={18} />
          </Text>
        </Pressable>
      </GlassSheet>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  sheet: {maxHeight: '100%'},
  search: {
    minHeight: 46,
    paddingHorizontal: 16,
    borderRadius: 23,
    backgroundColor: color.fill,
    fontFamily: Font.regular,
    fontSize: 16,
    color: color.text,
  },
  list: {flexGrow: 0, flexShrink: 1},
  row: {flexDirection: 'row', alignItems: 'center', gap: 8},
  spinner: {width: 84},
  none: {
    fontFamily: Font.regular,
    fontSize: 15,
    lineHeight: 22,
    color: color.soft,
    textAlign: 'center',
    padding: 24,
  },
  elsewhere: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 16,
    borderRadius: 18,
    backgroundColor: color.fill,
  },
  elsewhereText: {fontFamily: Font.semibold, fontSize: 15.5, color: color.text},
  chevron: {color: color.faint},
});
