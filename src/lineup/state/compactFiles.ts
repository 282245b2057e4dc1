/** The published files of a season, with the short keys that keep them small. */

export interface CompactSeason {
  seasonId: number;
  programId: number;
  short?: string;
  name: string;
  cover?: string;
  logo?: string;
  settings?: Record<string, unknown> | null;
}

export interface CompactCompetition {
  id: number;
  na: string;
  ve: string;
  ci: string;
  st: string;
  fo: {
    ro: number | string;
    av?: number | string;
    pv?: number;
    pr?: number | string;
    pa: number | string;
    po: Record<string, number>;
  };
  se?: { p1?: string; p2?: string; r1d?: string; r2d?: string; dt?: string };
}

export interface CompactContestant {
  id: number;
  so: string;
  ar: string;
  co?: string;
  ly?: string;
  in?: string;
  vi?: string;
  ve?: string;
  is: number;
  ir: number;
  il?: number;
  ic?: number;
  extra?: { country?: string };
}

export interface CompactEntry {
  id: number;
  coid: number;
  cid: number;
  sn: number;
  se?: { pr1?: string; pr2?: string };
}

export interface CompactProfile {
  id: number;
  n: string;
  t: string;
  i: string;
  vl: string;
  vi: string;
  ve: string;
  is: number;
  ir: number;
}

export interface CompactLineup {
  seasonId: number;
  version: number | string;
  year?: number;
  season?: CompactSeason;
  competitions: CompactCompetition[];
  contestants: CompactContestant[];
  entries: CompactEntry[];
  profiles?: CompactProfile[];
}

export interface ResultsFile {
  seasonId: number;
  version: number | string;
  results?: { eid: number; cid: number; dn: number; fp: number; nr: number }[] | false;
  teasers?: { t: string; l: string; txt: string }[];
}

type Versions = Record<string, number | string>;

/** Versions by season; the stored state of an older app holds a single number in their place. */
export const versionsOf = ({ version }: { version: Versions }): Versions =>
  version && typeof version === 'object' ? version : {};
