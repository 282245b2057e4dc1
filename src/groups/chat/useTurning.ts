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
 * Reports to the usage tracking that a group's chat is open. While there is live TV, a chat in
 * landscape is reported as live TV. With `tiltAvail` off, nothing is reported. If the live TV ends
 * while the screen is in landscape, this also closes its view, and turns the app upright.
 */
export function useTurning(): void {
  const dispatch = useDispatch();
  const hasLiveTv = useAppSelector(({ app }) => !!app.daveviRu);
  const tilts = useAppSelector((state) => currentUser(state)?.tiltAvail ?? true);
  // Whether the screen may be in landscape. If so, it must be turned upright when the live TV ends.
  // With `tilts` off, this hook doesn't follow the turns of the phone, so it assumes landscape.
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
