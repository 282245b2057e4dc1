/** Links name two screens by other paths than this app: the contest's other apps get them, too. */
const RENAMED: [from: string, to: string][] = [
  ['/tippa', '/prediction'],
  ['/start-field', '/gamestate'],
];

/** The path in a link to this app, such as "/vote" in "app://vote". Empty for any other link. */
export function pathOfAppLink(link: string | false): string {
  if (!link || !link.includes('app://')) return '';
  const path = link.replace('app:/', '').replace(/\/$/, '');
  const renamed = RENAMED.find(([from]) => path.startsWith(from));
  return renamed ? path.replace(...renamed) : path;
}
