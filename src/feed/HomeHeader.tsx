import {router} from 'expo-router';
import {StyleSheet, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {useAuth} from '@/account/AuthProvider';
import {color} from '@/kit/color';
import {HeaderButton} from '@/kit/HeaderButton';
import {HeaderFade} from '@/kit/HeaderFade';
import {PeltoBrand} from '@/kit/PeltoBrand';
import {FriendsBadge} from '@/social/badges';
import {useFriends} from '@/social/FriendsProvider';
import {InboxButtons} from '@/social/InboxButtons';

/** The ground's colour at the top of the screen. */
export const HOME_LIGHT = [28, 32, 38] as const;

interface Props {
  /** The list under the header begins below it. */
  onHeight: (height: number) => void;
  onMenu: () => void;
}

export function HomeHeader({onHeight, onMenu}: Props) {
  const {top} = useSafeAreaInsets();
  const {session} = useAuth();
  return (
    <View
      style={[styles.header, {paddingTop: top}]}
      onLayout={({nativeEvent}) => onHeight(Math.round(nativeEvent.layout.height))}
    >
      <HeaderFade id="homeHeaderFade" color={HOME_LIGHT.join()} extra={20} />
      <View style={styles.row}>
        <PeltoBrand compact captionColor={color.soft} />
        <View style={styles.actions}>
          <HeaderButton
            icon="bag-handle"
            size={15}
            ringed
            label="PELTO Mağaza"
            onPress={() => router.push('/market')}
          />
          {session && <FriendsButton />}
          <InboxButtons />
          <HeaderButton icon="menu" size={26} label="Menüyü aç" onPress={onMenu} />
        </View>
      </View>
    </View>
  );
}

function FriendsButton() {
  const online = useFriends(state => state.onlineIds.length);
  return (
    <HeaderButton
      icon="people-outline"
      label={online ? `Arkadaşlarım, ${online} çevrimiçi` : 'Arkadaşlarım'}
      badge={<FriendsBadge />}
      onPress={() => router.push('/friends')}
    />
  );
}

const styles = StyleSheet.create({
  header: {position: 'absolute', zIndex: 1, top: 0, left: 0, right: 0, paddingLeft: 12, paddingRight: 4},
  row: {minHeight: 42, marginVertical: 2, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between'},
  actions: {flexShrink: 1, flexDirection: 'row'},
});
