/** Other apps of the contest name two of our screens differently. */
const RENAMED: [from: string, to: string][] = [
  ['/tippa', '/prediction'],
  ['/start-field', '/gamestate'],
];

/** The path that a link of ours leads to; empty for one that leads nowhere. */
export function pathOfAppLink(link: string | false): string {
  if (!link || !link.includes('app://')) return '';
  const path = link.replace('app:/', '').replace(/\/$/, '');
  const renamed = RENAMED.find(([from]) => path.startsWith(from));
  return renamed ? path.replace(...renamed) : path;
}
