import type { Person } from '../seed';

const STYLES = `Salsa Tango Schlager Konfetti Refräng Paljett Tonarts Boa Neon Vind
  Trumpet Popcorn Dans Stjärn Kör`.split(/\s+/);
/**
 * How the usernames of the first two fans begin. No other name has one of these words, so a search
 * for it finds a single person.
 */
const REGULARS = ['Disco', 'Glitter'];
const FIRST_NAMES = 'Doris Bosse Maj Kjell Gun Affe Britt Hasse Fia Nisse'.split(' ');
const LAST_NAMES = 'Rönnkvarn Myrhage Ekbacke Sjöträsk Tallmyr Granudd Aspnäs'.split(' ');
const COLOURS = ['#AC47E8', '#2096F2', '#09E0BA', '#EE2BAD', '#F14B17', '#82BE00', '#FFA000'];

const inTurn = (list: string[], turn: number) => list[turn % list.length]!;

function fan(index: number): Person {
  const style = REGULARS[index] ?? inTurn(STYLES, index);
  // Each time the list of styles starts over, shift the first names by one, so that no username
  // comes twice.
  const round = Math.floor(index / STYLES.length);
  const firstName = inTurn(FIRST_NAMES, (index % STYLES.length) + round);
  return {
    userId: `fan${index + 1}`,
    name: `${firstName} ${inTurn(LAST_NAMES, index)}`,
    username: style + (index % 2 ? firstName.toLowerCase() : firstName),
    age: 19 + ((index * 13) % 60),
    color: inTurn(COLOURS, index),
    accounts: ['email'],
  };
}

/** Ordinary grown-up viewers, `fan1` to `fan150`, who fill the lists. */
export const crowd: Person[] = Array.from({ length: 150 }, (_, index) => fan(index));

/** 7 for "fan7"; `undefined` for anybody else. */
export function fanNumber(userId: string): number | undefined {
  const number = Number(/^fan([1-9]\d*)$/.exec(userId)?.[1]);
  return number <= crowd.length ? number : undefined;
}
