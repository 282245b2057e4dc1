import { useEffect, useState, type ComponentType } from 'react';

import { wait } from '@/core/values/wait';
import { RenderBackground } from '@/ui/pictures/RenderBackground';

const PAUSE = 1000;

let Container: ComponentType | undefined;

/** Fetches the signed-in app, which a browser gets apart from the start, until it is there. */
export async function loadContainer(): Promise<void> {
  while (!Container) {
    const loaded = await import('./SignedInApp').catch(() => wait(PAUSE));
    Container = loaded?.SignedInApp;
  }
}

/** The container, drawn at once when it has been fetched ahead. */
export function LateContainer() {
  const [, setLoaded] = useState(!!Container);
  useEffect(() => {
    void loadContainer().then(() => setLoaded(true));
  }, []);
  return Container ? <Container /> : <RenderBackground />;
}
