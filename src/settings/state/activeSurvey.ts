import type { RootState } from '@/core/store/RootState';

/** The id of the active survey. null if there is none, or if the store has a number as its id. */
export const activeSurvey = ({ app: { activeSurvey: id } }: RootState): string | null =>
  typeof id === 'string' && id !== '' && id !== '0' ? id : null;

export const surveyPath = (id: string): string => `/survey/${encodeURIComponent(id)}`;
