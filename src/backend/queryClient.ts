import {QueryClient} from '@tanstack/react-query';

/**
 * The one cache of what came from the backend. A request fails at once when the phone is offline, so that a screen
 * can say so, and what was on screen stays. The providers decide themselves when the return to the app reloads.
 */
export const queryClient = new QueryClient({
  defaultOptions: {
    queries: {
      networkMode: 'always',
      retry: false,
      refetchOnWindowFocus: false,
      refetchOnReconnect: true,
      staleTime: 30_000,
    },
    mutations: {networkMode: 'always'},
  },
});
