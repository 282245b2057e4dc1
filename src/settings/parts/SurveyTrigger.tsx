import { View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { lateView } from '@/ui/lateView';
import { activeSurvey } from '../state/activeSurvey';

const TriggerCard = lateView(() => import('../survey/views'), 'TriggerCard', {
  meanwhile: null,
  prefetch: false,
});

/**
 * The card that invites the viewer to the active survey. Until the card's code is loaded, its space
 * stays empty.
 */
export function SurveyTrigger() {
  const surveyId = useAppSelector(activeSurvey);
  if (!surveyId) return null;
  return (
    <View style={{ height: 100, marginBottom: rel(16) }}>
      <TriggerCard surveyId={surveyId} />
    </View>
  );
}
