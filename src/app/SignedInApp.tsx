import { useEffect } from 'react';

import { globalStore } from '@/core/store/globalStore';
import { Container } from '@/frame/Container';
import { InitFeed } from '@/frame/routes/screens';
import { Boundary } from '@/ui/status/Boundary';
import { startMainLoop } from './loop/mainLoop';
import { AfterStart } from './start/AfterStart';

// Whoever needs this file is about to see the start page.
InitFeed.fetchAhead();

/** The main loop, for as long as a signed-in user's screens stand. It draws nothing. */
function Life() {
  useEffect(() => startMainLoop(globalStore), []);
  return null;
}

/** The frame, and what conducts the features while somebody is signed in. */
export function SignedInApp() {
  return (
    <Container>
      <Boundary>
        <AfterStart />
      </Boundary>
      <Life />
    </Container>
  );
}
