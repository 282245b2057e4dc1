import { useTexts } from '@/core/texts/texts';
import { ErrorLine } from './ErrorLine';

interface Props {
  isUnanswered: boolean;
  /** For a dark background. */
  isWhite?: boolean;
}

/** Says beside a button that no answer has come, so the viewer should press again. */
export function NoAnswer({ isUnanswered, isWhite }: Props) {
  const t = useTexts('login.problems');
  const text = t('no_answer', 'Vi fick inget svar. Försök igen.');
  return <ErrorLine isWhite={isWhite}>{isUnanswered && text}</ErrorLine>;
}
