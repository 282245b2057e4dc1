import { facts } from '@/device/system/facts';

/**
 * These aren't in `deviceMetrics`, which needs a screen: a push message can start the app without
 * one.
 */
export const ios = facts.os === 'ios';
export const android = facts.os === 'android';
