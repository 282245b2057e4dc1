import type { Size } from '../screen/column.types';
import type { Facts } from './facts.types';

/** The shorter side of a tablet's screen is at least this long. */
const TABLET = 600;

interface Display {
  /** Whether the page is mostly used by touch. */
  isTouched: boolean;
  window: Size;
  screen: Size;
}

/** Whether a tablet's layout has room in the window. The screens are designed for an upright one. */
const hasRoom = ({ window, screen }: Display) =>
  Math.min(screen.width, screen.height, window.width) >= TABLET && window.width <= window.height;

/** Describes the browser as a device. The page's query can make it an iPhone or a tablet. */
export function browserFacts(
  query: string,
  userAgent: string,
  display: Display,
): Omit<Facts, 'appVersion'> {
  const wanted = new URLSearchParams(query);
  const ios = wanted.get('os') === 'ios';
  const isTablet = wanted.has('tablet') || (display.isTouched && hasRoom(display));
  const [, browser = 'Browser', version = '100'] =
    /(Firefox|Edg|Chrome|Safari)\/([\d.]+)/.exec(userAgent) ?? [];
  return {
    os: ios ? 'ios' : 'web',
    apiLevel: 0,
    systemName: ios ? (isTablet ? 'iPadOS' : 'iOS') : browser,
    systemVersion: ios ? '18.0' : version,
    deviceName: ios ? (isTablet ? 'iPad' : 'iPhone') : 'Browser',
    isTablet,
    isTouched: isTablet || display.isTouched,
  };
}
