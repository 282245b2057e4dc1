import { membersOf } from '@/core/values/failures';
import { fromJson } from '@/core/values/fromJson';

export interface Account {
  type: string;
  value: string;
  verified: boolean;
}

export interface GuardianStatus {
  state: '' | 'not-found' | 'age-needed' | 'needed' | 'pending' | 'approved' | 'not-needed';
  guardianEmail?: string;
  [member: string]: unknown;
}

export interface Rank {
  rank?: number;
  score?: number;
}

/** A person as the app stores them: the signed-in user, a friend, or somebody from a search. */
export interface UserRecord {
  userId: string;
  username?: string | null;
  email?: string;
  firstName?: string | null;
  lastName?: string | null;
  accounts?: Account[];
  apToken?: string;
  profileColor?: string | null;
  profileImage?: string | null;
  favoriteSong?: string;
  /** A contestant's id. null if the favourite was removed. */
  favoriteThisYear?: number | string | null;
  collecting?: string;
  liked_counter?: number;
  jury?: number;
  /** The birth year that decides the viewer group. It can be changed once, in the settings. */
  birthDate?: number | string;
  /** The birth year that decides whether somebody is a child. `birthDate` may differ from it. */
  birthYear?: number | string;
  guardianStatus?: GuardianStatus;
  gender?: string;
  postal_code?: string;
  city?: string;
  county?: string;
  accessToken?: string;
  refreshToken?: string;
  type?: string;
  friends?: Record<string, UserRecord>;
  state?: string;
  hofIntro?: boolean;
  seenQuizIntro?: boolean;
  hasSeenIntro?: boolean;
  onboarding?: number;
  feedUnfollowing?: number[];
  feedFilter?: string[] | null;
  termsVersion?: number;
  termsKvintoVersion?: number;
  tiltAvail?: boolean;
  voteVisible?: boolean;
  predictionVisible?: boolean;
  userPostsVisible?: boolean;
  chatVideoVisible?: boolean;
  shareVidora?: boolean;
  profileStyle?: number[] | string;
  rank?: Rank;
  lastRank?: Rank;
}

interface Row {
  /** The field's name in the services' answers, if it differs from the name here. */
  from?: string;
  /**
   * If the services send the value inside an object (`from`), this is its name there. For example,
   * `profileColor` comes as `profile.color`.
   */
  member?: string;
  as?: 'boolean' | 'json';
}

/** Fields of a record, and where a service's user object has them. */
export const userFields: Record<keyof UserRecord, Row> = {
  userId: {},
  username: {},
  email: {},
  firstName: {},
  lastName: {},
  accounts: {},
  apToken: {},
  profileColor: { from: 'profile', member: 'color' },
  profileImage: { from: 'profile', member: 'imageUrl' },
  favoriteSong: {},
  favoriteThisYear: {},
  collecting: {},
  liked_counter: {},
  jury: {},
  birthDate: {},
  birthYear: {},
  guardianStatus: {},
  gender: {},
  postal_code: {},
  city: {},
  county: {},
  accessToken: {},
  refreshToken: {},
  type: {},
  friends: {},
  state: {},
  hofIntro: {},
  seenQuizIntro: { as: 'boolean' },
  hasSeenIntro: {},
  onboarding: {},
  feedUnfollowing: { from: 'unfollows' },
  feedFilter: { from: 'FeedFilter' },
  termsVersion: {},
  termsKvintoVersion: {},
  tiltAvail: { as: 'boolean' },
  voteVisible: { as: 'boolean' },
  predictionVisible: { as: 'boolean' },
  userPostsVisible: { as: 'boolean' },
  chatVideoVisible: { as: 'boolean' },
  shareVidora: { as: 'boolean' },
  profileStyle: { as: 'json' },
  rank: { as: 'json' },
  lastRank: { from: 'rank', as: 'json' },
};

const isTrue = (value: unknown) =>
  value === '1' || value === 1 || value === true || value === 'true';

function read(source: Record<string, unknown>, field: string, { from = field, member, as }: Row) {
  let value = source[from];
  // A service empties all fields of an object by sending null for the object. What it doesn't send
  // stays as it was.
  if (member && value) value = membersOf(value)[member] || undefined;
  if (value === undefined) return undefined;
  if (as === 'boolean') return isTrue(value);
  return as === 'json' ? fromJson(value) : value;
}

/** Returns a function that adds a service's data to a record. */
export const recordReader =
  (fields: Record<string, Row>) =>
  <Base extends object>(base: Base, source: object): Base & UserRecord => {
    const record = { ...base } as Record<string, unknown>;
    for (const [field, row] of Object.entries(fields)) {
      const value = read(membersOf(source), field, row);
      if (value !== undefined) record[field] = value;
    }
    return record as Base & UserRecord;
  };

export const userData = recordReader(userFields);
