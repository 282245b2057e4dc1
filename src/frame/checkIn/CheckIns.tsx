import { useEffect, useState } from 'react';

import { currentUser } from '@/backend/user/currentUser';
import { getHistory } from '@/core/navigation/globalHistory';
import { globalStore } from '@/core/store/globalStore';
import { useAppSelector } from '@/core/store/useAppSelector';
import { links } from '@/device/network/links';
import { codeIn } from './checkInCodes';
import { readLinks } from './linkInbox';
import { takeCode, tryUnknownCodes } from './unlockCheckin';

const { dispatch } = globalStore;

const isSigningIn = () => !!getHistory().location?.pathname.includes('/login');

/**
 * The system returns the link that started the app as long as the app runs, even to the next
 * viewer.
 */
let isStartLinkTaken = false;

function takeStartLink(): Promise<string | null> {
  if (isStartLinkTaken) return Promise.resolve(null);
  isStartLinkTaken = true;
  return links.initial();
}

/** Uses the codes that viewers scan. It draws nothing. */
export function CheckIns() {
  const user = useAppSelector(currentUser);
  /** Codes that came while somebody was signing in, oldest first. */
  const [waiting, setWaiting] = useState<string[]>([]);

  useEffect(() => {
    const receive = (address: string | null) => {
      const code = address && codeIn(address);
      if (!code) return;
      if (isSigningIn()) setWaiting((codes) => [...new Set([...codes, code])]);
      else dispatch(takeCode(code));
    };
    void dispatch(tryUnknownCodes());
    const received = new Set<string | null>();
    const stop = readLinks((address) => {
      received.add(address);
      receive(address);
    });
    // Whoever has started the app by a code may have scanned it again during the sign-in.
    takeStartLink().then(
      (address) => !received.has(address) && receive(address),
      () => undefined,
    );
    return stop;
  }, []);

  useEffect(() => {
    const [oldest, ...others] = waiting;
    if (!oldest || isSigningIn()) return;
    dispatch(takeCode(oldest));
    // eslint-disable-next-line react-hooks/set-state-in-effect -- one after the other
    setWaiting(others);
  }, [user, waiting]);
  return null;
}
