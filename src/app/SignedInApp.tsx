import { useEffect } from 'react';

import { globalStore } from '@/core/store/globalStore';
import { Container } from '@/frame/Container';
import { InitFeed } from '@/frame/routes/screens';
import { Boundary } from '@/ui/status/Boundary';
import { startMainLoop } from './loop/mainLoop';
import { AfterStart } from './start/AfterStart';

// The start page comes next, so fetch its code too.
InitFeed.fetchAhead();

/** Runs the main loop while a signed-in user's screens are mounted. It draws nothing. */
function Life() {
  useEffect(() => startMainLoop(globalStore), []);
  return null;
}

/** The frame, and what runs the features while somebody is signed in. */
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
