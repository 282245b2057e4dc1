import { build } from '@/core/settings/build';
import { ios } from '@/core/platform';
import { sharedStore } from '@/device/identity/sharedStore';
import type { UserRecord } from '../user/userRecord';

/** A login that one of the maker's apps has shared on this device. */
export interface SharedLoginRecord {
  tavoId: string;
  refreshToken: string;
  userName?: string;
  firstName?: string;
  lastName?: string;
  displayName?: string;
  email?: string;
  [field: string]: unknown;
}

function addressOf({ email, accounts = [] }: Partial<UserRecord>): string | undefined {
  const [given] = [email].flat();
  const account = accounts.findLast(({ type }) => type === 'email');
  const address = given || account?.value;
  return address?.includes('@') ? address : undefined;
}

/** Shares the user's login with the maker's other apps. */
export async function saveUserData(user: Partial<UserRecord>): Promise<void | true> {
  const { userId, refreshToken, username, firstName, lastName } = user;
  if (!userId || !refreshToken) return true;
  const person = {
    userName: username,
    firstName,
    lastName,
    displayName: firstName && lastName && `${firstName} ${lastName}`,
    email: addressOf(user),
  };
  const known = Object.fromEntries(Object.entries(person).filter(([, value]) => value));
  const login = { tavoId: userId, refreshToken, ...known };
  const app = { clientId: 'kvintora-ios', clientName: 'Kvintora', bundleId: build.bundleId };
  const lastUpdated = Math.floor(Date.now() / 1000);
  const record = ios ? { ...login, ...app } : JSON.stringify({ ...login, lastUpdated });
  await sharedStore.save(record).catch(() => {});
}

/**
 * The logins that the maker's apps share on this device; false if they can't be read.
 * @public For `loginShared`, which no screen offers today.
 */
export async function getUserData(): Promise<SharedLoginRecord[] | false> {
  try {
    const logins = await sharedStore.read();
    if (ios) return logins as SharedLoginRecord[];
    return Object.entries(logins as Record<string, SharedLoginRecord>)
      .filter(([appId]) => appId.includes(build.appFamily) && !appId.includes('stage'))
      .map(([, login]) => login);
  } catch {
    return false;
  }
}

/** Removes the login that this app has shared. */
export const clearData = (): Promise<void> => sharedStore.clear().catch(() => {});
