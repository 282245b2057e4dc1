const CONTENT_TYPES: Record<string, string[]> = {
  interaktivt: ['artist-info', 'friends-predictions', 'daveviru', 'vote', 'predict'],
  navigationssida: [
    'predictions',
    'start-field',
    'voteview',
    'feed',
    'groups',
    'rezeduzi',
    'start',
  ],
  artikel: ['friends-votes'],
  installningar: ['login', 'my-account', 'login-alt', 'login-phonenumber'],
};

/** The kind of a page, from the first part of its name. */
export function getContentType(page: string): string {
  const [segment] = page.split('/');
  const found = Object.entries(CONTENT_TYPES).find(([, segments]) => segments.includes(segment));
  return found?.[0] ?? 'ovrigt';
}

const FOLDED: [RegExp, string][] = [
  [/[àáâãäå]/g, 'a'],
  [/æ/g, 'ae'],
  [/ç/g, 'c'],
  [/[èéêë]/g, 'e'],
  [/[ìíîï]/g, 'i'],
  [/ñ/g, 'n'],
  [/[òóôõö]/g, 'o'],
  [/œ/g, 'oe'],
  [/[ùúûü]/g, 'u'],
  [/[ýÿ]/g, 'y'],
];

/** A text as a name for the tracking service: "Över Älven / Igen" becomes "over-alven--igen". */
export function fixValue(text?: string | null): string {
  if (!text) return 'nan';
  const name = text
    .replace(/\r\n|[ \u00a0\r\n]/g, '-')
    .replace(/\s+/g, '-')
    .replace(/[”♦.'",•®™]/g, '')
    .toLowerCase();
  return FOLDED.reduce((rest, [letters, plain]) => rest.replace(letters, plain), name).replaceAll(
    '/',
    '',
  );
}
