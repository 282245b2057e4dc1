/** Somebody who signs in with Google or Apple. */
export interface Person {
  email: string;
  firstName?: string;
  lastName?: string;
}

export type DialogAnswer = Person | { failure: string } | 'closed';

// Write the condition out here, though `isPlayed` below has the same one. Only then can the bundler
// remove the sample person from a released page.
const FIRST_ANSWER: DialogAnswer =
  process.env.EXPO_PUBLIC_ENVIRONMENT === 'live'
    ? 'closed'
    : { email: 'nova@kvintora.example', firstName: 'Nova', lastName: 'Ekdal' };

function encode(part: object): string {
  const bytes = new TextEncoder().encode(JSON.stringify(part));
  const text = btoa(String.fromCharCode(...bytes));
  return text.replace(/\+/g, '-').replace(/\//g, '_').replace(/=+$/, '');
}

/** Makes a token without a signature, which only the local backend accepts. */
function makeToken(issuer: string, { email, firstName, lastName }: Person) {
  const claims = {
    iss: issuer,
    sub: email,
    email,
    given_name: firstName,
    family_name: lastName,
    exp: Math.floor(Date.now() / 1000) + 3600,
  };
  return `${encode({ alg: 'none', typ: 'JWT' })}.${encode(claims)}.`;
}

/**
 * Whether the page has this stand-in for the sign-in dialogs. A released page hasn't: it would sign
 * in everybody as the same person.
 */
export const isPlayed = process.env.EXPO_PUBLIC_ENVIRONMENT !== 'live';

/** Stands in for the sign-in dialog of Google or Apple. Tests can set its answer. */
export function createIdentityDialog(issuer: string, cancellation: string) {
  let answer = FIRST_ANSWER;
  const dialog = {
    /** How often the dialog was opened. */
    opened: 0,
    set(next: DialogAnswer) {
      answer = next;
    },
    async ask() {
      dialog.opened++;
      if (answer === 'closed') throw new Error(cancellation);
      if ('failure' in answer) throw new Error(answer.failure);
      return { ...answer, token: makeToken(issuer, answer) };
    },
  };
  return dialog;
}
