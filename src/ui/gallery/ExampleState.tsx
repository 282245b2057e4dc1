/*
 * Wraps the global store so that `getState` answers with some parts replaced, while its other
 * members stay those of the global store. What `change` returns replaces whole top-level parts, so
 * it must copy the fields it wants to keep.
 */
import { useState, type ReactNode } from 'react';

import { globalStore } from '@/core/store/globalStore';
import type { RootState } from '@/core/store/RootState';
import { StoreProvider } from '@/core/store/StoreProvider';

export type Change = (state: RootState) => Partial<RootState>;

function exampleStore(change: Change) {
  let seen: RootState;
  let changed: RootState;
  return {
    ...globalStore,
    getState() {
      const state = globalStore.getState();
      // The merged state is kept until the global state is another object. Otherwise two reads of
      // an unchanged state would give different objects.
      if (state !== seen) changed = { ...state, ...change(state) };
      seen = state;
      return changed;
    },
  };
}

/** Draws its children as if a part of the app's state were different. */
export function ExampleState({ change, children }: { change: Change; children: ReactNode }) {
  // Made once per mount, so a new inline `change` at a later render has no effect.
  const [store] = useState(() => exampleStore(change));
  return <StoreProvider store={store}>{children}</StoreProvider>;
}
