import type { Message } from '../server/contest/outbox';

/** Prints the codes of a sign-in, because no mail is sent. */
export const tellCode = ({ to, code, link }: Message): void =>
  console.log(`To ${to}: ${[code, link].filter(Boolean).join(' ')}`);
