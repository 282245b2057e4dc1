/*
 * Shows several new cards as tiles on pages that scroll sideways, with a dot for each page if
 * there is more than one. The sizes come in two steps: the screen gives a common scale when the
 * module loads, and the number of tiles on the first page then gives the rows and the tile width.
 * `useSnapping` reports the current page, which only colours the dots. `DoublesStep` wraps the
 * grid with a heading and a button of its own.
 */
import { useState, type ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { height, insets, isPhone, rel, width } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { useSnapping } from '@/device/touch/useSnapping';
import { B } from '@/ui/text/textStyles';
import { useJuryColors } from '@/ui/theme/useJury';
import { Layout } from '../parts/Layout';
import { Heading, StepButton } from './stepParts';
import { pagesOf, type NewCard } from './whatToShow';

/**
 * Narrower than the screen, so the edges of the neighbouring pages show on both sides.
 */
const PAGE = width * 0.8;
const FULL_ROW = isPhone ? width * 0.32 + 12 : width * 0.33 + 22;
/**
 * The height of everything around the tiles: the heading, the friend who has sent the cards, the
 * buttons and the space between them.
 */
const AROUND = 206;
/**
 * Worked out once, so it doesn't follow later changes in the size of the screen. With a height of
 * 600 and insets of 24 and 0, 370 is left for the tiles.
 */
const room = height - insets.top - insets.bottom - AROUND;
/** Makes the tiles smaller on a small phone, where three full rows wouldn't fit on the screen. */
const SCALE = Math.min(1, room / (3 * FULL_ROW));
/**
 * On a phone 360 wide, a full row is 127.2. Three of them need 381.6, so with a room of 370 the
 * scale is about 0.97 and a row about 123.3. The tile width uses the same scale, so the cards
 * shrink with their rows.
 */
const ROW = SCALE * FULL_ROW;

/** The fewer tiles there are on the first page, the larger they are. */
function measuresOf(tiles: number): { rows: number; share: number } {
  // A single card on a phone gets the height of three rows. On a tablet it falls through to the
  // next case.
  if (tiles === 1 && isPhone) return { rows: 3, share: 0.75 };
  // Two tiles of this share fit side by side only because such a page is as wide as the screen.
  if (tiles <= 2) return { rows: 2, share: 0.45 };
  // Five tiles give 2 rows and nine give 3. On a screen 400 wide at full scale, a tile is 87.5
  // plus margins of 10, so three fit on a page of 320 and the fourth wraps.
  return { rows: Math.ceil(tiles / 3), share: 0.25 };
}

interface Props {
  /** Changes are ignored after the view has opened. */
  cards: NewCard[];
  /**
   * Drawn above the tiles. Its height isn't measured but is part of the fixed `AROUND`, so a
   * taller heading needs a larger value there.
   */
  heading: ReactNode;
  /** The buttons. */
  children: ReactNode;
}

/** Several cards at once, nine to a page. */
export function GetCardGridView({ cards, heading, children }: Props) {
  const { main } = useJuryColors();
  // Split only once, so that the rows, the tile sizes and the dots stay in step while the view is
  // open.
  const [pages] = useState(() => pagesOf(cards));
  const [current, setCurrent] = useState(0);
  const { list, item } = useSnapping(PAGE, setCurrent);
  // The first page sets the measures for all pages, so a last page with two tiles keeps the small
  // size. There must be a first page, or reading its length throws.
  const { rows, share } = measuresOf(pages[0].length);
  // From four tiles on, the page has the width that `useSnapping` was given. The side padding is
  // half of what remains, which centres the first and last pages too.
  const pageWidth = pages[0].length > 3 ? PAGE : width;

  return (
    <View style={styles.screen}>
      {heading}
      <View>
        <ScrollView
          {...list}
          horizontal
          focusable
          testID="tiles"
          showsHorizontalScrollIndicator={false}
          style={[list.style, styles.pages, { height: rows * ROW }]}
          contentContainerStyle={{ paddingHorizontal: (width - pageWidth) / 2 }}
        >
          {pages.map((tiles, page) => (
            <View
              key={page}
              style={[styles.page, item, { width: pageWidth }, pages.length > 1 && styles.fromTop]}
            >
              {tiles.map((card) => (
                <View key={card.cardId} accessible style={styles.tile}>
                  <Layout
                    card={card}
                    width={SCALE * width * share - 12.5}
                    sn={card.sn}
                    minimal
                    showSn
                  />
                  {card.totalNr > 0 && (
                    <View testID="amount" style={[styles.badge, { backgroundColor: main }]}>
                      <B white style={styles.amount}>
                        {card.totalNr}
                      </B>
                    </View>
                  )}
                </View>
              ))}
            </View>
          ))}
        </ScrollView>
        {pages.length > 1 && (
          <View style={styles.dots}>
            {pages.map((_, page) => (
              <View
                key={page}
                testID="dot"
                style={[styles.dot, page === current && { backgroundColor: main }]}
              />
            ))}
          </View>
        )}
      </View>
      {children}
    </View>
  );
}

/** The new copies of cards that the viewer already had. */
export function DoublesStep({ cards, onDone }: { cards: NewCard[]; onDone: () => void }) {
  // The texts belong to this step alone; the grid takes its heading and button ready-made.
  const t = useTexts('cards.new_card_modal');
  const heading = (
    <Heading
      text={t('header_doubles', 'Nya dubletter!')}
      detail={t(
        'doubles_desc',
        'De här korten hade du redan sen innan,\nmen nu har du några till!',
      )}
    />
  );
  return (
    <GetCardGridView cards={cards} heading={heading}>
      <StepButton
        texts={[
          t('btn_ok_2', 'Man kan aldrig få för många'),
          t('btn_ok_6', 'Bättre lycka nästa gång'),
          t('btn_ok_7', 'Men.. inte nu igen'),
        ]}
        onPress={onDone}
      />
    </GetCardGridView>
  );
}

/**
 * `fromTop` comes last in the page's styles, so with several pages a half-filled one starts at the
 * top instead of being centred.
 */
const styles = StyleSheet.create({
  screen: {
    flex: 1,
    justifyContent: 'center',
    gap: rel(22),
    paddingTop: insets.top,
  },
  pages: { flexGrow: 0 },
  page: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    alignContent: 'center',
  },
  fromTop: { alignContent: 'flex-start', paddingTop: 4 },
  tile: { margin: 5, borderRadius: 6 },
  badge: {
    position: 'absolute',
    top: -8,
    right: -5,
    paddingHorizontal: rel(7),
    paddingVertical: rel(3),
    borderRadius: rel(4),
  },
  amount: { fontSize: 10 },
  dots: { flexDirection: 'row', justifyContent: 'center' },
  dot: {
    width: rel(16),
    height: rel(16),
    marginHorizontal: rel(5),
    borderRadius: 99,
    backgroundColor: 'white',
  },
});
