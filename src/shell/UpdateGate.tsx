import {checkForUpdateAsync, fetchUpdateAsync, isEnabled, reloadAsync, useUpdates} from 'expo-updates';
import {useEffect, useState} from 'react';
import {runUpdateCheck, type UpdatePhase} from './runUpdateCheck';
import {UpdateView} from './UpdateView';

const service = {
  check: async () => (await checkForUpdateAsync()).isAvailable,
  fetch: async () => (await fetchUpdateAsync()).isNew,
  reload: () => reloadAsync(),
};

/** Brings the newest version of the app in at its start. */
export const UpdateGate = () => (isEnabled ? <UpdateGateInner /> : null);

function UpdateGateInner() {
  const {downloadProgress, availableUpdate} = useUpdates();
  const [phase, setPhase] = useState<UpdatePhase>(null);
  const [hidden, setHidden] = useState(false);
  useEffect(() => runUpdateCheck(service, setPhase), []);
  if (!phase || hidden) return null;
  return (
    <UpdateView
      phase={phase}
      createdAt={availableUpdate?.createdAt}
      downloaded={downloadProgress}
      onHide={() => setHidden(true)}
    />
  );
}
