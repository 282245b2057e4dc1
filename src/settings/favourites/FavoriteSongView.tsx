/*
 * Lets the viewer type a text and pick one past song from the matches. The typed text goes through
 * useFound, which waits for a pause before it calls findSongs and returns null meanwhile, so that
 * a busy sign replaces the list. The rows mix year headings with songs, and the small helpers
 * above the components tell the two apart for the list. A press on a song's mark passes its value,
 * or NO_SONG, to the function from usePick, which also closes the overlay.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { useSay } from '@/device/screen/useSay';
import { baseColors, PAGE_COLOR } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { RenderInput } from '@/ui/fields/RenderInput';
import { List } from '@/ui/list/List';
import { Busy } from '@/ui/status/Busy';
import { SectionHeadline } from '@/ui/text/SectionHeadline';
import { B, P } from '@/ui/text/textStyles';
import { lettering } from '../kit/lettering';
import { Backdrop, SIDE } from '../kit/SettingsPage';
import { NO_SONG } from '../state/userData';
import { findSongs, SHORTEST_SEARCH, songValue, type PastSong, type SongRow } from './findSongs';
import { ChoiceMark, pickerStyles, usePick, type PickerProps } from './picking';

/**
 * In milliseconds. Each change of the text starts the wait again.
 */
const PAUSE = 1000;

const isYear = (row: SongRow) => typeof row === 'string';
/**
 * A year and a song never share a key, since songValue always contains " - ".
 */
const keyOf = (row: SongRow) => (isYear(row) ? row : songValue(row));
/**
 * Gives 'string' for a year and 'object' for a song, so the list can tell rows of different layout
 * apart.
 */
const kindOf = (row: SongRow) => typeof row;

interface ItemProps {
  item: PastSong;
  selected: unknown;
  onSelectSong: (value: string) => void;
}

/**
 * The song counts as chosen only if its whole value, title and artist, equals the stored text.
 * Pressing the chosen song again passes on NO_SONG and so removes it.
 */
function FavoriteSongItem({ item, selected, onSelectSong }: ItemProps) {
  const value = songValue(item);
  const isChosen = value === selected;
  return (
    <View testID="song-row" style={[pickerStyles.row, styles.song]}>
      <View style={pickerStyles.words}>
        <B style={lettering.heading}>{item.song}</B>
        <P style={lettering.body}>{item.artist}</P>
      </View>
      <Pressable
        role="checkbox"
        aria-checked={isChosen}
        aria-label={value}
        hitSlop={10}
        onPress={() => onSelectSong(isChosen ? NO_SONG : value)}
      >
        <ChoiceMark isChosen={isChosen} />
      </Pressable>
    </View>
  );
}

/**
 * The songs that the search for a text has found: none if the text is too short, and null until the
 * viewer pauses in typing.
 */
function useFound(text: string): SongRow[] | null {
  // The rows are kept with the text they belong to, which shows whether they are out of date.
  const [found, setFound] = useState<{ text: string; rows: SongRow[] | null }>({ text, rows: [] });
  // Setting the state while rendering makes React render again before it draws, so old rows never
  // appear under a new text. The condition ends the loop, because the texts are equal afterwards.
  if (found.text !== text) setFound({ text, rows: text.length < SHORTEST_SEARCH ? [] : null });
  useEffect(() => {
    if (text.length < SHORTEST_SEARCH) return;
    const timer = setTimeout(() => setFound({ text, rows: findSongs(text) }), PAUSE);
    // Stops the search for the previous text, so its late result can't replace the state of the
    // current one.
    return () => clearTimeout(timer);
  }, [text]);
  return found.rows;
}

/** Lets the viewer search the songs of all years for their favourite. */
export function FavoriteSongView({ selected, onChange }: PickerProps<string>) {
  const t = useTexts('settings.user_data');
  const [text, setText] = useState('');
  const rows = useFound(text);
  const pick = usePick(onChange);
  // Counts songs without their year headings: two songs of 1990 make three rows but two hits. It
  // is undefined while the search waits.
  const number = rows?.filter((row) => !isYear(row)).length;
  const hits =
    text.length < SHORTEST_SEARCH || number === undefined
      ? ''
      : t('hits', 'Träffar: {{number}}', { number });
  // The text is empty for a short search and during the wait, so a number is only given once the
  // rows are there.
  useSay(hits);
  const title = t('choose_favourite', 'Hitta din favorit\nKvinto-låt!');

  const draw = (row: SongRow) =>
    isYear(row) ? (
      <SectionHeadline backgroundStyle={styles.year} textStyle={styles.yearText}>
        {row}
      </SectionHeadline>
    ) : (
      <FavoriteSongItem item={row} selected={selected} onSelectSong={pick} />
    );
  // The list has it as footer until the text is longer than SHORTEST_SEARCH.
  const note = (
    <P style={[lettering.body, lettering.centred, styles.note]}>
      {t('favourite_shown', 'Låtens namn visas på din profilsida.')}
    </P>
  );

  return (
    <Backdrop title={title}>
      <RenderInput
        autoFocus
        aria-label={title}
        autoCorrect={false}
        returnKeyType="search"
        value={text}
        onChangeText={setText}
        style={styles.input}
      />
      <View style={styles.result}>
        {rows ? (
          <List
            name="songs"
            rows={rows}
            keyOf={keyOf}
            kindOf={kindOf}
            sticks={isYear}
            draw={draw}
            usualHeight={rel(70)}
            footer={text.length > SHORTEST_SEARCH ? null : note}
          />
        ) : (
          <Busy style={styles.busy} size={160} />
        )}
      </View>
    </Backdrop>
  );
}

const styles = StyleSheet.create({
  input: {
    marginHorizontal: SIDE,
    marginBottom: rel(18),
    paddingLeft: rel(18),
    minHeight: 46,
    borderRadius: 23,
    borderBottomWidth: 0,
    fontSize: 18,
    backgroundColor: 'white',
  },
  result: { flex: 1, backgroundColor: PAGE_COLOR },
  busy: { alignSelf: 'center', marginTop: 40 - rel(18) },
  year: { backgroundColor: baseColors.lightgray },
  yearText: { fontFamily: 'Kanto-Bold', fontSize: 16 },
  song: { paddingVertical: rel(12) },
  note: { padding: rel(24) },
});
