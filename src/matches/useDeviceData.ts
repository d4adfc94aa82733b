import {useCallback, useEffect, useMemo, useRef, useState} from 'react';
import {type DeviceData, loadDeviceData, saveDeviceData, startingData} from './deviceData';

type Change = (data: DeviceData) => DeviceData;

/**
 * The device data of this member, null for a visitor, loaded as soon as it is known who uses the app and stored at
 * every change.
 */
export function useDeviceData(memberId: string | null, known: boolean) {
  const [mine, setMine] = useState<DeviceData | null>(null);
  const stored = useRef<DeviceData>(null);
  const start = useMemo(() => startingData(memberId), [memberId]);

  useEffect(() => {
    if (!known) return;
    let current = true;
    loadDeviceData(memberId).then(data => {
      if (!current) return;
      stored.current = data;
      setMine(data);
    });
    return () => {
      current = false;
    };
  }, [memberId, known]);

  useEffect(() => {
    if (!mine || !stored.current) return;
    saveDeviceData(memberId, mine, stored.current);
    stored.current = mine;
  }, [memberId, mine]);

  const change = useCallback((apply: Change) => setMine(now => now && apply(now)), []);
  return {data: mine ?? start, loaded: mine !== null, change};
}
