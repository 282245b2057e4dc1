import { useState } from 'react';

import { calculateTimeRemaining, timestamp } from '@/core/dates';
import { rel } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useTexts } from '@/core/texts/texts';
import { baseColors } from '@/ui/colorStyles';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { B } from '@/ui/text/textStyles';
import { useInterval } from '@/ui/useInterval';
import { StatusLine, statusText } from './StatusLine';

const REFRESH = 30_000;

/** Counts down to a competition's deadline by the device's clock; nothing without a readable one. */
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
  return Number.isFinite(seconds) && <Countdown key={seconds} deadline={seconds} />;
}

function Countdown({ deadline }: { deadline: number }) {
  const t = useTexts('prediction.start_competition');
  const [{ d, h, m }, setLeft] = useState(() => calculateTimeRemaining(deadline, true));
  useInterval(() => {
    const left = calculateTimeRemaining(deadline, true);
    // Minutes show on the last day only.
    if (left.d !== d || left.h !== h || (d === 0 && left.m !== m)) setLeft(left);
  }, REFRESH);

  const time = [
    d > 0 && `${d} ${t('days', 'dagar')}`,
    h > 0 && `${h}${t('hours', 'h')}`,
    d === 0 && m > 0 && `${m}${t('minutes', 'min')}`,
  ]
    .filter(Boolean)
    .join(' ');
  return (
    <StatusLine text={time ? t('closes', 'Stänger om') : t('closing_soon', 'Stänger snart')}>
      {(d >= 0 || h >= 0) && <RenderIcon name="clock" size={rel(18)} color={baseColors.pink} />}
      {!!time && <B style={statusText}>{time}</B>}
    </StatusLine>
  );
}
