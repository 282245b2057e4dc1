import { useId, useLayoutEffect, useSyncExternalStore, type ReactNode } from 'react';

import { createListeners } from '@/device/createListeners';
import { Boundary } from '../status/Boundary';
import { OverScreen } from './ModalLayer';

let lifted: Record<string, ReactNode> = {};
const watchers = createListeners<void>();

function lift(id: string, content: ReactNode) {
  const { [id]: _former, ...others } = lifted;
  lifted = content ? { ...lifted, [id]: content } : others;
  watchers.tell();
}

/**
 * Draws a dialog over the whole app and its bar, while the screen has it mounted. The dialog can
 * use the store and the router, but no context of its screen.
 */
export function AboveBar({ children }: { children: ReactNode }) {
  const id = useId();
  useLayoutEffect(() => lift(id, children), [id, children]);
  useLayoutEffect(() => () => lift(id, null), [id]);
  return null;
}

/** Shows the dialogs of every `AboveBar`. The app has it once, above its bar. */
export function AboveBarHost() {
  const all = useSyncExternalStore(watchers.add, () => lifted);
  return (
    <OverScreen value={true}>
      {Object.entries(all).map(([id, content]) => (
        <Boundary key={id}>{content}</Boundary>
      ))}
    </OverScreen>
  );
}
