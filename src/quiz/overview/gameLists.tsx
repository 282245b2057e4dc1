/*
 * Draws the unfinished games of the overview: ongoing ones as a wrapping row of pictures, and
 * challenges as rows with buttons to accept or decline. Both lists use the same frame and the same
 * picture, which adds the hours left and, on the viewer's turn, perhaps a balloon. An empty list
 * draws nothing, not even its heading. Opening or accepting a game only navigates to its result
 * path, while declining is left to the parent.
 */
import { useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useNavigate } from 'react-router';

import { rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { rnd } from '@/core/values/numbers';
import { baseColors, quizColors } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { namedDrawing } from '@/ui/pictures/namedDrawing';
import { B } from '@/ui/text/textStyles';
import { ProfileImage } from '../kit/ProfileImage';
import { QuizButton } from '../kit/QuizButton';
import { Balloon, Hours } from '../kit/signs';
import { Words } from '../kit/Words';
import { resultPath } from '../state/paths';
import { hoursLeft } from '../state/rules';
import type { ShownGame } from '../state/selectors';
import { Shine } from './Shine';

/** If it is the viewer's turn, a balloon says that the game is new, or that time is running out. */
function GamePicture({ game, isMyTurn }: { game: ShownGame; isMyTurn: boolean }) {
  const t = useTexts('quiz');
  const comments = [t('modal.hey', 'Hallå!'), t('modal.hurry', 'Skynda!'), t('modal.umm', 'Umm!')];
  // Picked once per mount, so the words in the balloon don't change when the list renders again.
  const [comment] = useState(() => rnd(0, comments.length - 1));
  const hours = hoursLeft(game);
  // Without a known time left there is neither a clock nor a balloon. With 0.1 hours left the red
  // one urges the viewer on. With 22 hours left the green one appears, but only in round 1; in
  // round 4 there is none.
  const hasBalloon = isMyTurn && hours !== undefined;
  return (
    <View style={styles.picture}>
      <ProfileImage player={game.opponent} size={60} />
      {hours !== undefined && <Hours size={14} hours={hours} />}
      {hasBalloon && (
        <View style={styles.air}>
          {hours < 1 && (
            <Balloon
              size={14}
              colour={baseColors.red}
              text={comments[comment]}
              style={styles.balloon}
            />
          )}
          {hours > 1 && game.round === 1 && (
            <Balloon
              size={14}
              colour={quizColors.green}
              text={t('startpage.new_game', 'Ny!')}
              style={styles.balloon}
            />
          )}
        </View>
      )}
    </View>
  );
}

/**
 * The label joins both parts of the heading, so the group is announced as one phrase although the
 * text is drawn in two weights.
 */
function Block({ bold, rest, children }: { bold: string; rest: string; children: ReactNode }) {
  return (
    <View role="group" aria-label={`${bold} ${rest}`} style={styles.block}>
      <Words role="heading" size={18} style={styles.heading}>
        <B>{bold}</B> {rest}
      </Words>
      {children}
    </View>
  );
}

/** Games that are being played, as a row of opponents. */
export function Pending({ games, isOpponent }: { games: ShownGame[]; isOpponent?: boolean }) {
  const t = useTexts('quiz');
  const navigate = useNavigate();
  // Has to come after the hooks above, which must run at every render, also when the list is
  // empty.
  if (!games.length) return null;
  const turn = isOpponent
    ? t('startpage.opponents_turn', 'Motståndarens tur')
    : t('startpage.your_turn', 'Din tur');
  // The empty view that fills each button carries the name of the opponent, or a general word if
  // there is none, since the picture itself shows no text with the name.
  return (
    <Block bold={t('startpage.ongoing', 'Pågående')} rest={`- ${turn}`}>
      <View style={styles.pictures}>
        {games.map((game) => (
          <Pressable key={game.id} role="button" onPress={() => navigate(resultPath(game.id))}>
            <View
              {...namedDrawing(game.opponent?.username ?? t('spoken.opponent', 'Motståndare'))}
              style={StyleSheet.absoluteFill}
            />
            <GamePicture game={game} isMyTurn={!isOpponent} />
          </Pressable>
        ))}
      </View>
    </Block>
  );
}

/** The challenges that the viewer can accept or decline. */
export function Idle({
  games,
  onDenyGame,
}: {
  games: ShownGame[];
  /**
   * Called with the id of one game. The row stays until the parent passes a list without it.
   */
  onDenyGame: (id: string) => void;
}) {
  const t = useTexts('quiz.startpage');
  const navigate = useNavigate();
  if (!games.length) return null;
  // The index of the row goes to `Shine`, so the light runs down the accept buttons one after the
  // other. A challenge always waits for the viewer, so its picture is drawn as on the viewer's
  // turn.
  return (
    <Block
      bold={t('challenges', 'Utmaningar')}
      rest={t('waiting_for_answer', '- väntar på ditt svar')}
    >
      {games.map((game, row) => (
        <View key={game.id} style={styles.challenge}>
          <GamePicture game={game} isMyTurn />
          <View style={styles.wide}>
            <Words size={20} face="Black" numberOfLines={1} style={styles.name}>
              {game.opponent?.username}
            </Words>
            <View style={styles.buttons}>
              <QuizButton
                icon="checkmark"
                size={17}
                label={t('lets_go', 'Ja, nu kör vi!')}
                onPress={() => navigate(resultPath(game.id))}
                style={styles.wide}
              >
                <Shine row={row} />
              </QuizButton>
              <QuizButton
                icon="cross"
                size={17}
                label={t('nope', 'Nepp')}
                onPress={() => onDenyGame(game.id)}
                style={styles.nope}
              />
            </View>
          </View>
        </View>
      ))}
    </Block>
  );
}

/**
 * `picture` keeps 26 free above it, into which `air` reaches by 18, so a balloon doesn't cover the
 * heading. `air` lets touches through to the button below. `wide` serves both the column beside
 * the picture and the accept button, which thus takes the width that the decline button leaves.
 */
const styles = StyleSheet.create({
  block: {
    marginHorizontal: rel(16),
    marginBottom: rel(16),
    paddingBottom: rel(20),
    borderRadius: rel(20),
    backgroundColor: quizColors.blue,
  },
  heading: { paddingHorizontal: rel(14), paddingTop: rel(12), textAlign: 'left' },
  pictures: { flexDirection: 'row', flexWrap: 'wrap', gap: rel(10), paddingHorizontal: rel(14) },
  picture: { marginTop: rel(26) },
  // On phones, a balloon gets no wider than the view around it, and the picture is too narrow.
  // VoiceOver passes over what is in a view without a height.
  air: {
    position: 'absolute',
    zIndex: 1,
    top: -rel(18),
    left: rel(4),
    width: rel(90),
    height: 1,
    pointerEvents: 'none',
  },
  balloon: { minWidth: rel(36) },
  challenge: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: rel(12),
    paddingHorizontal: rel(14),
  },
  name: { marginTop: rel(14), marginBottom: rel(6), textAlign: 'left' },
  buttons: { flexDirection: 'row', gap: rel(8) },
  wide: { flex: 1 },
  nope: { borderWidth: 2, borderColor: quizColors.green, backgroundColor: 'transparent' },
});
