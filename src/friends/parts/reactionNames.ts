import { textsOf } from '@/core/texts/texts';

const names = [
  ['heart', 'Hjärta'],
  ['laughing', 'Skrattar'],
  ['amazed', 'Förvånad'],
  ['sad', 'Ledsen'],
  ['angry', 'Arg'],
  ['cool', 'Cool'],
  ['starry_eyed', 'Stjärnögd'],
  ['queasy', 'Illamående'],
] as const;

/** What a screen reader says of a reaction's picture. Empty for a number without one. */
export function reactionName(code: number): string {
  const [key, name] = names[code - 1] ?? [];
  return key ? textsOf('profile.reactions')(key, name) : '';
}

export const ownReaction = (code: number): string =>
  textsOf('profile.reactions')('own', 'Din reaktion: {{name}}', { name: reactionName(code) });
