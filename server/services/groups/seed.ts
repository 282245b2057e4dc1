/** The first member owns the group. `unread` is the number of messages that Lo hasn't read. */
export const groups = [
  {
    id: 'soffan',
    name: 'Soffgruppen',
    mission: 'Bäst i soffan, bäst på att tippa.',
    icon: 14,
    color: 4,
    members: ['lo', 'vera', 'otto'],
    unread: 4,
  },
  {
    id: 'koren',
    name: 'Fikarummets kör',
    mission: 'Vi sjunger med. Högt.',
    icon: 43,
    color: 5,
    open: false,
    members: ['vera', 'lo', 'signe', 'tuva'],
    unread: 2,
  },
  {
    id: 'gatan',
    name: 'Vi på Skatvägen',
    mission: 'Hela gatan på en skärm i garaget.',
    icon: 77,
    color: 1,
    members: ['signe', 'lo'],
    unread: 9,
    muted: ['lo'],
  },
  {
    id: 'finalen',
    name: 'Finalfesten',
    mission: 'Någon tar med chips, någon tar med åsikter.',
    icon: 121,
    color: 7,
    members: ['otto', 'vera'],
    invited: ['lo'],
    unread: 0,
  },
];

/**
 * The hearts that viewers gave in past competitions, by viewer and song, both rounds together. Only
 * the groups' statistics use them.
 */
export const earlierHearts: Partial<Record<string, Record<number, number>>> = {
  lo: { 103: 5, 101: 7, 105: 2, 206: 4, 204: 10, 202: 3 },
  vera: { 103: 4, 107: 5, 101: 3, 206: 5, 204: 7, 201: 2 },
  otto: { 103: 2, 102: 8, 104: 4, 206: 3, 204: 3, 202: 6 },
  signe: { 107: 5, 106: 6, 207: 9, 202: 4 },
  tuva: { 103: 3, 105: 6, 205: 5, 206: 2 },
};

export const limits = { maxMembers: 29, maxGroups: 10 };

/** What the app offers for a new group. Each value is sent as a JSON text. */
export const choices = {
  icons:
    '[2,4,14,23,27,30,40,43,77,79,93,95,98,102,121,138,160,164,165,173,177,183,185,188,191,204,205,212,213,258]',
  colors: '["#78b51d","#1cdab1","#238aec","#a240e1","#ea2ea3","#ec4625","#fd9724"]',
  templates: JSON.stringify([
    { n: 'Familjen', m: 'Vi som slåss om bästa platsen i soffan.', i: 14, c: 1 },
    { n: 'Jobbet', m: 'Måndagens fika handlar bara om det här.', i: 43, c: 3 },
    { n: 'Vännerna', m: 'Alla har fel utom jag.', i: 77, c: 5 },
  ]),
};
