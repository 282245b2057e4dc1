import { build } from '../settings/build';
import type { ServiceBases } from './appFiles';

const ORIGIN = /^https?:\/\/[^/?#\\]+/i;

/**
 * Whether an address is on one of the contest's own hosts. A picture from anywhere else would tell
 * its owner when the app is opened, and from where.
 */
export const isOwnAddress = (address: string, services: ServiceBases | null): boolean =>
  [...Object.values(services ?? {}), build.apiHost, build.trophyIconHost].some((base) => {
    const origin = ORIGIN.exec(base ?? '')?.[0];
    return !!origin && address.startsWith(`${origin}/`);
  });
