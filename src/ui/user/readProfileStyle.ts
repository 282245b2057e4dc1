/** A profile style: theme numbers of the frame, the colours and the background. */
export function readProfileStyle(style: unknown): number[] | null {
  if (Array.isArray(style)) return style;
  if (typeof style !== 'string' || !style.includes('[')) return null;
  try {
    const numbers: unknown = JSON.parse(style);
    return Array.isArray(numbers) ? numbers : null;
  } catch {
    return null;
  }
}
