/**
 * Heat, qualification for the final, final, and two kinds of other contests.
 * @public No screen needs it today.
 */
export const CompetitionType = {
  DT: 'DT',
  SK: 'SK',
  FINAL: 'FINAL',
  SGP: 'SGP',
  NAN: 'NAN',
} as const;
export type CompetitionType = keyof typeof CompetitionType;
