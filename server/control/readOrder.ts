import { isRecord, type JsonRecord } from '../wire/json';
import { Refusal } from '../wire/refusal';

/**
 * Which values a field may have in a director's order (a call to `/control/…`), and how an error
 * message describes them.
 */
export interface Rule {
  is: (value: unknown) => boolean;
  words: string;
}

export const text: Rule = {
  is: (value) => typeof value === 'string' && value !== '',
  words: 'a text',
};
export const record: Rule = { is: isRecord, words: 'a record' };
export const anything: Rule = { is: () => true, words: 'any JSON' };
export const truth: Rule = { is: (value) => typeof value === 'boolean', words: 'true or false' };
export const count: Rule = {
  is: (value) => Number.isInteger(value) && Number(value) >= 0,
  words: 'a whole number from 0',
};
export const ids: Rule = {
  is: (value) => Array.isArray(value) && value.every((one) => typeof one === 'string'),
  words: 'a list of user ids',
};
export const orNull = ({ is, words }: Rule): Rule => ({
  is: (value) => value === null || is(value),
  words: `${words} or null`,
});

export const wrongCall = (message: string) => new Refusal(400, 'WRONG_CALL', { message });

/** Checks the JSON of a director's order. If a field is wrong, the answer says what would fit. */
export function readOrder(body: unknown, rules: Record<string, Rule>, needed: string[] = []) {
  if (!isRecord(body)) throw wrongCall('The body must be a JSON record.');
  const known = Object.keys(rules).join(', ') || 'none';
  for (const member of needed) {
    if (body[member] === undefined) throw wrongCall(`"${member}" is missing.`);
  }
  for (const [member, value] of Object.entries(body)) {
    const rule = Object.hasOwn(rules, member) ? rules[member] : undefined;
    if (!rule) throw wrongCall(`There is no member "${member}" here. Known are: ${known}.`);
    if (!rule.is(value)) throw wrongCall(`"${member}" must be ${rule.words}.`);
  }
  return body as JsonRecord;
}
