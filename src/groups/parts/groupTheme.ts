import { integer } from '@/core/values/numbers';
import { themes } from '@/ui/colorStyles';

/**
 * The number of the viewer group whose colours a chat group has. An older chat group may have a
 * value like "#ccc" as its `color`: then the number is 0.
 */
export const themeOf = (color: unknown): number => (themes[integer(color)] ? integer(color) : 0);

export const colorOf = (color: unknown): string => themes[themeOf(color)].main;
