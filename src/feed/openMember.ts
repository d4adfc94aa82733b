import {openPage} from '@/kit/openPage';

/** Opens a member's profile; one's own is a tab. */
export function openMember(id: string, myId: string | null): void {
  openPage(id === myId ? '/profile' : `/player/${id}`);
}
