/** What the words after `npm test --` mean. */
export interface Choice {
  /** Files, folders or beginnings of their names. If both lists are empty, everything is tested. */
  unit: string[];
  browser: string[];
  unitFlags: string[];
  browserFlags: string[];
  /** Test the real build, without unused code, even if only a few tests run. */
  real: boolean;
}

/** Flags of both runners, with their names in the unit tests' runner. */
const SHARED: Record<string, string> = {
  '-g': '--testNamePattern',
  '--grep': '--testNamePattern',
  '-j': '--maxWorkers',
  '--workers': '--maxWorkers',
};

export function readChoice(args: string[]): Choice {
  const words = args.filter((word) => word !== '--real');
  const real = words.length < args.length;
  const choice: Choice = { unit: [], browser: [], unitFlags: [], browserFlags: [], real };
  const others: string[] = [];
  for (let word; (word = words.shift()) !== undefined;) {
    const [flag, ...rest] = word.split('=');
    const place = word.replace(/^\.\//, '');
    if (Object.hasOwn(SHARED, flag)) {
      const value = rest.length ? rest.join('=') : (words.shift() ?? '');
      choice.unitFlags.push(`${SHARED[flag]}=${value}`);
      choice.browserFlags.push(flag, value);
    } else if (/^e2e(\/|$)/.test(place)) choice.browser.push(place);
    else if (/^(src|server|scripts|art)(\/|$)/.test(place)) choice.unit.push(place);
    else if (word.startsWith('-') || others.at(-1)?.startsWith('-')) others.push(word);
    else throw new Error(`"${word}" names no tests. Try e2e/${word} or src/${word}.`);
  }
  const onlyUnit = choice.unit.length > 0 && !choice.browser.length;
  (onlyUnit ? choice.unitFlags : choice.browserFlags).push(...others);
  return choice;
}
