/*
 * Opens a dialog in which the viewer picks a song for one place of a prediction. `openChooser`
 * reads the store once and hands the dialog a snapshot of the competition and the picks. The list
 * looks up a code for each entry, sorts by it, and passes it to the rows, which use it to dim
 * placed songs and to show a digit, a label or a plus sign. A press dispatches the pick and closes
 * the dialog, so the snapshot needn't follow the change.
 */
import { ScrollView, StyleSheet, View } from 'react-native';

import { isPhone, rel } from '@/core/deviceMetrics';
import type { Thunk } from '@/core/store/actions';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { isSequential } from '@/core/values/collections';
import { useSeasonTexts } from '@/lineup/parts/useSeasonTexts';
import type { CompetitionDetails } from '@/lineup/state/getCompetition';
import type { Entry } from '@/lineup/state/seasonRecords';
import { baseColors } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { BoxDialog, openDialog, type InOverlay } from '@/ui/modal/BoxDialog';
import { ArtistImage } from '@/ui/pictures/ArtistImage';
import { Text } from '@/ui/text/Text';
import { B } from '@/ui/text/textStyles';
import { Theme } from '@/ui/theme/Theme';
import { pickSong } from '../state/saveLocalPrediction';
import { getPredictedCompetition, getUserPrediction } from '../state/selectors';
import { picksOf } from '../state/slots';

interface Props extends InOverlay {
  competition: CompetitionDetails;
  /** The place to choose a song for. */
  pos: number;
  /**
   * The viewer's prediction when the list opened: the entry id in each place, or false for an empty
   * place.
   */
  picks: (number | false)[];
  /**
   * Whether the rows show the country above the song title, taken from the season's settings at
   * opening.
   */
  includeCountry: boolean;
}

/** Does nothing if an overlay is open already, as after two quick presses. */
export const openChooser =
  (cid: number, pos: number): Thunk<void> =>
  (dispatch, getState) => {
    const state = getState();
    const competition = getPredictedCompetition(state, cid);
    // Without a competition there is nothing to choose from, so no dialog opens then either.
    if (!competition || state.life.overlay) return;
    const picks = picksOf(getUserPrediction(state, cid), competition);
    const includeCountry = !!state.lineup.seasonInfo.settings?.includeCountry;
    dispatch(openDialog(<PredictionArtistList {...{ competition, pos, picks, includeCountry }} />));
  };

/**
 * The list to choose a song for a place of the prediction. First come the songs that the viewer
 * hasn't placed yet. The placed ones follow, beginning with those in the best places.
 */
function PredictionArtistList({ competition, pos, picks, includeCountry, closeOverlay }: Props) {
  const dispatch = useDispatch();
  const t = useTexts('prediction.add');
  // `lastIndexOf` counts from 0, but `positions` is looked up by places from 1. An entry found at
  // index 2 gets the code of place 3; one that isn't in `picks` gives -1 and so looks up 0. A
  // missing code sorts as 0: codes 3, undefined and 1 come out as undefined, 1, 3. Entries with
  // the same code are ordered by `entry_id`, which keeps the order fixed. `map` makes a new array,
  // so `sort` doesn't reorder the entries of the competition itself.
  const rows = competition.entries
    .map((entry) => ({
      entry,
      code: competition.positions?.[picks.lastIndexOf(entry.entry_id) + 1],
    }))
    .sort((a, b) => (a.code ?? 0) - (b.code ?? 0) || a.entry.entry_id - b.entry.entry_id);

  // Placed songs can be pressed too; what becomes of their former place is up to `pickSong`. The
  // dialog closes at once, without waiting for the dispatched work.
  function choose({ entry_id }: Entry) {
    void dispatch(pickSong(competition.competitionId, pos, entry_id));
    closeOverlay?.();
  }

  return (
    <BoxDialog
      title={t('choose_artist', 'Välj artist')}
      onClose={closeOverlay}
      veil="rgba(0, 0, 0, 0.2)"
      style={styles.box}
    >
      <ScrollView showsVerticalScrollIndicator={false} style={styles.list}>
        {rows.map((row) => (
          <PredictionArtistListItem
            key={row.entry.entry_id}
            {...row}
            {...{ competition, includeCountry }}
            onPress={() => choose(row.entry)}
          />
        ))}
      </ScrollView>
    </BoxDialog>
  );
}

