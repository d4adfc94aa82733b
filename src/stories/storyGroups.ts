import type {ImageSource} from 'expo-image';

export interface Story {
  id: string;
  image: ImageSource | number;
  caption: string | null;
  createdAt: string;
  /** The member has viewed it, or wrote it. */
  seen: boolean;
  liked: boolean;
}

/** The current stories of one author, the oldest first. */
export interface StoryGroup {
  authorId: string;
  name: string;
  avatar: string | null;
  stories: Story[];
  mine: boolean;
}

export interface StoryRow {
  id: string;
  author_id: string;
  image_url: string;
  caption: string | null;
  created_at: string;
  author: {full_name: string | null; avatar_url: string | null} | null;
}
export interface StoryView {
  story_id: string;
  liked: boolean | null;
}

export const allSeen = ({stories}: StoryGroup) => stories.every(({seen}) => seen);

/** By author, the member's own first. Unseen ones come before seen ones, and those of followed members before the others. */
export function storyGroups(
  rows: StoryRow[],
  views: StoryView[],
  me: string,
  isFollowing: (id: string) => boolean,
): StoryGroup[] {
  const viewOf = new Map(views.map(view => [view.story_id, view]));
  const groups = new Map<string, StoryGroup>();
  for (const row of rows) {
    const mine = row.author_id === me;
    const group = groups.get(row.author_id) ?? {
      authorId: row.author_id,
      name: row.author?.full_name || 'Oyuncu',
      avatar: row.author?.avatar_url ?? null,
      stories: [],
      mine,
    };
    const view = viewOf.get(row.id);
    group.stories.push({
      id: row.id,
      image: {uri: row.image_url},
      caption: row.caption,
      createdAt: row.created_at,
      seen: mine || view !== undefined,
      liked: view?.liked === true,
    });
    groups.set(row.author_id, group);
  }
  const rank = (group: StoryGroup) => [!group.mine, allSeen(group), !isFollowing(group.authorId)].map(Number);
  const newest = ({stories}: StoryGroup) => Date.parse(stories.at(-1)?.createdAt ?? '');
  return [...groups.values()].sort((a, b) => {
    const [ranksA, ranksB] = [rank(a), rank(b)];
    const difference = ranksA.findIndex((value, key) => value !== ranksB[key]);
    return difference < 0 ? newest(b) - newest(a) : (ranksA[difference] ?? 0) - (ranksB[difference] ?? 0);
  });
}

/** "5 dk" or "3 sa" */
export function storyAge(time: string, now: number): string {
  const minutes = Math.max(1, Math.floor((now - Date.parse(time)) / 60_000));
  return minutes < 60 ? `${minutes} dk` : `${Math.floor(minutes / 60)} sa`;
}
