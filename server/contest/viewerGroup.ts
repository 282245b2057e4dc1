const YOUNGEST = [3, 10, 16, 30, 45, 60, 75];

/** The viewer group of a birth year, 1 to 7; 0 for the very youngest. */
export function viewerGroup(birthYear: number): number {
  const age = new Date().getFullYear() - birthYear;
  return YOUNGEST.filter((youngest) => age >= youngest).length;
}
