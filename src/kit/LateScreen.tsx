import {onlineManager, useQuery} from '@tanstack/react-query';
import type {ComponentType} from 'react';
import {StyleSheet, View} from 'react-native';
import {color} from './color';
import {LoadFailed} from './LoadFailed';
import {Loading} from './Loading';

interface Props {
  name: string;
  load: () => Promise<ComponentType>;
  /** The screen, once it has been loaded. */
  loaded: () => ComponentType | undefined;
}

/** Stands for a screen whose code is still on its way when it is opened. */
export function LateScreen({name, load, loaded}: Props) {
  const {
    data: Screen,
    isPending,
    refetch,
  } = useQuery({queryKey: ['screen', name], queryFn: load, initialData: loaded, staleTime: Infinity});
  // A new version of the site has the screen in another file, which only a new page knows.
  const retry = () => (onlineManager.isOnline() ? window.location.reload() : refetch());
  if (Screen) return <Screen />;
  return (
    <View style={styles.page}>
      {isPending ? <Loading /> : <LoadFailed message="Sayfa yüklenemedi." onRetry={retry} />}
    </View>
  );
}

/** Behind the tabs all is lime. */
const styles = StyleSheet.create({page: {flex: 1, backgroundColor: color.page}});
