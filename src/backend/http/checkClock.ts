import type { Service } from '@/core/contest/appFiles';
import { globalStore } from '@/core/store/globalStore';
import { handedDown } from '../handedDown';

/**
 * How far the clocks of a service's machines may be apart, in milliseconds. So a smaller difference
 * says nothing about the phone's clock.
 */
const LEEWAY = 10_000;

const MONTHS = 'JanFebMarAprMayJunJulAugSepOctNovDec';

/** Reads the one form that HTTP has for a date: "Sat, 28 Feb 2026 20:00:00 GMT". */
function timeOf(date: string): number {
  const [, day, month, year, ...time] = date.split(/[ :]/);
  const [hours, minutes, seconds] = time.map(Number);
  return Date.UTC(+year, MONTHS.indexOf(month) / 3, +day, hours, minutes, seconds);
}

/**
 * For each service: by how much the date of its last answer differed from the time that the app
 * expected. A service's own clock may be wrong all the time, so only a change of this difference
 * matters.
 */
const known = new Map<Service, number>();

/**
 * After so many logins, `checkClock` asks for no more until the app is started again. The phone's
 * clock may only seem to change all the time, because a service has several machines whose clocks
 * differ.
 */
const MOST_LOGINS = 5;
let logins = 0;

/**
 * The login measures how far the phone's clock is from the server's (`tsDiff`). If the date of an
 * answer shows that this has changed, somebody has set the phone's clock, and the app logs in
 * again.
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
  // If a login is due already (`isOwed`), it will measure this change too.
  if (!hasMoved || Math.abs(difference) <= LEEWAY || life.startLogin.isOwed) return;
  if (logins++ < MOST_LOGINS) globalStore.dispatch(handedDown.oweLogin());
}