interface RowProps extends Pick<Props, 'competition' | 'includeCountry'> {
  entry: Entry;
  /**
   * What the song's place leads to, such as 1 for the final. In the final itself, it is the place.
   * Missing if the viewer hasn't placed the song.
   */
  code?: number;
  onPress: () => void;
}

function PredictionArtistListItem({ entry, code, competition, includeCountry, onPress }: RowProps) {
  const t = useTexts('countries.names');
  // An entry may lack its contestant. The empty object then leaves the texts blank, and the row
  // can still be pressed.
  const { country, song_title, artist_name } = entry.contestant ?? {};
  // Compares with undefined instead of testing for truth, because a code of 0 also counts as
  // placed. The veil over the picture and the choice of the icon follow the same test.
  const text = [styles.text, code !== undefined && styles.placed];
  return (
    <Pressable role="button" onPress={onPress} style={styles.row}>
      <View>
        <ArtistImage id={entry.contestant_id} type="rounded" style={styles.picture} />
        {code !== undefined && <Theme.View style={styles.veil} />}
      </View>
      <View style={styles.divider} />
      <View style={styles.names}>
        {includeCountry && !!country && (
          <Text numberOfLines={1} style={text}>
            {t(country, country.toUpperCase())}
          </Text>
        )}
        <B numberOfLines={1} style={text}>
          {song_title}
        </B>
        <Text numberOfLines={1} style={text}>
          {artist_name}
        </Text>
      </View>
      {code === undefined ? (
        <Theme.Icon name="plus" size={rel(18)} />
      ) : (
        <Placed code={code} competition={competition} />
      )}
    </Pressable>
  );
}

/**
 * The labels to fall back on, by outcome. An outcome that isn't listed here gets no label at all.
 */
const PLACED: Partial<Record<number, string>> = { 1: 'FINAL', 2: 'KVAR I TÄVLINGEN', 3: 'LÄMNAR' };

function Placed({ code, competition }: { code: number; competition: CompetitionDetails }) {
  const t = useSeasonTexts(competition.seasonId);
  // With sequential positions the code is itself the place, so it is shown as a digit. Otherwise
  // several places may share an outcome, and a label says what it is.
  if (isSequential(competition.positions)) {
    return (
      <Theme.View light={false} style={styles.digit}>
        <B white>{code}</B>
      </Theme.View>
    );
  }
  // Code 0 is treated like 1. A code of 2 gives the text key `pred_result_2_short` with 'KVAR I
  // TÄVLINGEN' as its fallback, while 4 has no entry in `PLACED` and shows nothing.
  const outcome = Math.max(code, 1);
  const label = PLACED[outcome];
  if (!label) return null;
  return (
    <View style={styles.pill}>
      <B style={styles.outcome}>{t(`pred_result_${outcome}_short`, label).toUpperCase()}</B>
    </View>
  );
}

/**
 * `text` doesn't shrink below a size of 13, however small `rel` makes it. `veil` repeats a corner
 * radius because it lies over the rounded picture.
 */
const styles = StyleSheet.create({
  box: { maxHeight: '90%', paddingBottom: 10 },
  list: { width: isPhone ? '100%' : '95%', alignSelf: 'center' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: rel(12),
    paddingHorizontal: rel(16),
    paddingVertical: rel(10),
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: baseColors.lightgray,
  },
  picture: { width: rel(60), height: rel(60) },
  veil: { ...StyleSheet.absoluteFill, borderRadius: rel(10), opacity: 0.6 },
  divider: { width: 1, height: rel(44), backgroundColor: baseColors.lightgray },
  names: { flex: 1 },
  text: { fontSize: Math.max(13, rel(15)), color: baseColors.black },
  placed: { color: '#858C9C' },
  digit: {
    width: 30,
    height: 30,
    borderRadius: 15,
    alignItems: 'center',
    justifyContent: 'center',
  },
  pill: {
    maxWidth: 72,
    paddingHorizontal: 8,
    paddingVertical: 4,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: '#D5D8DF',
  },
  outcome: { fontSize: 9, textAlign: 'center', color: baseColors.black },
});
