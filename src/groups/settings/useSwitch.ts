import { useRef, useState } from 'react';

import { notSaved } from '@/core/notices/notSaved';
import { useDispatch } from '@/core/store/useDispatch';

/**
 * A switch that moves at once. When its latest change has been answered, it shows the stored value
 * again. If `send` has resolved with false, that is still the old value, and the viewer is told.
 */
export function useSwitch(stored: boolean, send: (value: boolean) => Promise<unknown>) {
  const dispatch = useDispatch();
  const [wanted, setWanted] = useState<boolean>();
  const latest = useRef<Promise<unknown>>(undefined);

  async function change(value: boolean) {
    setWanted(value);
    // One call after the other, so that the last change is also the last one at the service.
    const sent = latest.current?.then(() => send(value)) ?? send(value);
    latest.current = sent;
    const isSaved = await sent;
    if (latest.current !== sent) return;
    latest.current = undefined;
    setWanted(undefined);
    if (isSaved === false) dispatch(notSaved());
  }

  return { value: wanted ?? stored, onValueChange: (value: boolean) => void change(value) };
}
