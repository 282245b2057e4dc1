import type { RootState } from '@/core/store/RootState';

/** The id of the active survey, or null. Ids are texts. In the store, 0 means "no survey". */
export const activeSurvey = ({ app: { activeSurvey: id } }: RootState): string | null =>
  typeof id === 'string' && id !== '' && id !== '0' ? id : null;

export const surveyPath = (id: string): string => `/survey/${encodeURIComponent(id)}`;
