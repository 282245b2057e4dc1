import { integer } from '@/core/values/numbers';
import { themes } from '@/ui/colorStyles';

/** The viewer group whose colours a group has; 0 for none, and for the older value "#ccc". */
export const themeOf = (color: unknown): number => (themes[integer(color)] ? integer(color) : 0);

export const colorOf = (color: unknown): string => themes[themeOf(color)].main;
