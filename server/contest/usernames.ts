import { USERNAME_LETTERS } from '../../src/core/contest/rules';

const ALLOWED = new RegExp(`^[${USERNAME_LETTERS}]+$`, 'i');

/** Whether a new name has only characters that the app's form lets through. */
export const isUsername = (name: string): boolean => ALLOWED.test(name);

/** Each pair is a Cyrillic or a Greek letter, and the Latin one that looks the same. */
const PAIRS =
  'АA ВB ЕE КK МM НH ОO РP СC ТT ХX аa еe оo рp сc уy хx іi јj ѕs ΑA ΒB ΕE ΖZ ΗH ΙI ΚK ΜM ΝN ΟO ΡP ΤT ΥY ΧX οo';
const latin = new Map(PAIRS.split(' ').map(([letter, twin]) => [letter, twin]));

/**
 * A capital I can be read as "i" or "l", a 1 as "l", a 0 as "o". All others count as their small
 * letter.
 */
const READINGS: Record<string, string> = { I: 'il', 1: 'l', 0: 'o' };

/**
 * The visible letters of a name, each with all that it may be read as. Older names may have any
 * characters, even invisible ones.
 */
function lettersOf(name: string): string[] {
  const visible = name
    .normalize('NFKC')
    .replace(/[\p{Default_Ignorable_Code_Point}\p{C}\p{Z}]/gu, '');
  const plain = [...visible].map((letter) => latin.get(letter) ?? letter).join('');
  return [...plain.replace(/rn/gi, 'm')].map((one) => READINGS[one] ?? one.toLowerCase());
}

const areAlike = (one: string[], other: string[]) =>
  one.length === other.length &&
  one.every((letter, place) => [...letter].some((reading) => other[place].includes(reading)));

/** Whether people would take one name for the other. */
export const looksLike = (one: string, other: string): boolean =>
  areAlike(lettersOf(one), lettersOf(other));

/** The contest itself speaks under these names, so no viewer may have one like them. */
const SENDERS = ['kvintora', 'brakko', 'dadaravurov', 'sornika'].map(lettersOf);

export const soundsOfficial = (name: string): boolean =>
  SENDERS.some((sender) => areAlike(lettersOf(name), sender));
