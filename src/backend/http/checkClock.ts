import type { Service } from '@/core/contest/appFiles';
import { globalStore } from '@/core/store/globalStore';
import { handedDown } from '../handedDown';

/** The clocks of several machines may differ by so much. */
const LEEWAY = 10_000;

const MONTHS = 'JanFebMarAprMayJunJulAugSepOctNovDec';

/** Reads the one form that HTTP has for a date: "Sat, 28 Feb 2026 20:00:00 GMT". */
function timeOf(date: string): number {
  const [, day, month, year, ...time] = date.split(/[ :]/);
  const [hours, minutes, seconds] = time.map(Number);
  return Date.UTC(+year, MONTHS.indexOf(month) / 3, +day, hours, minutes, seconds);
}

/** By how much each service's clock differed at its last answer. */
const known = new Map<Service, number>();

/** Nobody sets a clock so often in one run. More means that a service's machines don't agree. */
const MOST_LOGINS = 5;
let logins = 0;

/**
 * The app knows the server's time by the phone's clock, as it was at the last login. Somebody may have
 * set that clock since, so each answer is a look at the service's. If they have moved apart, another
 * login tells the time.
 */
export function checkClock(service: Service, date: string | undefined, begun: number): void {
  const told = timeOf(date ?? '');
  if (service === 'login' || Number.isNaN(told)) return;
  const { app, life } = globalStore.getState();
  const { tsDiff } = app;
  const [earliest, latest] = [begun - tsDiff, Date.now() - tsDiff];
  const difference = Math.min(0, told - earliest) + Math.max(0, told - latest);
  const hasMoved = Math.abs(difference - (known.get(service) ?? 0)) > LEEWAY;
  known.set(service, difference);
  // All services tell of the same change.
  if (!hasMoved || Math.abs(difference) <= LEEWAY || life.startLogin.isOwed) return;
  if (logins++ < MOST_LOGINS) globalStore.dispatch(handedDown.oweLogin());
}
