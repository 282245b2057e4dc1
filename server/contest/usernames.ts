import { USERNAME_LETTERS } from '../../src/core/contest/rules';

const ALLOWED = new RegExp(`^[${USERNAME_LETTERS}]+$`, 'i');

/** Whether a new name has only characters that the app's form lets through. */
export const isUsername = (name: string): boolean => ALLOWED.test(name);

/** Each a Cyrillic or a Greek letter, and the Latin one that looks the same. */
const PAIRS =
  'АA ВB ЕE КK МM НH ОO РP СC ТT ХX аa еe оo рp сc уy хx іi јj ѕs ΑA ΒB ΕE ΖZ ΗH ΙI ΚK ΜM ΝN ΟO ΡP ΤT ΥY ΧX οo';
const latin = new Map(PAIRS.split(' ').map(([letter, twin]) => [letter, twin]));

/**
 * A name as people see it: in small letters, and also with one sign for those that can't be told
 * apart. Names from before may have any characters, even ones that nobody sees.
 */
function seenAs(name: string): string[] {
  const visible = name
    .normalize('NFKC')
    .replace(/[\p{Default_Ignorable_Code_Point}\p{C}\p{Z}]/gu, '');
  const plain = [...visible].map((letter) => latin.get(letter) ?? letter).join('');
  const drawn = plain.replace(/[I1]/g, 'l').replace(/0/g, 'o').replace(/rn/gi, 'm');
  return [plain.toLowerCase(), drawn.toLowerCase()];
}

/** Whether people would take one name for the other. */
export function looksLike(one: string, other: string): boolean {
  const names = seenAs(other);
  return seenAs(one).some((name, way) => name === names[way]);
}

/** Under these names the contest itself speaks. */
const SENDERS = ['kvintora', 'brakko', 'dadaravurov', 'sornika'];

export const soundsOfficial = (name: string): boolean =>
  SENDERS.some((sender) => seenAs(name).some((seen) => seen.includes(sender)));
