import doublesPhoto from '@assets/images/match-layer-doubles.jpg';
import lessonPhoto from '@assets/images/match-layer-lesson.jpg';
import racketPhoto from '@assets/images/match-layer-racket.jpg';
import singlesPhoto from '@assets/images/match-layer-singles.jpg';
import trainingPhoto from '@assets/images/match-layer-training.jpg';
import {useQuery} from '@tanstack/react-query';
import {useMemberId} from '@/account/useMemberId';
import {supabase} from '@/backend/client';
import type {Outcome} from '@/backend/Outcome';
import {queryClient} from '@/backend/queryClient';
import {readByIds} from '@/backend/readByIds';
import {NO_BACKEND} from '@/backend/refusal';
import {toggle} from '@/backend/toggle';
import {followedBy} from '@/social/FollowsProvider';
import {type Story, type StoryGroup, type StoryRow, storyGroups} from './storyGroups';

/** The build's switch: off, the home tab says that stories are to come. */
export const STORIES_ENABLED = process.env.EXPO_PUBLIC_STORIES !== 'off';

const storiesKey = (me: string | null) => ['stories', me];

/** What can be watched now, by author and in the order in which it is shown. */
export function useStories() {
  const me = useMemberId();
  return useQuery({
    queryKey: storiesKey(me),
    queryFn: () => loadStories(me),
    staleTime: 0,
  });
}

/** The groups as they stand at this moment. */
const knownStories = (me: string | null): StoryGroup[] => queryClient.getQueryData<StoryGroup[]>(storiesKey(me)) ?? [];

async function loadStories(me: string | null): Promise<StoryGroup[]> {
  const client = supabase;
  if (!client || !me) return knownStories(me).length ? knownStories(me) : sampleStories();
  const following = followedBy(me); // after a start it may still be on its way
  const {data} = await client
    .rpc('newest_stories', {}, {get: true})
    .select(
      'id, author_id, image_url, caption, created_at, author:profiles!stories_author_id_fkey(full_name, avatar_url)',
    )
    .throwOnError();
  const rows = (data as StoryRow[]).reverse();
  const others = rows.filter(({author_id}) => author_id !== me).map(({id}) => id);
  const views = await readByIds(others, ids =>
    client.from('story_views').select('story_id, liked').eq('viewer_id', me).in('story_id', ids),
  );
  const followed = await following;
  return storyGroups(rows, views ?? [], me, id => followed.has(id));
}

export const reloadStories = (me: string | null) => queryClient.invalidateQueries({queryKey: storiesKey(me)});

const changed = (groups: StoryGroup[], id: string, change: Partial<Story>): StoryGroup[] =>
  groups.map(group =>
    group.stories.some(story => story.id === id)
      ? {...group, stories: group.stories.map(story => (story.id === id ? {...story, ...change} : story))}
      : group,
  );

/** Marked here at once; the next load brings what the backend knows. */
export function markStorySeen(me: string | null, story: Story) {
  if (story.seen) return;
  queryClient.setQueryData<StoryGroup[]>(storiesKey(me), groups => groups && changed(groups, story.id, {seen: true}));
  if (me) supabase?.rpc('view_story', {p_story: story.id}).then();
}

export function likeStory(me: string | null, story: Story) {
  return toggle({
    thing: `story ${story.id}`,
    queryKey: storiesKey(me),
    from: story.liked,
    to: !story.liked,
    withValue: (groups: StoryGroup[], liked) => changed(groups, story.id, {liked, seen: true}),
    write: async liked =>
      (me && (await supabase?.rpc('view_story', {p_story: story.id, p_like: liked}))) || {error: null},
  });
}

export async function createStory(imageUrl: string, caption: string): Outcome {
  if (!supabase) return {error: NO_BACKEND};
  const {error} = await supabase.rpc('create_story', {p_image_url: imageUrl, p_caption: caption.trim() || undefined});
  if (error?.code === 'P0001') return {error: error.message};
  return {error: error && 'Hikâye paylaşılamadı. İnternet bağlantını kontrol et.'};
}

export async function deleteStory(me: string | null, id: string): Outcome {
  if (me) {
    const answer = await supabase?.from('stories').delete().eq('id', id).select('id');
    if (!answer?.data?.length) return {error: 'Hikâye silinemedi.'};
  }
  queryClient.setQueryData<StoryGroup[]>(storiesKey(me), groups =>
    groups
      ?.map(group => ({...group, stories: group.stories.filter(story => story.id !== id)}))
      .filter(({stories}) => stories.length),
  );
  return {error: null};
}

export interface StoryViewer {
  viewer_id: string;
  full_name: string | null;
  avatar_url: string | null;
  liked: boolean;
  viewed_at: string;
}

/** Who has seen a story of the member's own. */
export function useStoryViewers(id: string | null) {
  return useQuery({
    queryKey: ['story viewers', id],
    enabled: id !== null,
    queryFn: async (): Promise<StoryViewer[]> =>
      (await supabase?.rpc('story_viewers', {p_story: id as string}).throwOnError())?.data ?? [],
    staleTime: 0,
  });
}

/** What the app shows of stories without a backend. */
function sampleStories(): StoryGroup[] {
  const group = (name: string, ...stories: [hoursAgo: number, caption: string | null, image: number][]): StoryGroup => {
    const authorId = name.toLowerCase().replace(' ', '-');
    return {
      authorId,
      name,
      avatar: null,
      mine: false,
      stories: stories.map(([hoursAgo, caption, image], place) => ({
        id: `${authorId}-${place}`,
        image,
        caption,
        createdAt: new Date(Date.now() - hoursAgo * 3_600_000).toISOString(),
        seen: false,
        liked: false,
      })),
    };
  };
  return [
    group('Nermin Oral', [2, 'Akşam çiftler maçı, kim gelir?', doublesPhoto], [1, 'Yeni raket geldi', racketPhoto]),
    group('Baran Usta', [5, 'Sabah antrenmanı tamam', singlesPhoto]),
    group('Ceylan Eren', [8, null, trainingPhoto]),
    group('Tamer Kaya', [12, 'Koçla servis çalışması', lessonPhoto]),
  ];
}
