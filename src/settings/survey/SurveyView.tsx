/*
 * Opens the survey named in the route for the signed-in viewer, with a close button on top.
 * `SurveyView` finds out who is asking for which survey, and `Content` loads it, showing a busy
 * sign until there is something to hand to `Questionnaire`.
 */
import { StyleSheet, View } from 'react-native';
import { useParams } from 'react-router';

import { leadUp } from '@/core/navigation/leadUp';
import { useAppSelector } from '@/core/store/useAppSelector';
import { baseColors } from '@/ui/colorStyles';
import { Busy } from '@/ui/status/Busy';
import { toTheEdge } from '@/ui/pages/toTheEdge';
import { Theme } from '@/ui/theme/Theme';
import { PINK } from './pink';
import { Questionnaire } from './Questionnaire';
import { useLoadedSurvey } from './useLoadedSurvey';

/**
 * Separate from `SurveyView` so that the `key` given there covers the loading as well as the
 * answers. When the key goes from `7/12` to `8/12`, React mounts a new `Content`, and no state of
 * the former viewer is left.
 */
function Content({ surveyId }: { surveyId: string }) {
  const survey = useLoadedSurvey(surveyId);
  if (survey) return <Questionnaire survey={survey} />;
  return <Busy testID="survey-loader" style={styles.middle} />;
}

/**
 * A survey. It begins anew if another survey is opened, or if another viewer signs in. Children see
 * it only with a guardian's approval (`pathRules.ts`).
 */
export function SurveyView() {
  const { surveyId } = useParams();
  const userId = useAppSelector(({ user }) => user.currentUserId);
  if (!surveyId || !userId) return null;
  return (
    <View style={styles.screen}>
      <Content key={`${userId}/${surveyId}`} surveyId={surveyId} />
      <Theme.CloseButton ringJury={PINK} onClickClose={() => leadUp('/')} />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, ...toTheEdge, backgroundColor: baseColors.black },
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
