/**
 * On a phone, any status but active and background becomes `inactive`.
 */
export type ForegroundState = 'active' | 'inactive' | 'background';
