import type { UseDescription } from './useDescription.types';

/** Does nothing: phones know these props. */
export const useDescription: UseDescription = () => {};
