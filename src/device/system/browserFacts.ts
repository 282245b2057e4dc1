import type { Facts } from './facts.types';

/** Describes the browser as a device. The page's query can make it an iPhone or a tablet. */
export function browserFacts(query: string, userAgent: string): Omit<Facts, 'appVersion'> {
  const wanted = new URLSearchParams(query);
  const ios = wanted.get('os') === 'ios';
  const isTablet = wanted.has('tablet');
  const [, browser = 'Browser', version = '100'] =
    /(Firefox|Edg|Chrome|Safari)\/([\d.]+)/.exec(userAgent) ?? [];
  return {
    os: ios ? 'ios' : 'web',
    apiLevel: 0,
    systemName: ios ? (isTablet ? 'iPadOS' : 'iOS') : browser,
    systemVersion: ios ? '18.0' : version,
    deviceName: ios ? (isTablet ? 'iPad' : 'iPhone') : 'Browser',
    isTablet,
  };
}
