import {useCallback, useEffect, useMemo, useRef, useState} from 'react';
import {type DeviceData, loadDeviceData, saveDeviceData, startingData} from './deviceData';

type Change = (data: DeviceData) => DeviceData;

/**
 * The device data of this member, null for a visitor, loaded as soon as it is known who uses the app and stored at
 * every change.
 */
export function useDeviceData(memberId: string | null, known: boolean) {
  const [record, setRecord] = useState<{memberId: string | null; data: DeviceData} | null>(null);
  const stored = useRef<DeviceData>(null);
  const start = useMemo(() => startingData(memberId), [memberId]);
  const mine = record?.memberId === memberId ? record.data : null;

  useEffect(() => {
    if (!known) return;
    let current = true;
    loadDeviceData(memberId).then(data => {
      if (!current) return;
      stored.current = data;
      setRecord({memberId, data});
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

  const change = useCallback(
    (apply: Change) => setRecord(now => (now?.memberId === memberId ? {memberId, data: apply(now.data)} : now)),
    [memberId],
  );
  return {data: mine ?? start, loaded: mine !== null, change};
}
