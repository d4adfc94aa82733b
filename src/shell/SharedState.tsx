import type {PropsWithChildren} from 'react';
import {AuthProvider} from '@/account/AuthProvider';
import {BlocksProvider} from '@/account/BlocksProvider';
import {MatchesProvider} from '@/matches/MatchesProvider';
import {PlayersProvider} from '@/matches/PlayersProvider';

/** What every screen may read. The order counts: each provider reads those around it. */
export function SharedState({children}: PropsWithChildren) {
  return (
    <AuthProvider>
      <BlocksProvider>
        <MatchesProvider>
          <PlayersProvider>{children}</PlayersProvider>
        </MatchesProvider>
      </BlocksProvider>
    </AuthProvider>
  );
}
