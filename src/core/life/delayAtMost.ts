import { foreground } from '@/device/system/foreground';

/**
 * Calls `act` after `delay` milliseconds, or as soon as the app is no longer in front: Android then
 * stops its timers, and any phone may end the app.
 */
export function delayAtMost(delay: number, act: () => void): void {
  if (foreground.state() === 'background') return act();
  const end = () => {
    clearTimeout(timer);
    stopListening();
    act();
  };
  const timer = setTimeout(end, delay);
  const stopListening = foreground.subscribe((state) => state !== 'active' && end());
}
