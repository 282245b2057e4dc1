/**
 * Kinds of a competition: heat, final-qualification round, final, and two of other contests.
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
