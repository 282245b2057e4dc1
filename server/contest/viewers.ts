import { OLDEST_CHILD } from '../../src/core/contest/rules';
import type { JsonRecord } from '../wire/json';
import { looksLike } from './usernames';
import { viewerGroup } from './viewerGroup';

export interface Account {
  type: string;
  value: string;
  verified: boolean;
}

export const guardianStates = [
  'not-found',
  'age-needed',
  'needed',
  'pending',
  'approved',
  'not-needed',
] as const;
export type GuardianState = (typeof guardianStates)[number];

export type Friendship = 'FRIENDS' | 'REQUEST_SENT' | 'REQUEST_RECEIVED';

/** What the services know about a person. A service keeps further data in `viewerRecords`. */
export interface Viewer {
  userId: string;
  accounts: Account[];
  firstName: string;
  lastName: string;
  /** null if the profile service doesn't know this id. */
  username: string | null;
  birthYear: number | null;
  gender: string | null;
  postal_code: string | null;
  color: string;
  /** The path of the avatar that the viewer has made. Without one, a drawn portrait is shown. */
  picture?: string;
  /** The accepted version of the account's terms. That of the contest's terms is in `contest`. */
  termsVersion: number;
  guardian: GuardianState;
  guardianEmail?: string;
  /** Part of the link that the guardian gets. */
  guardianKey?: string;
  friends: Map<string, Friendship>;
  /**
   * The contest's record of the viewer, with which it answers a login. null for somebody who hasn't
   * registered for the contest.
   */
  contest: JsonRecord | null;
  /** The device of the last login. Votes, for example, must come from it (`checkDevice`). */
  udid?: string;
  /**
   * The time of the sign-in on that device. A device with an older sign-in can't take its place
   * (`takeDevice`).
   */
  signedInAt?: number;
  /** The viewer group can be changed only once. */
  hasChangedGroup: boolean;
}

/** People type their addresses, so capitals don't matter. */
const isAccount = (one: Account, type: string, value: string) =>
  one.type === type && one.value.toLowerCase() === value.toLowerCase();

export class Viewers {
  private readonly people = new Map<string, Viewer>();

  find(userId: string): Viewer | undefined {
    return this.people.get(userId);
  }

  all(): Viewer[] {
    return [...this.people.values()];
  }

  add(viewer: Viewer): Viewer {
    this.people.set(viewer.userId, viewer);
    for (const friend of viewer.friends.keys()) this.relate(viewer.userId, friend, 'FRIENDS');
    return viewer;
  }

  /**
   * Only confirmed accounts count, because an address that was only typed in may be somebody
   * else's.
   */
  byAccount(type: string, value: string): Viewer | undefined {
    return this.all().find(({ accounts }) =>
      accounts.some((one) => one.verified && isAccount(one, type, value)),
    );
  }

  /** The viewer who has given this e-mail address or phone number as theirs, confirmed or not. */
  whoEntered(type: string, value: string): Viewer | undefined {
    return this.all().find(({ accounts }) => accounts.some((one) => isAccount(one, type, value)));
  }

  /** Whether somebody else has this name, or one that people would take for it. */
  isTaken(username: string, except?: Viewer): boolean {
    return this.all().some(
      (one) => one !== except && one.username !== null && looksLike(one.username, username),
    );
  }

  /** While one of the two is a child whose guardian hasn't agreed, the friendship doesn't count. */
  areFriends(one: Viewer, otherId: string): boolean {
    const other = this.find(otherId);
    return !!other && one.friends.get(otherId) === 'FRIENDS' && mayMeet(one, other);
  }

  /** Sets the friendship on both sides. Without a state it is removed from both. */
  relate(userId: string, otherId: string, state?: Friendship) {
    const back = {
      FRIENDS: 'FRIENDS',
      REQUEST_SENT: 'REQUEST_RECEIVED',
      REQUEST_RECEIVED: 'REQUEST_SENT',
    } as const;
    const ends = [this.find(userId)?.friends, this.find(otherId)?.friends];
    if (state) {
      ends[0]?.set(otherId, state);
      ends[1]?.set(userId, back[state]);
    } else {
      ends[0]?.delete(otherId);
      ends[1]?.delete(userId);
    }
  }
}

const ageOf = (birthYear: number) => new Date().getFullYear() - birthYear;

/**
 * Below this age, the account service wants a guardian's approval. The app counts somebody of 13 as
 * a child too (`OLDEST_CHILD`), but accepts the service's "not-needed".
 */
const OF_AGE = 13;

export function guardianStateFor(birthYear: number | null): GuardianState {
  if (birthYear === null) return 'not-found';
  return ageOf(birthYear) < OF_AGE ? 'needed' : 'not-needed';
}

/**
 * Whether somebody is a child who still needs a guardian's approval. Without a birth year,
 * everybody counts as a child.
 */
export const lacksApproval = ({ birthYear, guardian }: Viewer) =>
  (birthYear === null || ageOf(birthYear) <= OLDEST_CHILD) &&
  !['approved', 'not-needed'].includes(guardian);

/**
 * Whether two viewers may know of each other: not if one of them still needs a guardian's approval.
 */
export const mayMeet = (one: Viewer, other: Viewer) =>
  one === other || !(lacksApproval(one) || lacksApproval(other));

/** The contest's record of somebody who has just registered. */
export function contestRecord(birthDate: number, termsKvintoVersion: number): JsonRecord {
  return {
    birthDate,
    jury: viewerGroup(birthDate),
    termsKvintoVersion,
    onboarding: 0,
    rank: { rank: 1, score: 0 },
    voteVisible: '1',
    predictionVisible: '1',
    userPostsVisible: '1',
    pt: 1,
    data: { votes: [] },
  };
}

export function newViewer(known: Partial<Viewer> & Pick<Viewer, 'userId'>): Viewer {
  return {
    accounts: [],
    firstName: '',
    lastName: '',
    username: null,
    birthYear: null,
    gender: null,
    postal_code: null,
    color: '#AC47E8',
    termsVersion: 0,
    guardian: guardianStateFor(known.birthYear ?? null),
    friends: new Map(),
    contest: null,
    hasChangedGroup: false,
    ...known,
  };
}

/** A switch of the profile is on until somebody turns it off. */
export const isOn = (flag: unknown) => !['0', 0, false].includes(flag as string);
