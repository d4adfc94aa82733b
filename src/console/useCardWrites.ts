import {uploadPostPhoto} from '@/account/uploadPhoto';
import {useMemberId} from '@/account/useMemberId';
import {type Backend, useWrites} from '@/admin/useWrites';
import {queryClient} from '@/backend/queryClient';
import type {Database} from '@/backend/schema';

type Tables = Database['public']['Tables'];

/** Tables whose rows operators publish, with the column that says whether members see a row. */
const SHOWN = {announcements: 'published', news_items: 'published', shop_products: 'active'} as const;
type CardTable = keyof typeof SHOWN;

/** Adds cards with their picture, shows and hides them, and deletes them. The page reads them with `useRead([table], …)`. */
export function useCardWrites<Table extends CardTable>(table: Table, title: string, missing?: string) {
  const memberId = useMemberId();
  const {write, busy} = useWrites();
  const key = ['console', table];
  const reload = () => queryClient.invalidateQueries({queryKey: key});
  // The three tables are alike in what is done here, which the client's types cannot know.
  const rows = (backend: Backend) => backend.from(table as 'news_items');

  return {
    adding: busy('add'),

    async add(picture: string | null, row: Omit<Tables[Table]['Insert'], 'image_url'>): Promise<boolean> {
      const added = await write(
        'add',
        {title, failure: 'Yayınlanamadı. Biraz sonra tekrar dene.', missing},
        async backend => {
          if (!picture || !memberId) return rows(backend).insert(row as never);
          const {url, error} = await uploadPostPhoto(memberId, picture);
          return error ? {error} : rows(backend).insert({...row, image_url: url} as never);
        },
      );
      if (added) reload();
      return added;
    },

    async show(id: string, shown: boolean) {
      if (busy(id)) return; // the switch stays at what is being saved
      const change = {[SHOWN[table]]: shown};
      await queryClient.cancelQueries({queryKey: key}); // an answer from before would put the switch back
      queryClient.setQueryData(key, (cards: {id: string}[] | undefined) =>
        cards?.map(card => (card.id === id ? {...card, ...change} : card)),
      );
      const kept = await write(id, {title}, backend =>
        rows(backend)
          .update(change as never)
          .eq('id', id),
      );
      if (!kept) reload();
    },

    async remove(id: string) {
      await write(id, {title, failure: 'Silinemedi. Biraz sonra tekrar dene.'}, backend =>
        rows(backend).delete().eq('id', id),
      );
      reload();
    },
  };
}
