import type { Message } from '../server/contest/outbox';

/** Nothing is really sent here, so a newcomer reads the codes of a sign-in in the terminal. */
export const tellCode = ({ to, code, link }: Message): void =>
  console.log(`To ${to}: ${[code, link].filter(Boolean).join(' ')}`);
