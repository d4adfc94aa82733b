import {onlineManager, QueryClient} from '@tanstack/react-query';
import {addNetworkStateListener, getNetworkStateAsync, type NetworkState} from 'expo-network';

// What could not be loaded for want of a network is loaded when there is one again.
const noteNetwork = ({isConnected}: NetworkState) => onlineManager.setOnline(isConnected !== false);
getNetworkStateAsync()
  .then(noteNetwork)
  .catch(() => {});
addNetworkStateListener(noteNetwork);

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
