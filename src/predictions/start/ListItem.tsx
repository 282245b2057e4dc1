/*
 * Draws one highscore list from the store and keeps it fresh. An effect dispatches the fetch for
 * the list's type, `boardOf` picks that type's board from the store, and `contentOf` brings it
 * into one shape. Only the list in focus fetches. The number of visible rows lives in local state,
 * with a copy in `useKept` from which a later mount starts.
 */
import { memo, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { currentUser } from '@/backend/user/currentUser';
import { askOutsideRush } from '@/core/contest/askOutsideRush';
import { rel } from '@/core/deviceMetrics';
import { useReconnections } from '@/core/life/reconnections';
import { useKept } from '@/core/navigation/useKept';
import { globalStore } from '@/core/store/globalStore';
import type { RootState } from '@/core/store/RootState';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { baseColors, centred } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { Text } from '@/ui/text/Text';
import { B } from '@/ui/text/textStyles';
import { Theme } from '@/ui/theme/Theme';
import { statusText } from '../parts/StatusLine';
import { scoredUpTo } from '../state/cardCompetitions';
import {
  getFriendsPredictions,
  getLocationScoreboard,
  getPredictionScoreboard,
} from '../state/fetchPredictions';
import type { LocationType } from '../state/records';
import { acceptedFriendIds, getUserScore } from '../state/selectors';
import { getFriendsPredictionsTable } from '../state/tables';
import { ScoreLine, type Standing } from './ScoreLine';

export type ListType = 'sweden' | 'friends' | LocationType;

const FIRST_ROWS = 10;
/**
 * The Swedish text of the button names this limit, so the two must change together.
 */
const MOST_ROWS = 100;

type Board = Standing[] | { location?: string; data: Standing[] };

/**
 * A location type is both a key of `locationScoreboard` and a field of the user. For 'city', the
 * viewer's own city thus selects the board. The result is `undefined` as long as the store has no
 * board for it.
 */
function boardOf(state: RootState, type: ListType): Board | undefined {
  if (type === 'sweden') return state.predictions.scoreboard;
  if (type === 'friends') return getFriendsPredictionsTable(state);
  return state.predictions.locationScoreboard[type]?.[currentUser(state)?.[type] ?? ''];
}

/**
 * The default stands in for a board that the store lacks, so `data` is an array even then. An
 * empty `location` makes the heading fall back to `name`.
 */
const contentOf = (board: Board = []) =>
  Array.isArray(board) ? { location: '', data: board } : board;

function fetchBoard(type: ListType) {
  if (type === 'sweden') return getPredictionScoreboard();
  return type === 'friends' ? getFriendsPredictions() : getLocationScoreboard(type);
}

/**
 * One highscore list. It fetches its rows when it becomes the current one, and again after new
 * results or a lost connection.
 */
export const ListItem = memo(function ListItem({
  type,
  name,
  gotFocus,
}: {
  type: ListType;
  name: string;
  gotFocus: boolean;
}) {
  const dispatch = useDispatch();
  const t = useTexts('prediction.start_highscore');
  const board = useAppSelector((state) => boardOf(state, type));
  const user = useAppSelector(currentUser);
  const score = useAppSelector(getUserScore);
  const scored = useAppSelector(scoredUpTo);
  const isFriends = type === 'friends';
  const reconnections = useReconnections(isFriends ? 'friends' : 'static');
  // On a new device, the friends may be loaded only after their list has opened. Then the list must
  // ask again.
  const friendCount = useAppSelector((state) => (isFriends ? acceptedFriendIds(state).length : 0));
  const [first, keepCount] = useKept(`rows of ${type}`, FIRST_ROWS);
  const [count, setCount] = useState(first);

  const { location, data: rows } = contentOf(board);
  // The effect doesn't read `scored`, `friendCount` or `reconnections`. They are dependencies only
  // so that a change in one of them makes the list in focus ask again. What `askOutsideRush`
  // returns serves as the cleanup, which React runs before the next ask and on unmount.
  useEffect(() => {
    if (!gotFocus) return;
    // Ask the store, because new rows mustn't start this effect. Inside `memo`, `useEffectEvent`
    // would keep the first ones.
    const { data } = contentOf(boardOf(globalStore.getState(), type));
    // The second argument is true for an empty list. A list that already has rows passes false,
    // and may have to wait for its turn.
    return askOutsideRush(() => dispatch(fetchBoard(type)), !data.length);
  }, [dispatch, type, gotFocus, scored, friendCount, reconnections]);

  // With 60 rows, the count becomes 60 and the button disappears, since 60 > 60 is false. The
  // state redraws the list now; `keepCount` is for the next mount.
  function showMore() {
    const most = Math.min(rows.length, MOST_ROWS);
    setCount(most);
    keepCount(most);
  }

  // This return must stay below the hooks, because React needs the same ones in each render.
  if (!rows.length) return <BlankList />;

  const ownIndex = rows.findIndex(({ userId }) => userId === user?.userId);
  // Whether the viewer needs an extra row under the visible ones. In the list 'sweden' with 10
  // rows shown, position 57 gets one, and it goes once 100 are shown. Among friends, the viewer
  // must also be further down in `rows`: index 12 gives place 13 there. The location lists have no
  // such row, and neither does a viewer without a position, who counts as 0.
  const isBelow =
    (score?.position ?? 0) > count && (isFriends ? ownIndex >= count : type === 'sweden');

  return (
    <View style={styles.card}>
      <B role="heading" style={styles.label}>
        {location || name}
      </B>
      {rows.slice(0, count).map((row, index) => (
        <ScoreLine
          key={index}
          row={row}
          place={isFriends ? index + 1 : row.position}
          isFriend={isFriends}
          isOwn={index === ownIndex}
          isInView={gotFocus}
        />
      ))}
      {isBelow && (
        <View style={!isFriends && styles.own}>
          <ScoreLine
            row={{ ...user, ...score }}
            place={isFriends ? ownIndex + 1 : score?.position}
            isFriend={isFriends}
            isOwn
          />
        </View>
      )}
      {rows.length > count && (
        <Pressable role="button" disabled={!gotFocus} onPress={showMore} style={styles.more}>
          <Theme.WidgetBackground paint="border" style={styles.ring}>
            <RenderIcon name="list" size={14} />
          </Theme.WidgetBackground>
          <B style={statusText}>
            {isFriends ? t('see_more', 'Se fler') : t('top100', 'Se topp 100')}
          </B>
        </Pressable>
      )}
    </View>
  );
});

export function BlankList() {
  const t = useTexts('prediction.start_highscore');
  return (
    <View style={[styles.card, styles.blank]}>
      <RenderIcon name="list" size={rel(80)} color={baseColors.lightgray} />
      <Text style={statusText}>
        {t(
          'info',
          'Här kommer du kunna se vem som fått flest rätt och mest poäng för sin tippning.',
        )}
      </Text>
    </View>
  );
}

/**
 * `blank` follows `card` in the style array of `BlankList`, so its larger padding wins.
 */
const styles = StyleSheet.create({
  card: {
    marginHorizontal: rel(16),
    padding: rel(10),
    borderRadius: rel(16),
    backgroundColor: 'white',
  },
  blank: { ...centred, gap: 12, padding: rel(30) },
  label: { paddingVertical: 8, fontSize: rel(20), textAlign: 'center', color: baseColors.black },
  own: { marginTop: 6, paddingTop: 6, borderTopWidth: 1, borderTopColor: baseColors.lightgray },
  more: { ...centred, flexDirection: 'row', gap: 10, minHeight: 52, marginTop: 4 },
  ring: { ...centred, width: 32, height: 32, borderRadius: 16, borderWidth: 2 },
});
