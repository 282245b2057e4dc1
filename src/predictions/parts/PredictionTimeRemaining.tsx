import { calculateTimeRemaining, timestamp } from '@/core/dates';
import { rel } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useTexts, type Texts } from '@/core/texts/texts';
import { baseColors } from '@/ui/colorStyles';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { B } from '@/ui/text/textStyles';
import { useClockReading } from '@/ui/useClockReading';
import { StatusLine, statusText } from './StatusLine';

const REFRESH = 30_000;

/**
 * Counts down to a competition's deadline by the device's clock. Without a valid deadline it shows
 * nothing.
 */
export function PredictionTimeRemaining({
  competition,
}: {
  competition: { competitionId: number };
}) {
  const deadline = useAppSelector(
    ({ lineup }) =>
      lineup.competitions.find((one) => one.competition_id === competition.competitionId)
        ?.tippaDeadline,
  );
  const seconds = deadline ? timestamp(deadline) / 1000 : NaN;
  return Number.isFinite(seconds) && <Countdown deadline={seconds} />;
}

/**
 * The time that is left, such as "2 dagar 5h" or "3h 25min". From the last minute until an hour
 * after the deadline, the text is empty, and the page shows "Stänger snart" beside a clock. Later
 * this returns null, which removes the clock.
 */
function timeLeft(deadline: number, t: Texts): string | null {
  const { d, h, m } = calculateTimeRemaining(deadline, true);
  if (d < 0 && h < 0) return null;
  return [
    d > 0 && `${d} ${t('days', 'dagar')}`,
    h > 0 && `${h}${t('hours', 'h')}`,
    d === 0 && m > 0 && `${m}${t('minutes', 'min')}`,
  ]
    .filter(Boolean)
    .join(' ');
}

function Countdown({ deadline }: { deadline: number }) {
  const t = useTexts('prediction.start_competition');
  const time = useClockReading(() => timeLeft(deadline, t), REFRESH);
  return (
    <StatusLine text={time ? t('closes', 'Stänger om') : t('closing_soon', 'Stänger snart')}>
      {time !== null && <RenderIcon name="clock" size={rel(18)} color={baseColors.pink} />}
      {!!time && <B style={statusText}>{time}</B>}
    </StatusLine>
  );
}
