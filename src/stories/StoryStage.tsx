import {Image} from 'expo-image';
import {router} from 'expo-router';
import {useEffect, useEffectEvent, useState} from 'react';
import {ActivityIndicator, StyleSheet, Text, View} from 'react-native';
import {Gesture, GestureDetector} from 'react-native-gesture-handler';
import Animated, {
  cancelAnimation,
  Easing,
  interpolate,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import {scheduleOnRN} from 'react-native-worklets';
import {useMemberId} from '@/account/useMemberId';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {MemberPhoto} from '@/kit/MemberPhoto';
import {Pressable} from '@/kit/Pressable';
import {showAlert} from '@/kit/showAlert';
import {useAsOf} from '@/kit/useNow';
import {Shade} from './Shade';
import {deleteStory, markStorySeen} from './stories';
import {type Story, type StoryGroup, storyAge} from './storyGroups';

const PLAYS_MS = 5000;
const HOLD_MS = 180;

interface Props {
  group: StoryGroup;
  story: Story;
  /** A new one each time that a story begins, also the same once more. */
  turn: object;
  /** What comes after it is fetched meanwhile, so that no gap shows. */
  nextImage?: Story['image'];
  paused: boolean;
  /** The safe area above. */
  top: number;
  onNext: () => void;
  onPrevious: () => void;
  onClose: () => void;
  /** Told how many stories of the group are left. */
  onDeleted: (left: number) => void;
}

/** A story with its clock. A tap steps, a held press pauses, a pull down closes. */
export function StoryStage(props: Props) {
  const {group, story, turn, nextImage, paused, top, onNext, onPrevious, onClose, onDeleted} = props;
  const me = useMemberId();
  const [loadedId, setLoadedId] = useState<string | null>(null);
  const [held, setHeld] = useState(false);
  const ready = loadedId === story.id;
  const progress = useSharedValue(0);
  const pulled = useSharedValue(0);
  const touchY = useSharedValue(0); // the library's translation counts from a little later
  const next = useEffectEvent(onNext);
  const age = useAsOf(now => storyAge(story.createdAt, now));

  const seen = useEffectEvent(() => markStorySeen(me, story));
  // biome-ignore lint/correctness/useExhaustiveDependencies: each turn begins anew
  useEffect(() => {
    progress.set(0);
    seen();
  }, [turn, story.id, progress]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new turn starts the clock again
  useEffect(() => {
    if (!ready || paused || held) return;
    const ended = () => next();
    const left = PLAYS_MS * (1 - progress.get());
    progress.set(
      withTiming(1, {duration: left, easing: Easing.linear}, finished => {
        if (finished) scheduleOnRN(ended);
      }),
    );
    return () => cancelAnimation(progress);
  }, [turn, story.id, ready, paused, held, progress]);
  useEffect(() => {
    if (typeof nextImage === 'object' && nextImage.uri) Image.prefetch(nextImage.uri);
  }, [nextImage]);

  const pull = Gesture.Pan()
    .activeOffsetY(12)
    .failOffsetX([-40, 40]) // a thumb moves in an arc
    .onBegin(({absoluteY}) => touchY.set(absoluteY))
    .onUpdate(({absoluteY}) => pulled.set(Math.max(0, absoluteY - touchY.get())))
    .onEnd(() => {
      if (pulled.get() > 120) scheduleOnRN(onClose);
      else pulled.set(withSpring(0));
    });
  const moved = useAnimatedStyle(() => ({
    opacity: interpolate(pulled.get(), [0, 300], [1, 0.4], 'clamp'),
    transform: [{translateY: pulled.get()}],
  }));

  function confirmStoryDelete() {
    setHeld(true);
    showAlert('Hikâyeyi sil', 'Bu hikâye herkesten kaldırılır.', [
      {text: 'Vazgeç', style: 'cancel', onPress: () => setHeld(false)},
      {text: 'Sil', style: 'destructive', onPress: remove},
    ]);
  }
  async function remove() {
    const {error} = await deleteStory(me, story.id);
    if (error) showAlert('Silinemedi', error);
    else onDeleted(group.stories.length - 1);
    setHeld(false);
  }
  const zone = (label: string, flex: number, onPress: () => void) => (
    <Pressable
      quick
      feedback={false}
      accessibilityRole="button"
      accessibilityLabel={label}
      delayLongPress={HOLD_MS}
      style={{flex}}
      onPress={onPress}
      onLongPress={() => setHeld(true)}
      onPressOut={() => setHeld(false)}
    />
  );

  return (
    <GestureDetector gesture={pull}>
      <Animated.View style={[styles.stage, moved]}>
        <Image
          source={story.image}
          contentFit="cover"
          accessibilityLabel={story.caption ?? `${group.name} hikâyesi`}
          style={StyleSheet.absoluteFill}
          onLoadEnd={() => setLoadedId(story.id)}
          onError={() => setLoadedId(story.id)}
        />
        {!ready && <ActivityIndicator size="large" color="#FFFFFF" style={StyleSheet.absoluteFill} />}
        <Shade top height={top + 120} />
        <Shade height={220} />
        <View style={styles.zones}>
          {zone('Önceki hikâye', 1, onPrevious)}
          {zone('Sonraki hikâye', 2, onNext)}
        </View>
        <View style={[styles.header, {top: top + 8}]}>
          <View style={styles.bars}>
            {group.stories.map((other, place) => (
              <Bar key={other.id} progress={progress} state={Math.sign(place - group.stories.indexOf(story))} />
            ))}
          </View>
          <View style={styles.author}>
            <Pressable
              accessibilityRole="button"
              disabled={group.mine}
              style={styles.chip}
              onPress={() => router.push(`/player/${group.authorId}`)}
            >
              <MemberPhoto name={group.name} url={group.avatar} size={34} />
              <Text numberOfLines={1} style={styles.name}>
                {group.mine ? 'Hikâyen' : group.name}
              </Text>
              <Text style={styles.age}>{age}</Text>
            </Pressable>
            {group.mine && (
              <Pressable
                key={story.id}
                accessibilityRole="button"
                accessibilityLabel="Hikâyeyi sil"
                hitSlop={10}
                onPress={confirmStoryDelete}
              >
                <Text style={styles.white}>
                  <Ic name="trash-outline" size={22} />
                </Text>
              </Pressable>
            )}
            <Pressable accessibilityRole="button" accessibilityLabel="Kapat" hitSlop={10} onPress={onClose}>
              <Text style={styles.white}>
                <Ic name="close" size={28} />
              </Text>
            </Pressable>
          </View>
        </View>
        {story.caption && (
          <View style={styles.caption}>
            <Text style={styles.captionText}>{story.caption}</Text>
          </View>
        )}
      </Animated.View>
    </GestureDetector>
  );
}

/** Full before the current story (-1), filling at it (0), empty after it (1). */
function Bar({progress, state}: {progress: SharedValue<number>; state: number}) {
  const filling = useAnimatedStyle(() => {
    const filled = state < 0 ? 1 : state > 0 ? 0 : progress.get();
    return {opacity: filled > 0 ? 1 : 0, transform: [{translateX: `${100 * (filled - 1)}%`}]};
  });
  return (
    <View style={styles.bar}>
      <Animated.View style={[styles.fill, filling]} />
    </View>
  );
}

const styles = StyleSheet.create({
  stage: {flex: 1, overflow: 'hidden', borderRadius: 18, backgroundColor: '#16181D'},
  zones: {...StyleSheet.absoluteFill, flexDirection: 'row'},
  header: {position: 'absolute', left: 12, right: 12, gap: 10, pointerEvents: 'box-none'},
  bars: {flexDirection: 'row', gap: 4, pointerEvents: 'none'},
  bar: {flex: 1, height: 3, overflow: 'hidden', borderRadius: 2, backgroundColor: 'rgba(255,255,255,0.35)'},
  fill: {width: '100%', height: '100%', backgroundColor: '#FFFFFF'},
  author: {flexDirection: 'row', alignItems: 'center', gap: 16, pointerEvents: 'box-none'},
  chip: {flex: 1, flexDirection: 'row', alignItems: 'center', gap: 9},
  name: {flexShrink: 1, fontFamily: Font.bold, fontSize: 15, color: '#FFFFFF'},
  age: {flexShrink: 0, fontFamily: Font.medium, fontSize: 13, color: 'rgba(255,255,255,0.75)'},
  white: {color: '#FFFFFF'},
  caption: {position: 'absolute', left: 20, right: 20, bottom: 44, alignItems: 'center', pointerEvents: 'none'},
  captionText: {
    overflow: 'hidden',
    paddingHorizontal: 16,
    paddingVertical: 9,
    borderRadius: 14,
    textAlign: 'center',
    fontFamily: Font.bold,
    fontSize: 20,
    lineHeight: 27,
    color: '#FFFFFF',
    backgroundColor: 'rgba(0,0,0,0.48)',
  },
});
