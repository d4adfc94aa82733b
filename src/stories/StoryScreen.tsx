import {Redirect, useLocalSearchParams} from 'expo-router';
import {StatusBar} from 'expo-status-bar';
import {useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {useMemberId} from '@/account/useMemberId';
import {Font} from '@/kit/Font';
import {goBack} from '@/kit/goBack';
import {Ic} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {OwnStoryFooter} from './OwnStoryFooter';
import {StoryReply} from './StoryReply';
import {StoryStage} from './StoryStage';
import {knownStories, STORIES_ENABLED, useStories} from './stories';

const close = () => goBack('/');

/** The stories of one author after another, full screen. */
export function StoryScreenGate() {
  return STORIES_ENABLED ? <StoryScreen /> : <Redirect href="/" />;
}

function StoryScreen() {
  const {id} = useLocalSearchParams<{id: string}>();
  const me = useMemberId();
  const {data: groups = []} = useStories();
  // Who is watched, and in which order, is settled when the player opens, whatever comes in meanwhile.
  const [authors] = useState(() => knownStories(me).map(({authorId}) => authorId));
  const [at, setAt] = useState(() => startOf(me, Math.max(0, authors.indexOf(id)), authors[0] !== undefined));
  const [paused, setPaused] = useState(false);
  const {top, bottom} = useSafeAreaInsets();

  const group = groups.find(({authorId}) => authorId === authors[at.author]);
  const story = group?.stories[Math.min(at.story, group.stories.length - 1)];
  if (!group || !story) return <Expired />;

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
    <View style={styles.page}>
      <StatusBar style="light" />
      <StoryStage
        group={group}
        story={story}
        turn={at}
        nextImage={following?.image}
        paused={paused}
        top={top}
        onNext={next}
        onPrevious={previous}
        onClose={close}
        onDeleted={left => (left ? setAt({...at, story: Math.max(0, at.story - 1)}) : close())}
      />
      <View style={{paddingBottom: bottom}}>
        {group.mine ? (
          <OwnStoryFooter key={story.id} story={story} onPause={setPaused} />
        ) : (
          <StoryReply key={group.authorId} group={group} story={story} onPause={setPaused} />
        )}
      </View>
    </View>
  );
}

/** Another author begins with what is new; the member's own stories, and a link to nobody, with the first. */
function startOf(me: string | null, author: number, known: boolean) {
  const group = known ? knownStories(me)[author] : undefined;
  const unseen = group?.mine ? 0 : (group?.stories.findIndex(({seen}) => !seen) ?? 0);
  return {author, story: Math.max(0, unseen)};
}

function Expired() {
  const {top} = useSafeAreaInsets();
  return (
    <View style={[styles.page, styles.expired]}>
      <StatusBar style="light" />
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
      <Text style={styles.text}>Bu hikâyenin süresi dolmuş.</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: '#000000'},
  expired: {alignItems: 'center', justifyContent: 'center'},
  close: {position: 'absolute', right: 16},
  text: {fontFamily: Font.medium, fontSize: 16, color: '#FFFFFF'},
});
