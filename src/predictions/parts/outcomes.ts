import { baseColors } from '@/ui/colorStyles';

/** The outcomes of a heat by their code: the final, the qualification, out. */
export const outcomes: Partial<Record<number, { label: string; color: string }>> = {
  1: { label: 'Till Final', color: baseColors.pink },
  2: { label: 'Till Finalkval', color: baseColors.lightpink },
  3: { label: 'Lämnar', color: baseColors.gray },
};
