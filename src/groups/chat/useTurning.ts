import { useEffect, useEffectEvent, useRef } from 'react';

import { TrackView } from '@/backend/accounts/tracking';
import { currentUser } from '@/backend/user/currentUser';
import { closeChatOverlay } from '@/core/life/lifeActions';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { orientation } from '@/device/screen/orientation';

const reportChat = () => TrackView('groups', 'navigationssida');
const reportLiveTv = () => TrackView('daveviru', 'interaktivt');

/**
 * Reports the open chat and each turn of the phone to the usage tracking. Keeps the app upright
 * when there is no live TV.
 */
export function useTurning(): void {
  const dispatch = useDispatch();
  const hasLiveTv = useAppSelector(({ app }) => !!app.daveviRu);
  const tilts = useAppSelector((state) => currentUser(state)?.tiltAvail ?? true);
  // Viewers can choose that turning the phone doesn't open live TV. Then the app doesn't follow the
  // phone's position, and the screen may be in landscape.
  const mayLie = useRef(!tilts);

  const opened = useEffectEvent(async () => {
    if (!tilts) return;
    const position = await orientation.current().catch(() => 'portrait');
    mayLie.current = hasLiveTv && position !== 'portrait';
    (mayLie.current ? reportLiveTv : reportChat)();
  });
  useEffect(() => void opened(), []);

  useEffect(() => {
    if (!hasLiveTv || !tilts) return;
    return orientation.subscribe((position) => {
      if (position === 'unknown') return;
      mayLie.current = position === 'landscape';
      if (mayLie.current) reportLiveTv();
    });
  }, [hasLiveTv, tilts]);

  useEffect(() => {
    if (hasLiveTv || !mayLie.current) return;
    const timers = [
      setTimeout(() => dispatch(closeChatOverlay()), 10),
      setTimeout(() => orientation.lock('portrait'), 100),
    ];
    return () => timers.forEach(clearTimeout);
  }, [dispatch, hasLiveTv]);
}
