import {router} from 'expo-router';
import {useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {Font} from '@/kit/Font';
import {glass, glassText} from '@/kit/glass';
import {Ic, type IconName} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {showAlert} from '@/kit/showAlert';
import type {SocialLinks} from '@/matches/deviceData';
import type {Player} from '@/matches/players';
import {useFollows} from '@/social/FollowsProvider';
import {useFriends} from '@/social/FriendsProvider';
import {PresenceText} from '@/social/PresenceText';
import {ContactLinks} from './ContactLinks';

/** All that the viewer can do with the member shown. Without signing in there is only the first row. */
export function PlayerActions({player, links}: {player: Player; links: SocialLinks}) {
  const {isLive, isFollowing, toggleFollow} = useFollows();
  const {id, name} = player;
  const following = isFollowing(id);

  async function follow() {
    if (!isLive) return showAlert('Giriş gerekli', 'Takip etmek için giriş yapmalısın.');
    const {error} = await toggleFollow(id);
    if (error) showAlert('Takip edilemedi', error);
  }
  return (
    <View style={styles.actions}>
      <View style={styles.row}>
        <Action
          icon={following ? 'checkmark' : 'person-add-outline'}
          label={following ? 'Takiptesin' : 'Takip et'}
          face={following ? 'normal' : 'primary'}
          selected={following}
          onPress={follow}
        />
        <Action
          icon="chatbubble-outline"
          label="Mesaj"
          name={`${name} adlı oyuncuya mesaj gönder`}
          onPress={() => router.push(`/messages/${id}`)}
        />
      </View>
      {isLive && (
        <>
          <View style={styles.row}>
            <Action
              icon="flash"
              label="Meydan oku"
              name={`${name} adlı oyuncuya meydan oku`}
              face="primary"
              onPress={() => router.push(`/challenge/${id}`)}
            />
          </View>
          <View style={styles.wrapping}>
            <Friendship player={player} />
            <ContactLinks {...links} />
          </View>
        </>
      )}
    </View>
  );
}

function Friendship({player: {id, name}}: {player: Player}) {
  const {statusOf, sendRequest, accept, remove} = useFriends();
  const [busy, setBusy] = useState(false);
  const run = (operation: typeof accept) => async () => {
    setBusy(true);
    const error = await operation(id);
    setBusy(false);
    if (error) showAlert('Arkadaşlık', error);
  };

  switch (statusOf(id)) {
    case 'friends':
      return (
        <View style={styles.friend}>
          <Text style={styles.friendText}>
            <Ic name="people" size={12} />
            {'  Arkadaşsınız'}
          </Text>
          <Text style={styles.presence}>
            <PresenceText friendId={id} />
          </Text>
        </View>
      );
    case 'incoming':
      return (
        <Action
          icon="person-add"
          label="Arkadaşlık isteğini kabul et"
          face="teal"
          disabled={busy}
          onPress={run(accept)}
        />
      );
    case 'outgoing':
      return (
        <Action
          small
          icon="time-outline"
          label="Arkadaşlık isteği gönderildi · geri al"
          disabled={busy}
          onPress={run(remove)}
        />
      );
    default:
      return (
        <Action
          icon="person-add"
          label="Arkadaş ekle"
          name={`${name} adlı oyuncuyu arkadaş ekle`}
          face="teal"
          disabled={busy}
          onPress={run(sendRequest)}
        />
      );
  }
}

interface ActionProps {
  icon: IconName;
  label: string;
  /** For screen readers, where the label doesn't say whom it is about. */
  name?: string;
  face?: 'normal' | 'primary' | 'teal';
  /** As wide as its text. */
  small?: boolean;
  selected?: boolean;
  disabled?: boolean;
  onPress: () => void;
}

function Action({icon, label, name = label, face = 'normal', small, selected, disabled, onPress}: ActionProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={name}
      accessibilityState={{selected, disabled}}
      disabled={disabled}
      style={({pressed}) => [glass[face], styles.action, small && styles.small, (pressed || disabled) && styles.dimmed]}
      onPress={onPress}
    >
      <Text numberOfLines={1} style={[styles.text, small && styles.smallText, {color: glassText[face]}]}>
        <Ic name={icon} size={small ? 12 : 16} />
        {`  ${label}`}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  actions: {gap: 10, marginTop: 14},
  row: {flexDirection: 'row', gap: 10},
  wrapping: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'center', gap: 10},
  action: {
    flexGrow: 1,
    flexBasis: 0,
    minWidth: 130,
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 24,
    boxShadow: 'none',
  },
  small: {flexGrow: 0, flexBasis: 'auto', minHeight: 40},
  dimmed: {opacity: 0.6},
  text: {fontFamily: Font.bold, fontSize: 15},
  smallText: {fontFamily: Font.semibold, fontSize: 13},
  friend: {
    ...glass.normal,
    minHeight: 40,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 16,
    borderRadius: 20,
    boxShadow: 'none',
  },
  friendText: {fontFamily: Font.semibold, fontSize: 13.5, color: '#FFFFFF'},
  presence: {fontFamily: Font.medium, fontSize: 13},
});
