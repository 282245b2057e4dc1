/** Other apps of the contest have other names for two screens. */
const RENAMED: [from: string, to: string][] = [
  ['/tippa', '/prediction'],
  ['/start-field', '/gamestate'],
];

/** The path of a link to this app. Empty if it leads nowhere. */
export function pathOfAppLink(link: string | false): string {
  if (!link || !link.includes('app://')) return '';
  const path = link.replace('app:/', '').replace(/\/$/, '');
  const renamed = RENAMED.find(([from]) => path.startsWith(from));
  return renamed ? path.replace(...renamed) : path;
}
