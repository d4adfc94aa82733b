import {useEffect} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {scheduleOnRN} from 'react-native-worklets';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {MemberPhoto} from '@/kit/MemberPhoto';
import {openPage} from '@/kit/openPage';
import {Pressable} from '@/kit/Pressable';
import {space} from '@/kit/space';
import {useMember} from '@/matches/useMembers';
import {useFriends} from './FriendsProvider';

/** Says for a few seconds that a friend has come online. */
export function FriendOnlineToast() {
  const arrival = useFriends(state => state.arrival);
  const dismissArrival = useFriends(state => state.dismissArrival);
  const friend = useMember(arrival?.id ?? null);
  const {top} = useSafeAreaInsets();
  const visible = useSharedValue(0);

  useEffect(() => {
    if (!arrival) return;
    visible.set(0);
    visible.set(
      withSequence(
        withTiming(1, {duration: 280, easing: Easing.out(Easing.cubic)}),
        withDelay(
          3600,
          withTiming(0, {duration: 240}, finished => {
            if (finished) scheduleOnRN(dismissArrival);
          }),
        ),
      ),
    );
    return () => cancelAnimation(visible);
  }, [arrival, dismissArrival, visible]);

  const shown = useAnimatedStyle(() => ({
    opacity: visible.get(),
    transform: [{translateY: (visible.get() - 1) * 40}],
  }));

  if (!friend) return null;
  return (
    <Animated.View style={[styles.place, {top: top + 8}, shown]}>
      <Pressable
        key={friend.id}
        accessibilityRole="button"
        accessibilityLabel={`${friend.name} çevrimiçi oldu`}
        style={styles.card}
        onPress={() => {
          dismissArrival();
          openPage(`/player/${friend.id}`);
        }}
      >
        <MemberPhoto lime online name={friend.name} url={friend.avatarUrl} size={42} />
        <View style={styles.copy}>
          <Text numberOfLines={1} style={styles.title}>
            {friend.name} çevrimiçi
          </Text>
          <Text numberOfLines={1} style={styles.text}>
            Maça davet etmek için dokun
          </Text>
        </View>
      </Pressable>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  place: {position: 'absolute', left: 12, right: 12, zIndex: 900, alignItems: 'center', pointerEvents: 'box-none'},
  card: {
    width: '100%',
    maxWidth: 440,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    padding: space.md,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: color.line,
    backgroundColor: color.raised,
    boxShadow: '0px 10px 28px rgba(0,0,0,0.45)',
  },
  copy: {flex: 1, minWidth: 0},
  title: {fontFamily: Font.bold, fontSize: 15.5, lineHeight: 20, color: color.text},
  text: {fontFamily: Font.regular, fontSize: 13.5, lineHeight: 18, color: color.soft},
});
