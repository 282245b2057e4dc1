import { useRef, useState } from 'react';

/** A switch that moves at once, and shows the store again when its latest change has been answered. */
export function useSwitch(stored: boolean, send: (value: boolean) => Promise<unknown>) {
  const [wanted, setWanted] = useState<boolean>();
  const latest = useRef<Promise<unknown>>(undefined);

  async function change(value: boolean) {
    setWanted(value);
    // One after the other, so that the last flick is also the service's last.
    const sent = latest.current?.then(() => send(value)) ?? send(value);
    latest.current = sent;
    await sent;
    if (latest.current !== sent) return;
    latest.current = undefined;
    setWanted(undefined);
  }

  return { value: wanted ?? stored, onValueChange: (value: boolean) => void change(value) };
}
