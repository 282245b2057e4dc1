/*
 * Offers every key of `groupIcons` as a radio button in a grid and passes the pressed one to
 * `onSelectIcon`. The view keeps no state: a press changes nothing on screen until the caller
 * hands the choice back as `currentIcon`.
 */
import { useCallback } from 'react';
import { StyleSheet } from 'react-native';

import { groupIcons } from '@/assets/groupIcons';
import { height, isPhone, rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { baseColors } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { List } from '@/ui/list/List';
import { BoxDialog } from '@/ui/modal/BoxDialog';
import { GroupIcon } from '../parts/GroupIcon';
import { colorOf } from '../parts/groupTheme';
import { iconName } from './iconName';

interface Props {
  currentIcon?: number;
  /** The viewer group whose colour the current icon has. */
  color: number;
  onSelectIcon: (icon: number) => void;
  onClose: () => void;
}

/**
 * JavaScript lists integer keys in ascending order, so the grid goes by number, not by the order
 * in which the object is written.
 */
const ICONS = Object.keys(groupIcons).map(Number);
/**
 * Used both as the real height of a cell and as the list's `usualHeight`, so that the two agree.
 */
const CELL = isPhone ? rel(92) : 130;

/** A dialog with all icons to choose from. It stays open after a choice. */
export function IconPickerView({ currentIcon, color, onSelectIcon, onClose }: Props) {
  const t = useTexts('create_group.setup_group');
  // Without a `currentIcon`, no button is checked and all icons get `colorOf(0)`. With `color` 0,
  // the current icon would look like the others, so it gets dark grey.
  const draw = useCallback(
    (icon: number) => (
      <Pressable
        role="radio"
        aria-checked={icon === currentIcon}
        aria-label={iconName(icon)}
        onPress={() => onSelectIcon(icon)}
        style={styles.cell}
      >
        <GroupIcon
          icon={icon}
          type="border"
          size={isPhone ? 'medium' : 'large'}
          customColor={
            icon !== currentIcon ? colorOf(0) : color ? colorOf(color) : baseColors.darkgray
          }
        />
      </Pressable>
    ),
    [currentIcon, color, onSelectIcon],
  );
  return (
    <BoxDialog
      title={t('choose_icon', 'Välj ikon')}
      onClose={onClose}
      ignoresBack
      style={styles.box}
    >
      <List
        name="icons"
        rows={ICONS}
        keyOf={String}
        draw={draw}
        columns={isPhone ? 4 : 5}
        usualHeight={CELL}
        style={styles.grid}
      />
    </BoxDialog>
  );
}

const styles = StyleSheet.create({
  box: { height: 0.7 * height + 40, maxWidth: 680 },
  grid: { marginHorizontal: 10, marginBottom: 14 },
  cell: { height: CELL, alignItems: 'center', justifyContent: 'center' },
});
