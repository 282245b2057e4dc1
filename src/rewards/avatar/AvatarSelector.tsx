/*
 * Shows either a grid of avatar categories or the page of one of them, and the single state `open`
 * decides which. The categories come from the avatar parts in the store, with their names looked
 * up in the texts. A tap on a tile puts its category into `open`. The arrow in the bar and the way
 * back both clear it through `close`. The tiles read the local avatar from the store themselves,
 * so they follow the items chosen on the pages.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useTexts } from '@/core/texts/texts';
import { useWayBack } from '@/device/screen/wayBack';
import type { ProfileColors } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { FirstHeading } from '@/ui/text/FirstHeading';
import { B, H2 } from '@/ui/text/textStyles';
import { AvatarDrawing } from '../parts/AvatarDrawing';
import { Sheet, TILE, TILE_NAME, TileGrid } from '../parts/tiles';
import { avatarParts, BODY, getLocalAvatar } from '../state/avatar/avatarSelectors';
import { AvatarSectionView } from './AvatarSectionView';
import { TileFace } from './Tile';

interface CategoryProps {
  category: string;
  name: string;
  colors: ProfileColors;
  open: () => void;
}

/**
 * Each tile previews what the viewer wears in its category. Except for BODY, the items lie on the
 * grey body, so a category where nothing is worn isn't just an empty square if a body is chosen.
 */
function CategoryTile({ category, name, colors, open }: CategoryProps) {
  // The filter stays outside the selector, because inside it would return a new array on each
  // call, which never equals the previous one.
  const worn = useAppSelector(getLocalAvatar).filter(({ item }) => item.category === category);
  return (
    <Pressable role="button" onPress={open} style={styles.category}>
      <TileFace light={colors.light}>
        <AvatarDrawing worn={worn} onDummy={category !== BODY} size={TILE} />
      </TileFace>
      <B numberOfLines={1} style={[styles.name, { color: colors.tx }]}>
        {name}
      </B>
    </Pressable>
  );
}

/** The lower half of the editor: the categories, or the page of the open one. */
export function AvatarSelector({ colors }: { colors: ProfileColors }) {
  const t = useTexts('settings.avatar');
  const parts = useAppSelector(avatarParts);
  // Holds the key of the category and not its name, so the title follows the texts. Null stands
  // for the list of categories.
  const [open, setOpen] = useState<string | null>(null);
  const categories = parts.map(({ category, name }) => ({ category, name: t(category, name) }));
  // What is drawn depends on `page`, not on `open`: a category that isn't among the parts leaves
  // `page` undefined, and the list appears instead of an empty page.
  const page = categories.find(({ category }) => category === open);
  const title = page?.name ?? t('choose_category', 'Välj kategori');
  const close = () => setOpen(null);
  useWayBack(!!page, close);

  // The key of the ScrollView changes with the page, so React mounts a new one. Without it, a page
  // would open at the position to which the list had been scrolled.
  return (
    <Sheet colors={colors}>
      <FirstHeading of={open ?? 'categories'} style={styles.bar}>
        <H2 role="heading" style={[styles.title, { color: colors.tx }]}>
          {title}
        </H2>
        {page && (
          <Pressable
            role="button"
            aria-label={t('all_categories', 'Alla kategorier')}
            onPress={close}
            style={styles.back}
          >
            <RenderIcon name="angle-left" size={rel(25)} color={colors.tx} />
          </Pressable>
        )}
      </FirstHeading>
      <ScrollView key={page?.category} contentContainerStyle={styles.page}>
        {page ? (
          <AvatarSectionView category={page.category} name={page.name} colors={colors} />
        ) : (
          <TileGrid name={title} hasNames>
            {categories.map((one) => (
              <CategoryTile
                key={one.category}
                {...one}
                colors={colors}
                open={() => setOpen(one.category)}
              />
            ))}
          </TileGrid>
        )}
      </ScrollView>
    </Sheet>
  );
}

/**
 * `category` must keep the size that TileGrid reserves for tiles with names, TILE by TILE +
 * TILE_NAME. Otherwise the grid would move when the later tiles replace their placeholders.
 */
const styles = StyleSheet.create({
  bar: { height: Math.max(36, rel(40)), justifyContent: 'center' },
  title: { fontSize: rel(24) },
  back: {
    position: 'absolute',
    height: '100%',
    justifyContent: 'center',
    paddingHorizontal: rel(25),
  },
  page: { paddingTop: rel(8), paddingBottom: rel(180) },
  category: { width: TILE, height: TILE + TILE_NAME },
  name: { marginTop: rel(5), fontSize: rel(16), textAlign: 'center' },
});
