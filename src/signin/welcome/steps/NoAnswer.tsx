import { useTexts } from '@/core/texts/texts';
import { ErrorLine } from '../../parts/sheet/ErrorLine';
import type { StepProps } from './StepProps';

interface Props extends Pick<StepProps, 'isUnanswered'> {
  isWhite?: boolean;
}

/** Says beside a step's button that it must be pressed again. */
export function NoAnswer({ isUnanswered, isWhite }: Props) {
  const t = useTexts('login.problems');
  const text = t('no_answer', 'Vi fick inget svar. Försök igen.');
  return <ErrorLine isWhite={isWhite}>{isUnanswered && text}</ErrorLine>;
}
