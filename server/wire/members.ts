import { isRecord } from './json';

/**
 * Two unusual ways to answer, which the contracts allow. Tests can order them, because the real
 * services may answer so too. With "gaps", the services leave out whatever may be missing, and swap
 * numbers and texts where both are allowed. With "nulls", they send null for whatever may be
 * missing.
 */
export type Sparse = 'gaps' | 'nulls';

interface Member {
  name: string;
  mark: string;
  isNumeric: boolean;
  /** What the member's value may hold. If this is missing, it may be anything. */
  members?: Members;
}

/**
 * The members of a record, or of each record in a list. They are written as in GraphQL, such as
 * `id#, name, town?, data { cards~ { i, u }, * }`:
 *
 * - `town?` may be missing, or null.
 * - `cards~` may be missing, or null, if its value would otherwise be empty, such as [] or 0.
 * - `id#` may be a number, or the same number as a text.
 * - `*` stands for every other name.
 */
export type Members = Member[];

export function readMembers(text: string): Members {
  const tokens = text.match(/[^\s,{}]+|[{}]/g) ?? [];
  const readInto = (members: Members): Members => {
    for (let token = tokens.shift(); token && token !== '}'; token = tokens.shift()) {
      const [, name, numeric, mark] = /^(.+?)(#?)([?~]?)$/.exec(token)!;
      const known = members.find((one) => one.name === name);
      const member: Member = known ?? { name, mark, isNumeric: !!numeric };
      if (!known) members.push(member);
      if (tokens[0] === '{') {
        tokens.shift();
        readInto((member.members ??= []));
      }
    }
    return members;
  };
  return readInto([]);
}

const find = (members: Members, name: string) =>
  members.find((one) => one.name === name) ?? members.find((one) => one.name === '*');

export interface Fault {
  kind: 'unknown' | 'missing';
  name: string;
}

/**
 * What is wrong with a body or a query: members that its contract doesn't name, and necessary
 * members that are missing.
 */
export function faultsIn(members: Members, value: unknown): Fault[] {
  if (Array.isArray(value)) return value.flatMap((one) => faultsIn(members, one));
  if (!isRecord(value)) return [];
  const missing = members.filter(({ name, mark }) => !mark && name !== '*' && !(name in value));
  return [
    ...missing.map(({ name }): Fault => ({ kind: 'missing', name })),
    ...Object.entries(value).flatMap(([name, inside]): Fault[] => {
      const member = find(members, name);
      if (!member) return [{ kind: 'unknown', name }];
      return member.members ? faultsIn(member.members, inside) : [];
    }),
  ];
}

/** Whether a value is empty, such as 0, "", [] or false. The texts "0" and "[]" are empty too. */
const isEmpty = (value: unknown) => /^([[\]{}",:0]*|null|false)$/.test(JSON.stringify(value));

function inOtherForm(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(inOtherForm);
  if (typeof value === 'number') return String(value);
  return typeof value === 'string' && /^\d+$/.test(value) ? Number(value) : value;
}

/** The part of an answer that its contract names. `Sparse` says how `sparse` changes it. */
export function agreedPart(members: Members, value: unknown, sparse?: Sparse): unknown {
  if (Array.isArray(value)) return value.map((one) => agreedPart(members, one, sparse));
  if (!isRecord(value)) return value;
  const isTold = ({ mark }: Member, inside: unknown) =>
    !sparse || !mark || (mark === '~' && !isEmpty(inside));
  const kept = Object.entries(value).flatMap(([name, inside]) => {
    const member = find(members, name);
    if (!member || inside === undefined || !isTold(member, inside)) return [];
    const form = sparse === 'gaps' && member.isNumeric ? inOtherForm(inside) : inside;
    return [[name, member.members ? agreedPart(member.members, form, sparse) : form]];
  });
  // If a record that may have any names (`*`) is empty, some services send [] or null instead.
  const isEmptyTable = !kept.length && members.some(({ name }) => name === '*');
  if (sparse && isEmptyTable) return sparse === 'gaps' ? [] : null;
  const open = members.filter(({ name, mark }) => sparse === 'nulls' && mark && name !== '*');
  return {
    ...Object.fromEntries(open.map(({ name }) => [name, null])),
    ...Object.fromEntries(kept),
  };
}
