import { useEffect, useState } from 'react';

import { currentUser } from '@/backend/user/currentUser';
import { getHistory } from '@/core/navigation/globalHistory';
import { globalStore } from '@/core/store/globalStore';
import { useAppSelector } from '@/core/store/useAppSelector';
import { readCodes } from './linkInbox';
import { takeCode, tryUnknownCodes } from './unlockCheckin';

const { dispatch } = globalStore;

const isSigningIn = () => !!getHistory().location?.pathname.includes('/login');

/**
 * When the viewer has scanned a QR code, in an arena for example, this welcomes them or gives them
 * a trophy. It draws nothing.
 */
export function CheckIns() {
  const user = useAppSelector(currentUser);
  /** Codes that came while somebody was signing in, oldest first. */
  const [waiting, setWaiting] = useState<string[]>([]);

  useEffect(() => {
    void dispatch(tryUnknownCodes());
    return readCodes((code) => {
      if (isSigningIn()) setWaiting((codes) => [...new Set([...codes, code])]);
      else dispatch(takeCode(code));
    });
  }, []);

  useEffect(() => {
    const [oldest, ...others] = waiting;
    if (!oldest || isSigningIn()) return;
    dispatch(takeCode(oldest));
    // eslint-disable-next-line react-hooks/set-state-in-effect -- takes one code at a time
    setWaiting(others);
  }, [user, waiting]);
  return null;
}
