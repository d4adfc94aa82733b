import {QueryClientProvider} from '@tanstack/react-query';
import type {PropsWithChildren} from 'react';
import {AuthProvider} from '@/account/AuthProvider';
import {BlocksProvider} from '@/account/BlocksProvider';
import {queryClient} from '@/backend/queryClient';
import {MatchesProvider} from './MatchesProvider';
import {PlayersProvider} from './PlayersProvider';

/** For tests: everything around a screen that shows matches and players. */
export const MatchApp = ({children}: PropsWithChildren) => (
  <QueryClientProvider client={queryClient}>
    <AuthProvider>
      <BlocksProvider>
        <MatchesProvider>
          <PlayersProvider>{children}</PlayersProvider>
        </MatchesProvider>
      </BlocksProvider>
    </AuthProvider>
  </QueryClientProvider>
);
