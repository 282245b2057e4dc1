import { useEffect } from 'react';

import { globalStore } from '@/core/store/globalStore';
import { Container } from '@/frame/Container';
import { InitFeed } from '@/frame/routes/screens';
import { Boundary } from '@/ui/status/Boundary';
import { startMainLoop } from './loop/mainLoop';
import { AfterStart } from './start/AfterStart';

// The viewer sees the start page next, so fetch its code now.
InitFeed.fetchAhead();

function Life() {
  useEffect(() => startMainLoop(globalStore), []);
  return null;
}

/** The app while somebody is signed in: its screens with the bar, and the main loop. */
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
