import {useState} from 'react';

/**
 * A form over what is stored. What the member hasn't changed follows it, so that saving puts nothing back that others have
 * changed meanwhile.
 */
export function useChanges<Form extends object>(stored: Form) {
  const [changes, setChanges] = useState<Partial<Form>>({});
  return {
    form: {...stored, ...changes},
    changes,
    change: (part: Partial<Form>) => setChanges(earlier => ({...earlier, ...part})),
  };
}
