import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import type { UserRecord } from '@/backend/user/userRecord';
import { rel } from '@/core/deviceMetrics';
import type { Texts } from '@/core/texts/texts';
import { baseColors, juryColors } from '@/ui/colorStyles';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { Text } from '@/ui/text/Text';
import type { RoundVotes } from '../state/selectors';
import { HeartRow } from './HeartRow';
import { useClosedRound } from './useClosedRound';
import { useProgramTexts } from './useProgramTexts';

export interface VotesLook {
  /** How many rounds to show. Without it, none. */
  rounds?: number;
  /** The current round. */
  round?: number;
  /** For the vote screen: white text, a lock at closed rounds, and an animation for new hearts. */
  votescreen?: boolean;
  voting?: boolean;
  /** The rounds below each other with long names, or side by side with short ones. */
  direction?: 'vertical' | 'horizontal';
  /** Empty hearts are grey, not white. */
  useGray?: boolean;
  /** For a song's page on a tablet: large hearts, with more space above. */
  voteTablet?: boolean;
  /** For the list of songs on a tablet: large hearts. */
  special?: boolean;
  isBig?: boolean;
  inverted?: boolean;
  style?: StyleProp<ViewStyle>;
  extraStyle?: StyleProp<ViewStyle>;
}

interface Props extends VotesLook {
  votes: RoundVotes;
  /** The viewer group whose colour the hearts have. Without it, that of `user`. */
  jury?: number;
  user?: Pick<UserRecord, 'jury'> | null;
  /** The hearts are somebody else's. */
  mode?: 'friend';
}

/** Without `jury`, and without a viewer group in `user`, the hearts are blue, as for group 3. */
const NO_GROUP = 3;

const nameOf = (t: Texts, round: 1 | 2, isLong: boolean) =>
  isLong ? t(`round_${round}`, `OMGÅNG ${round}`) : t(`round_${round}_short`, `OMG ${round}`);

function heartSize({ voteTablet, special, isBig }: VotesLook): number {
  if (voteTablet || special) return 24;
  return isBig ? rel(18) : 12;
}

/** The hearts that somebody has given an entry, by round. */
export function VotesView({ votes, jury, user, mode, ...look }: Props) {
  const { rounds = 0, round, votescreen = false, voting, direction = 'horizontal' } = look;
  const t = useProgramTexts();
  const closed = useClosedRound();
  const group = jury !== undefined && jury >= 0 ? jury : user?.jury || NO_GROUP;
  const isLong = direction === 'vertical';
  const nameSize = rel(look.isBig ? 14 : 11);
  const isLight = votescreen || look.inverted;
  const shown = ([1, 2] as const).filter((one) => one <= rounds && votes[one] !== undefined);
  const isClosed = (one: 1 | 2) => votescreen && (!voting || one !== round);
  return (
    <View
      style={[isLong ? styles.column : styles.row, look.voteTablet && styles.lower, look.style]}
    >
      {shown.map((one) => (
        <View key={one} style={[styles.round, look.extraStyle]}>
          {isClosed(one) && (
            <View style={styles.lock}>
              <RenderIcon name="lock" size={16} color="white" />
            </View>
          )}
          <Text
            // Android would keep the label when the round opens, so that needs a new text.
            key={isClosed(one) ? 'closed' : 'open'}
            {...(isClosed(one) && closed(nameOf(t, one, isLong)))}
            style={[
              styles.name,
              { fontSize: nameSize },
              // Keeps the hearts in columns, although the names of the rounds differ in width.
              isLong && { minWidth: 6 * nameSize },
              isLight && styles.light,
            ]}
          >
            {nameOf(t, one, isLong)}
          </Text>
          <HeartRow
            count={votes[one]}
            color={juryColors(group).main}
            emptyColor={look.useGray ? '#E6E7E9' : '#ffffff'}
            size={heartSize(look)}
            popsWith={votescreen && mode !== 'friend' && one === round ? votes : undefined}
            heartStyle={mode === 'friend' ? styles.friendsHeart : styles.ownHeart}
          />
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  column: { gap: 4 },
  row: { flexDirection: 'row', justifyContent: 'center', gap: rel(16) },
  lower: { marginTop: 20 },
  round: { flexDirection: 'row', alignItems: 'center' },
  lock: { marginRight: 5 },
  name: {
    marginRight: 6,
    color: baseColors.black,
    fontFamily: 'Kanto-Bold',
    textTransform: 'uppercase',
  },
  light: { color: 'white' },
  friendsHeart: { marginRight: 4 },
  ownHeart: { marginHorizontal: 2 },
});
