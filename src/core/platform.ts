import { facts } from '@/device/system/facts';

/**
 * `deviceMetrics` exports these too, but it needs a screen. A push message can start the app in the
 * background, where it has none. Code that runs then must import them from here.
 */
export const ios = facts.os === 'ios';
export const android = facts.os === 'android';
