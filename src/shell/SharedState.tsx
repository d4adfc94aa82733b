import type {PropsWithChildren} from 'react';
import {BlocksProvider} from '@/account/BlocksProvider';
import {MatchesProvider} from '@/matches/MatchesProvider';
import {PlayersProvider} from '@/matches/PlayersProvider';
import {FollowsProvider} from '@/social/FollowsProvider';
import {FriendsProvider} from '@/social/FriendsProvider';
import {MessagesProvider} from '@/social/MessagesProvider';
import {NotificationsProvider} from '@/social/NotificationsProvider';

/** What every screen may read of one member. The order counts: each provider reads those around it. */
export function SharedState({children}: PropsWithChildren) {
  return (
    <BlocksProvider>
      <MatchesProvider>
        <PlayersProvider>
          <FollowsProvider>
            <FriendsProvider>
              <MessagesProvider>
                <NotificationsProvider>{children}</NotificationsProvider>
              </MessagesProvider>
            </FriendsProvider>
          </FollowsProvider>
        </PlayersProvider>
      </MatchesProvider>
    </BlocksProvider>
  );
}
