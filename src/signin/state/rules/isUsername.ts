/*
 * Accepts 2 to 20 characters from `USERNAME_LETTERS`, in either case.
 */
import { USERNAME_LETTERS } from '@/core/contest/rules';

const USERNAME = new RegExp(`^[${USERNAME_LETTERS}]{2,20}$`, 'i');

export const isUsername = (text: string): boolean => USERNAME.test(text);
