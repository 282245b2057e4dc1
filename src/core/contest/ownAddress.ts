import { build } from '../settings/build';
import type { ServiceBases } from './appFiles';

export const originOf = (address = ''): string | undefined =>
  /^https?:\/\/[^/?#\\]+/i.exec(address)?.[0];

/**
 * Whether an address is on one of the contest's own hosts. A friend's post with a picture from
 * elsewhere isn't shown: the other host would learn when and where the viewer opens the app.
 * `others` are hosts that a service has named.
 */
export const isOwnAddress = (
  address: string,
  services: ServiceBases | null,
  others: string[] = [],
): boolean =>
  [...Object.values(services ?? {}), build.apiHost, build.trophyIconHost, ...others].some(
    (base) => {
      const origin = originOf(base);
      return !!origin && address.startsWith(`${origin}/`);
    },
  );
