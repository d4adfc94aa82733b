import {Redirect, useLocalSearchParams} from 'expo-router';
import {StatusBar} from 'expo-status-bar';
import {type PropsWithChildren, useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {SafeAreaView, useSafeAreaInsets} from 'react-native-safe-area-context';
import {Font} from '@/kit/Font';
import {goBack} from '@/kit/goBack';
import {Ic} from '@/kit/Ic';
import {KeyboardRoom} from '@/kit/KeyboardRoom';
import {LoadFailed} from '@/kit/LoadFailed';
import {Loading} from '@/kit/Loading';
import {Pressable} from '@/kit/Pressable';
import {useOnceInFront} from '@/kit/useOnceInFront';
import {useWatched} from '@/kit/useWatched';
import {OwnStoryFooter} from './OwnStoryFooter';
import {StoryReply} from './StoryReply';
import {StoryStage} from './StoryStage';
import {STORIES_ENABLED, useStories} from './stories';
import type {StoryGroup} from './storyGroups';

const close = () => goBack('/');

/** The stories of one author after another, full screen. */
export function StoryScreenGate() {
  return STORIES_ENABLED ? <StoryScreen /> : <Redirect href="/" />;
}

/** Opened by a link, it first has to learn which stories there are. */
function StoryScreen() {
  const {data: groups, error, refetch} = useStories();
  if (groups) return <StoryPlayer groups={groups} />;
  return <Page>{error ? <LoadFailed message="Hikâyeler yüklenemedi." onRetry={refetch} /> : <Loading />}</Page>;
}

function StoryPlayer({groups}: {groups: StoryGroup[]}) {
  const {id} = useLocalSearchParams<{id: string}>();
  // Who is watched, and in which order, is settled when the player opens, whatever comes in meanwhile.
  const [authors] = useState(() => groups.map(({authorId}) => authorId));
  const [at, setAt] = useState(() => startOf(groups, authors.indexOf(id)));
  const [paused, setPaused] = useState(false);
  const watched = useWatched();
  const onceInFront = useOnceInFront();
  const {top} = useSafeAreaInsets();

  const group = groups.find(({authorId}) => authorId === authors[at.author]);
  const story = group?.stories[Math.min(at.story, group.stories.length - 1)];
  if (!group || !story) {
    return (
      <Page>
        <Text style={styles.text}>Bu hikâyenin süresi dolmuş.</Text>
      </Page>
    );
  }

  function next() {
    if (group && at.story < group.stories.length - 1) setAt({...at, story: at.story + 1});
    else if (at.author < authors.length - 1) setAt({author: at.author + 1, story: 0});
    else close();
  }
  /** Before the very first story it begins again. */
  function previous() {
    const before = groups.find(({authorId}) => authorId === authors[at.author - 1]);
    if (at.story > 0) setAt({...at, story: at.story - 1});
    else if (at.author > 0) setAt({author: at.author - 1, story: Math.max(0, (before?.stories.length ?? 0) - 1)});
    else setAt({...at});
  }
  const following =
    group.stories[at.story + 1] ?? groups.find(({authorId}) => authorId === authors[at.author + 1])?.stories[0];
  return (
    <SafeAreaView edges={['bottom']} style={styles.page}>
      <KeyboardRoom style={styles.room}>
        <StatusBar style="light" />
        <StoryStage
          group={group}
          story={story}
          turn={at}
          nextImage={following?.image}
          paused={paused || !watched}
          top={top}
          onNext={next}
          onPrevious={previous}
          onClose={close}
          onDeleted={left => (left ? setAt({...at, story: Math.max(0, at.story - 1)}) : onceInFront(close))}
        />
        {group.mine ? (
          <OwnStoryFooter key={story.id} story={story} onPause={setPaused} />
        ) : (
          <StoryReply key={group.authorId} group={group} story={story} onPause={setPaused} />
        )}
      </KeyboardRoom>
    </SafeAreaView>
  );
}

/** Another author begins with what is new; the member's own stories, and a link to nobody, with the first. */
function startOf(groups: StoryGroup[], author: number) {
  const group = groups[author];
  const unseen = group && !group.mine ? group.stories.findIndex(({seen}) => !seen) : 0;
  return {author: Math.max(0, author), story: Math.max(0, unseen)};
}

/** What stands there when no story plays, with the way out. */
function Page({children}: PropsWithChildren) {
  const {top} = useSafeAreaInsets();
  return (
    <View style={[styles.page, styles.centred]}>
      <StatusBar style="light" />
      {children}
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="Kapat"
        hitSlop={12}
        style={[styles.close, {top: top + 12}]}
        onPress={close}
      >
        <Text style={styles.text}>
          <Ic name="close" size={28} />
        </Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: '#000000'},
  room: {flex: 1},
  centred: {alignItems: 'center', justifyContent: 'center'},
  close: {position: 'absolute', right: 16},
  text: {fontFamily: Font.medium, fontSize: 16, color: '#FFFFFF'},
});
