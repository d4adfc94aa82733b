import {notifyManager, onlineManager, type Query, QueryClient, type QueryFilters} from '@tanstack/react-query';
import {addNetworkStateListener, getNetworkStateAsync, type NetworkState} from 'expo-network';
import {GoneError} from './foundRow';

let nextLook: ReturnType<typeof setTimeout>;

/**
 * What could not be loaded for want of a network is loaded when there is one again. Android also tells an app that it pauses
 * that there is none, and doesn't take it back: so a "no" is asked again until it is none.
 */
function noteNetwork({isConnected}: NetworkState): void {
  clearTimeout(nextLook);
  if (isConnected === false) nextLook = setTimeout(lookForNetwork, 2000);
  onlineManager.setOnline(isConnected !== false);
}
const lookForNetwork = () =>
  getNetworkStateAsync()
    .then(noteNetwork)
    .catch(() => {});
lookForNetwork();
addNetworkStateListener(noteNetwork);

/**
 * What could not be read is read again every half minute while it is on screen: nobody tells the app that a connection which
 * gave no answer works again. What is gone stays gone.
 */
export const untilRead = ({state}: Pick<Query, 'state'>) =>
  state.status === 'error' && !(state.error instanceof GoneError) && 30_000;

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
      refetchInterval: untilRead,
      staleTime: 30_000,
    },
    mutations: {networkMode: 'always'},
  },
});

/**
 * Changes by hand what is known of these answers. They stay as old, and as outdated, as they were: the rest of them has not
 * been loaded again.
 */
export function changeKnown<Data>(answers: QueryFilters, change: (known: Data) => Data): void {
  notifyManager.batch(() => {
    for (const query of queryClient.getQueryCache().findAll(answers)) {
      const {data, dataUpdatedAt: updatedAt, isInvalidated, status, error} = query.state;
      if (data === undefined) continue;
      query.setData(change(data as Data), {updatedAt, manual: true});
      query.setState({isInvalidated, status, error});
    }
  });
}
