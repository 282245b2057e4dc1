/** The first member owns the group. `unread` are the messages that Lo hasn't read. */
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
    members: ['vera', 'lo', 'signe'],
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

/** Each value travels as JSON text of its own. */
export const groupSettings = {
  maxMembers: '29',
  maxGroups: '10',
  icons:
    '[2,4,14,23,27,30,40,43,77,79,93,95,98,102,121,138,160,164,165,173,177,183,185,188,191,204,205,212,213,258]',
  colors: '["#78b51d","#1cdab1","#238aec","#a240e1","#ea2ea3","#ec4625","#fd9724"]',
  templates: JSON.stringify([
    { n: 'Familjen', m: 'Vi som slåss om bästa platsen i soffan.', i: 14, c: 1 },
    { n: 'Jobbet', m: 'Måndagens fika handlar bara om det här.', i: 43, c: 3 },
    { n: 'Vännerna', m: 'Alla har fel utom jag.', i: 77, c: 5 },
  ]),
};
