/*
 * Draws the chat row for a prediction or a result that a member has shared. The message carries
 * its data as JSON text, which is checked against a shape before use. The `cid` in it then picks
 * the competition out of the loaded lineup, provided that the message was written in the season of
 * that lineup. The message type decides between the two headings and whether the score is drawn,
 * while the line of predicted squares comes in both cases.
 */
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';

import { rel, width } from '@/core/deviceMetrics';
import * as v from '@/core/shapes';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useTexts } from '@/core/texts/texts';
import { isFromSeason } from '@/lineup/state/isFromSeason';
import { Score } from '@/predictions/parts/Score';
import { baseColors } from '@/ui/colorStyles';
import { Text } from '@/ui/text/Text';
import { B } from '@/ui/text/textStyles';
import { SimplePredictionLine } from '../../parts/SimplePredictionLine';
import type { ChatMessage } from '../../state/chat/chatSlice';
import { BubbleFrame } from './BubbleFrame';
import { ProfilePic } from './ProfilePic';
import { SenderName } from './SenderName';
import { useSender } from './useSender';

/**
 * One shape serves both message types. A shared prediction has no need of `result` and `score`, so
 * the code below must cope without them.
 */
const shared = v.json(
  v.object({
    cid: v.numeric,
    prediction: v.maybe(v.tableOf(v.numeric)),
    result: v.maybe(v.listOf(v.tableOf(v.numeric))),
    score: v.maybe(v.numeric),
  }),
);

/** A member's prediction or its result. Draws nothing if it can't be shown. */
export function ShareMessage({ message }: { message: ChatMessage }) {
  const t = useTexts('chat.chat_feed');
  const sender = useSender(message.memberId);
  // Memoized by the text, so that a change in the store doesn't parse it again and `share` stays
  // the same object between renders.
  const share = useMemo(() => v.tryRead(shared, message.content), [message.content]);
  // The id alone doesn't tell the season: an old message with `cid` 1 would otherwise get the name
  // of this season's competition 1.
  const competition = useAppSelector((state) =>
    isFromSeason(state, message.createdAt)
      ? state.lineup.competitions.find(({ competition_id }) => competition_id === share?.cid)
      : undefined,
  );
  // This return has to stay below the hooks, which must run in the same order on every render.
  if (!share || !competition) return null;

  const isResult = message.messageType === 'SHARE_PREDICTION_RESULTS';
  // A place counts as correct if its table holds any number other than 0. `[{ 1: 0 }, { 2: 10 }, {
  // 3: 0, 4: 5 }]` gives 2. Without a `result` this is undefined, and the score below shows 0.
  const correct = share.result?.filter((place) => Object.values(place).some(Boolean)).length;
  return (
    <View style={[styles.card, sender.self && styles.own]} testID="share">
      <View style={styles.header}>
        <ProfilePic sender={sender} />
        <Text style={styles.told}>
          <B extra>
            <SenderName sender={sender} />
          </B>{' '}
          {isResult
            ? t('share_result', 'har delat sitt tippningsresultat')
            : t('share_prediction', 'har delat sin tippning!')}
        </Text>
      </View>
      <BubbleFrame message={message} sender={sender} style={styles.bubble}>
        {!!competition.name && (
          <B style={[styles.name, !isResult && styles.alone]}>{competition.name}</B>
        )}
        {isResult && (
          <View style={styles.result}>
            <B style={styles.resultWord}>{t('result', 'Resultat')}</B>
            <Score correct={correct ?? 0} points={share.score ?? 0} size={rel(21)} />
          </View>
        )}
        <SimplePredictionLine multiline cid={share.cid} prediction={share} />
      </BubbleFrame>
    </View>
  );
}

/**
 * `own` only replaces the `alignItems` of `card`, so it has to follow `card` in the style array.
 * The header centres itself and stays in the middle for either side.
 */
const styles = StyleSheet.create({
  card: {
    alignItems: 'flex-start',
    paddingHorizontal: rel(30),
    paddingTop: rel(20),
    paddingBottom: 30,
  },
  own: { alignItems: 'flex-end' },
  header: {
    maxWidth: '60%',
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'center',
    gap: 12,
    marginBottom: rel(20),
  },
  told: { flexShrink: 1, fontSize: rel(16), color: baseColors.black },
  // As wide as a full row of the squares that show the prediction, on a tablet too.
  bubble: { width: width - rel(62), paddingHorizontal: 0, paddingBottom: rel(30) },
  name: { fontSize: rel(16), textAlign: 'center', color: baseColors.black },
  alone: { marginBottom: rel(5) },
  result: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 20,
    marginVertical: rel(10),
  },
  resultWord: { fontSize: rel(21), color: baseColors.black },
});
