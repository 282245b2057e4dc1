import { facts } from '@/device/system/facts';

/** In a file of their own, since `deviceMetrics` needs a screen and push messages arrive without one. */
export const ios = facts.os === 'ios';
export const android = facts.os === 'android';
