import { putUserInNether } from '@/backend/user/userEvents';
import { hidePrompt, type PromptButton } from '@/core/life/lifeActions';
import { useLinkFollowed } from '@/core/navigation/followLink';
import { getHistory } from '@/core/navigation/globalHistory';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { fingers } from '@/device/touch/fingers';
import { lateView } from '@/ui/lateView';
import { useBetweenTouches } from '@/ui/useBetweenTouches';
import { ErrorCard } from './ErrorCard';
import { NormalCard } from './NormalCard';
import { OfflineCard } from './OfflineCard';
import { SlimCard } from './SlimCard';
import { useMood } from './useMood';
import { usePromptTimer } from './usePromptTimer';

// The code for the terms is loaded later. The code for the other prompts is there from the start,
// because one of them may have to say that the terms couldn't be loaded.
const TermsSheet = lateView(() => import('./TermsSheet'), 'TermsSheet', { meanwhile: null });

const isGivingHeart = () =>
  fingers.areDown() && !!getHistory().location?.pathname.startsWith('/vote');

/**
 * A prompt that opens would end the touch of a finger that is giving a heart. So the prompt waits
 * until that finger is lifted.
 */
const useOpening = <Shown,>(asked: Shown): Shown => {
  const opened = useBetweenTouches(asked, isGivingHeart);
  return opened && asked;
};

/** The app's prompt, above everything else. */
export function Prompt() {
  const dispatch = useDispatch();
  const prompt = useOpening(useAppSelector(({ life }) => life.prompt));
  // The offline card mustn't cover the questions of the quiz, which have a time limit.
  const isOffline = useOpening(
    useAppSelector(({ life }) => !life.isConnected && !life.inGameRound),
  );
  const mood = useMood(prompt);

  usePromptTimer(prompt, !isOffline, ({ type, logout }) => {
    if (type === 'error' && logout) dispatch(putUserInNether());
    dispatch(hidePrompt());
  });

  const close = () => dispatch(hidePrompt());
  // When a link leads to another page, close a question (`normal`), because it was about the page
  // before. Also close terms that the viewer has only opened to read (`terms_special`). Failures
  // stay, and so do new terms, which need an answer.
  useLinkFollowed(() => {
    if (prompt?.type === 'normal' || prompt?.type === 'terms_special') close();
  });

  if (isOffline) return <OfflineCard mood={mood} />;
  if (!prompt) return null;

  const press = ({ call }: PromptButton) => {
    call?.();
    close();
  };
  const face = { prompt, close, press };
  if (prompt.layout === 2) return <SlimCard {...face} />;
  if (prompt.type === 'terms' || prompt.type === 'terms_special') return <TermsSheet {...face} />;
  if (prompt.type === 'error') return <ErrorCard {...face} mood={mood} />;
  return <NormalCard {...face} />;
}
