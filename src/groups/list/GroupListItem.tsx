/*
 * Draws one row of the group list in one of two forms, which `isJoined` picks. A joined group is a
 * link to its page; an invitation has a button or a lock for accepting, and a button for
 * declining. Both answers dispatch `answerInvitation`, and the row learns from the store, through
 * `isBeingAnswered`, when to fade out.
 */
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, withTiming } from 'react-native-reanimated';

import { rel } from '@/core/deviceMetrics';
import { getHistory } from '@/core/navigation/globalHistory';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { RoundControl, RoundSign } from '@/friends/parts/RoundControl';
import type { ProfileColors } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { B } from '@/ui/text/textStyles';
import { GroupIcon } from '../parts/GroupIcon';
import { groupPath } from '../state/groupPath';
import { answerInvitation, isBeingAnswered } from '../state/invitations';
import { isJoined, type Membership } from '../state/membership';

interface Props {
  membership: Membership;
  colors: ProfileColors;
  /** Whether the viewer can't join more groups. */
  locked: boolean;
}

/** One of the viewer's groups, or an invitation to one. */
export function GroupListItem({ membership, colors, locked }: Props) {
  const t = useTexts('profile.groups');
  const dispatch = useDispatch();
  const name = membership.group?.name;
  // The second condition keeps a row visible once the viewer has joined, even if the answer still
  // counts as being handled. If the handling ends and the row is still an invitation, it fades in
  // again.
  const isAway =
    useAppSelector((state) => isBeingAnswered(state, membership)) && !isJoined(membership);
  const opacity = isAway ? 0 : 1;
  // Only the opacity changes, so a faded row keeps its height for as long as it is in the list.
  const fade = useAnimatedStyle(() => ({ opacity: withTiming(opacity) }));
  // Returns a press handler, so `answer(true)` in the markup dispatches nothing until the press.
  const answer = (accepts: boolean) => () => void dispatch(answerInvitation(membership, accepts));

  // Both forms begin with the same icon and name. The name takes the free width, which pushes the
  // controls to the right edge.
  const group = (
    <>
      <GroupIcon group={membership} size="medium" type="border" />
      <B numberOfLines={1} style={[styles.name, { color: colors.tx }]}>
        {name}
      </B>
    </>
  );
  // `locked` only swaps the accept button for a lock. Declining stays possible, and a joined group
  // looks the same either way.
  return (
    <Animated.View testID="group-row" style={fade}>
      {isJoined(membership) ? (
        <Pressable
          role="link"
          onPress={() => void getHistory().navigate?.(groupPath(membership.groupId))}
          style={styles.row}
        >
          {group}
          <View style={styles.sign}>
            <RoundSign icon="angle-right" colors={colors} />
          </View>
        </Pressable>
      ) : (
        <View style={styles.row}>
          {group}
          {locked ? (
            <View accessible role="img" aria-label={t('locked', 'Låst')} style={styles.sign}>
              <RoundSign icon="lock" look="add" colors={{ ...colors, tx: '#8C8C8C' }} />
            </View>
          ) : (
            <RoundControl
              icon="check-alt"
              look="accept"
              colors={colors}
              aria-label={t('accept', 'Gå med i {{name}}', { name })}
              onPress={answer(true)}
            />
          )}
          <RoundControl
            icon="cross"
            colors={colors}
            aria-label={t('deny', 'Tacka nej till {{name}}', { name })}
            onPress={answer(false)}
          />
        </View>
      )}
      <View style={[styles.divider, { backgroundColor: colors.tx }]} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingTop: 10,
    paddingBottom: 14,
    paddingLeft: rel(20),
    paddingRight: rel(13),
  },
  name: { flex: 1, marginLeft: rel(16), fontSize: rel(21) },
  sign: { padding: 7 },
  divider: { alignSelf: 'center', width: '92%', height: 1, opacity: 0.2 },
});
