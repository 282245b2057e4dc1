import { foreground } from '@/device/system/foreground';

/**
 * Calls back after so many milliseconds, but no later than when the app leaves the front. Android then
 * stops its timers, and every phone may end it.
 */
export function beforeLeaving(delay: number, act: () => void): void {
  if (foreground.state() === 'background') return act();
  const end = () => {
    clearTimeout(timer);
    stopListening();
    act();
  };
  const timer = setTimeout(end, delay);
  const stopListening = foreground.subscribe((state) => state !== 'active' && end());
}
