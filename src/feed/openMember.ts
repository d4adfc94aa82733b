import {router} from 'expo-router';

/** Opens a member's profile; one's own is a tab. */
export function openMember(id: string, myId: string | null): void {
  router.push(id === myId ? '/profile' : `/player/${id}`);
}
