import * as v from '@/core/shapes';
import { action } from '@/core/store/actions';
import { reducerOf } from '@/core/store/reducerOf';
import { updateUserTerms } from '../user/userEvents';

/** A change that was begun, but isn't confirmed yet. */
interface Begun {
  /** What the service had before the change, which shows later whether the change was made. */
  before: unknown;
  /** When the change was begun, by the device's clock, in milliseconds. */
  at: number;
}

/** The versions of the terms that somebody has accepted, for the account and for the contest. */
interface AgreedTerms {
  termsVersion?: number;
  termsKvintoVersion?: number;
}

/**
 * What the viewers of this device have done, but the services may not have received. It is stored,
 * and stays after a sign-out, so that each viewer can go on with their own.
 */
interface UnfinishedState {
  /** By viewer, then by the change's name. */
  begun: Record<string, Record<string, Begun> | undefined>;
  /** By viewer, then by outbox: what is still to be sent, the oldest first. */
  waiting: Record<string, Record<string, unknown[]> | undefined>;
  /**
   * By viewer: the terms that they have accepted. Even if a service hasn't received the answer, the
   * viewer isn't asked again.
   */
  agreed: Record<string, AgreedTerms | undefined>;
}

interface Own {
  userId: string;
  name: string;
}

export const changeBegun = action('changeBegun', (own: Own, before: unknown): Own & Begun => ({
  ...own,
  before,
  at: Date.now(),
}));
export const changeConfirmed = action<Own>('changeConfirmed');
export const itemQueued = action<Own & { item: unknown }>('itemQueued');
/** The service has taken or refused the item at this place of a queue. */
export const itemLeft = action<Own & { place: number }>('itemLeft');
/**
 * The viewer has accepted or declined new terms. If the action has no version, they have declined.
 */
export const termsAnswered = action<{ userId: string } & AgreedTerms>('termsAnswered');

const A_DAY = 24 * 60 * 60 * 1000;

/**
 * Whether an unconfirmed change was begun less than a day ago. The same change within that day is
 * only another try, and mustn't be made twice.
 */
export const isFresh = ({ at }: Begun): boolean => Math.abs(Date.now() - at) < A_DAY;

const initial: UnfinishedState = { begun: {}, waiting: {}, agreed: {} };

const stored = v.object({
  begun: v.tableOf(v.tableOf(v.object({ at: v.number() }))),
  waiting: v.tableOf(v.tableOf(v.array(v.unknown()))),
  agreed: v.tableOf(v.object({})),
});

export const unfinishedReducer = reducerOf(initial, stored, (state) => state)
  .on(changeBegun, (state, { userId, name, before, at }) => {
    const others = Object.entries(state.begun[userId] ?? {}).filter(([, one]) => isFresh(one));
    const own = { ...Object.fromEntries(others), [name]: { before, at } };
    return { ...state, begun: { ...state.begun, [userId]: own } };
  })
  .on(changeConfirmed, (state, { userId, name }) => {
    const { [name]: _confirmed, ...own } = state.begun[userId] ?? {};
    return { ...state, begun: { ...state.begun, [userId]: own } };
  })
  .on(itemQueued, (state, { userId, name, item }) => {
    const own = state.waiting[userId];
    const queues = { ...own, [name]: [...(own?.[name] ?? []), item] };
    return { ...state, waiting: { ...state.waiting, [userId]: queues } };
  })
  .on(itemLeft, (state, { userId, name, place }) => {
    const own = state.waiting[userId];
    const queues = { ...own, [name]: (own?.[name] ?? []).filter((_, at) => at !== place) };
    return { ...state, waiting: { ...state.waiting, [userId]: queues } };
  })
  .on(termsAnswered, (state, { userId, ...versions }) => ({
    ...state,
    agreed: { ...state.agreed, [userId]: versions },
  }))
  // The account service has received the viewer's answer to its terms, so forget that answer here.
  // Otherwise the app would never ask again, even if the service later refused the viewer because
  // of the same terms.
  .on(updateUserTerms, (state, { userId }) => {
    const { termsVersion: _taken, ...own } = state.agreed[userId] ?? {};
    return { ...state, agreed: { ...state.agreed, [userId]: own } };
  });

declare module '@/core/store/RootState' {
  interface RootState {
    unfinished: UnfinishedState;
  }
}
