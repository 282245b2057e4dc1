import type { CompactLineup } from './compactFiles';

/** A small line-up file with two competitions. The first artist sings in both. */
export const lineupFile = (changes: Partial<CompactLineup> = {}): CompactLineup => ({
  seasonId: 5,
  version: 10,
  year: 2027,
  season: { seasonId: 5, programId: 1, short: 'kv', name: 'Kvintora', settings: {} },
  competitions: [
    {
      id: 1,
      na: 'Deltävling 1',
      ve: 'Ångpannan',
      ci: 'Sälsund',
      st: '2027-02-01T20:00:00+01:00',
      fo: { ro: '2', av: 1, pv: 1, pr: '1', pa: 3, po: { 1: 1, 2: 2, 3: 3 } },
      se: { p1: '099-111 22 ', r1d: '2025-02-01T21:05:00+01:00' },
    },
    { id: 2, na: 'Final', ve: '', ci: '', st: '', fo: { ro: 1, pa: 1, po: { 1: 1 } } },
  ],
  contestants: [
    { id: 11, so: 'zebra', ar: 'Ett', is: 3, ir: 1, vi: 'clip11', ve: '2025-03-09 23:59:59' },
    { id: 12, so: 'Älgar', ar: 'Två', is: 1, ir: 1, il: 4, ic: 5, extra: { country: 'se' } },
    { id: 13, so: 'Ångbåt', ar: 'Tre', is: 1, ir: 1, ve: '2099-01-01 00:00:00', vi: '' },
  ],
  entries: [
    { id: 103, coid: 13, cid: 1, sn: 2 },
    { id: 101, coid: 11, cid: 1, sn: 1, se: { pr1: '55' } },
    { id: 102, coid: 12, cid: 1, sn: 2 },
    { id: 201, coid: 11, cid: 2, sn: 1 },
    { id: 202, coid: 99, cid: 2, sn: 2 },
  ],
  ...changes,
});
