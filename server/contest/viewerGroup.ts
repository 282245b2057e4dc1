const YOUNGEST = [3, 10, 16, 30, 45, 60, 75];

/** The group, 1 to 7, that a birth year belongs to this year; 0 for the very youngest. */
export function viewerGroup(birthYear: number): number {
  const age = new Date().getFullYear() - birthYear;
  return YOUNGEST.filter((youngest) => age >= youngest).length;
}
