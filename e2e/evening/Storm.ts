import { setTimeout as sleep } from 'node:timers/promises';

import type { Request, Route } from '@playwright/test';

import { expect, type Control } from '../support/app';
import { chanceOf } from '../support/chance';
import type { Person } from '../support/person';

type Device = Person & { email: string; userId: string };

const BEFORE_THE_WORK = ['fails', 'hangs up'] as const;
const AFTER_THE_WORK = ['fails after the work', 'hangs up after the work'] as const;
const OF_A_CALL = [...BEFORE_THE_WORK, ...AFTER_THE_WORK, 'is slow'] as const;
export const FAULTS = [...OF_A_CALL, 'token expires', 'sockets drop', 'reloads', 'closes'] as const;
type Fault = (typeof FAULTS)[number];

/** One in so many calls meets the fault. For `reload`, one in so many pauses of the evening. */
const ODDS = { call: 10, token: 80, sockets: 80, reload: 7 };
const SLOWNESS = 2000;
const LATEST_MOMENT_TO_CLOSE = 2000;

/**
 * Calls that would do something twice if they were repeated. Each loses its first answer, because
 * by chance that would rarely happen.
 */
export const MAKERS = [
  '/groups/creategroup',
  '/cards/send',
  'CreateMessage',
  'CreateUserPost VOTE',
];

/**
 * Calls that save what a viewer has decided and who they are, and how many of their first answers
 * get lost. The app must save it all the same.
 */
export const DECISIONS: Record<string, number> = {
  '/account/set-profiledata': 2,
  '/palvo/users/me/profile': 1,
};

/**
 * After each start of the app, the first answer to this call is lost, so that the app signs in
 * again while the viewer does things.
 */
export const LOGIN = '/login/login';

/**
 * The account service makes a refresh token invalid when it answers. If that answer is lost, the
 * viewer must sign in again, whatever the app does. So a renewal fails only before the service has
 * done its work.
 */
const RENEWAL = '/tavo/token/refresh';

const isCall = (request: Request) => ['fetch', 'xhr'].includes(request.resourceType());

/** The GraphQL operation, or the path without ids, which differ in every run. */
function nameOf(request: Request): string {
  const path = new URL(request.url()).pathname;
  if (path !== '/graphql') return path.replace(/[\da-f]{8}-[\da-f-]{27}/g, ':id');
  const { query, variables } = request.postDataJSON();
  return [/\w+ (\w*)/.exec(query)?.[1], variables.input?.type].join(' ').trim();
}

/**
 * Makes calls fail between the devices and the services. Whether a call fails depends only on the
 * seed, the device, the call's name, and how many calls of that name came before. So it doesn't
 * matter in which order calls arrive.
 */
export class Storm {
  readonly struck: { fault: Fault; call: string }[] = [];
  /** What has happened, to find out why a test has failed. */
  readonly diary: string[] = [];
  calls = 0;
  private readonly begun = Date.now();
  private readonly counts = new Map<string, number>();
  /** By device: resolves when the tokens of the latest renewal are stored there. */
  private readonly turns = new Map<Device, Promise<unknown>>();
  private readonly leaving = new Set<Device>();
  private readonly starting = new Set<Device>();
  /** By device: the refresh token of the latest renewal. */
  private readonly newest = new Map<Device, string>();

  constructor(private readonly control: Control) {}

  async strikes(device: Device) {
    await device.page.route(/^(?![^?]*\.(js|png|jpg|webp|ttf|mp4|svg)(\?|$))/, (route) =>
      isCall(route.request()) ? this.meets(device, route) : route.continue(),
    );
  }

  note({ email }: Device, what: string) {
    this.diary.push(`${((Date.now() - this.begun) / 1000).toFixed(1)} s ${email} ${what}`);
  }

  reloads(device: Device): boolean {
    const isStruck = !this.next(device, 'pause').chance.below(ODDS.reload);
    if (isStruck) this.strike(device, 'reloads', '');
    return isStruck;
  }

  momentToClose = (device: Device) =>
    this.next(device, 'close').chance.below(LATEST_MOMENT_TO_CLOSE);

  /**
   * Reloads a page, but not while it renews its tokens: it would lose the new ones, and the viewer
   * would be signed out.
   */
  async betweenRenewals(device: Device, reload: () => Promise<void>) {
    this.leaving.add(device);
    await this.turns.get(device);
    const isSignedIn = !!(await device.me());
    device.page.once('framenavigated', () => {
      this.leaving.delete(device);
      if (isSignedIn) this.starting.add(device);
    });
    await reload();
  }

  private next({ email }: Device, name: string) {
    const key = `${email} ${name}`;
    const before = this.counts.get(key) ?? 0;
    this.counts.set(key, before + 1);
    return { before, chance: chanceOf(key, before) };
  }

  strike(device: Device, fault: Fault, call: string) {
    this.struck.push({ fault, call });
    this.note(device, `${call} ${fault}`);
  }

  private async meets(device: Device, route: Route) {
    const call = nameOf(route.request());
    const { before, chance } = this.next(device, call);
    const [isStruck, expires, drops] = [ODDS.call, ODDS.token, ODDS.sockets].map(
      (odds) => !chance.below(odds),
    );
    const isLost =
      (call === LOGIN && this.starting.delete(device)) ||
      before < (MAKERS.includes(call) ? 1 : (DECISIONS[call] ?? 0));
    const fault = isLost
      ? chance.oneOf(AFTER_THE_WORK)
      : isStruck && chance.oneOf<Fault>(call === RENEWAL ? BEFORE_THE_WORK : OF_A_CALL);
    this.calls += 1;
    if (call === RENEWAL && !fault) return this.renews(device, route);

    if (expires && device.userId) {
      this.strike(device, 'token expires', call);
      await this.control.post('expire', { userId: device.userId });
    }
    if (drops) {
      this.strike(device, 'sockets drop', call);
      await this.control.post('hangup');
    }
    if (fault) this.strike(device, fault, call);
    if (fault === 'fails') {
      return route.fulfill({ status: 500, json: { type: 'INTERNAL_SERVER_ERROR' } });
    }
    if (fault === 'hangs up') return route.abort('connectionreset');
    if (fault === 'is slow') await sleep(SLOWNESS);
    if (!fault || fault === 'is slow') return route.continue();
    await route.fetch();
    if (fault === 'hangs up after the work') return route.abort('connectionreset');
    return route.fulfill({ status: 504, contentType: 'text/html', body: '<h1>Time-out</h1>' });
  }

  private async renews(device: Device, route: Route) {
    if (this.leaving.has(device)) return route.abort('connectionreset');
    const renewal = async () => {
      const response = await route.fetch();
      await route.fulfill({ response });
      const { refreshToken } = await response.json();
      if (!refreshToken) return;
      this.newest.set(device, refreshToken);
      const isHeld = async () => {
        // The page may be reloading. Wait without a limit, because the test's current step has set
        // a short one for the whole page.
        await device.page.waitForFunction(() => !!window.app, undefined, { timeout: 0 });
        const held = JSON.stringify([await device.state('user'), await device.signingIn()]);
        // If a newer renewal has already replaced this token, it will never be found, so stop
        // waiting.
        return held.includes(refreshToken) || this.newest.get(device) !== refreshToken;
      };
      await expect.poll(isHeld, { intervals: [50] }).toBe(true);
    };
    const turn = renewal();
    this.turns.set(device, turn);
    await turn;
  }
}
