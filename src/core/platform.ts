import { facts } from '@/device/system/facts';

/**
 * These aren't in `deviceMetrics`, because that needs a screen. A push message can start the app in
 * the background, where it has none.
 */
export const ios = facts.os === 'ios';
export const android = facts.os === 'android';
