import {useQuery} from '@tanstack/react-query';
import type {ComponentType} from 'react';
import {LoadFailed} from './LoadFailed';
import {Loading} from './Loading';

interface Props {
  name: string;
  load: () => Promise<ComponentType>;
}

/** Stands for a screen whose code is still on its way when it is opened. */
export function LateScreen({name, load}: Props) {
  const {data: Screen, isPending, refetch} = useQuery({queryKey: ['screen', name], queryFn: load, staleTime: Infinity});
  if (isPending) return <Loading />;
  return Screen ? <Screen /> : <LoadFailed message="Sayfa yüklenemedi." onRetry={refetch} />;
}
