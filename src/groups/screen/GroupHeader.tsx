/*
 * Draws the top of a group's page: the icon, the name and the mission over a backdrop in the
 * group's colour, with a button to the settings. The group comes in as a prop and may be missing;
 * then the texts are left out and `GroupIcon` falls back to its default icon on light grey.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { headRoom, height, isPhone, rel } from '@/core/deviceMetrics';
import { getHistory } from '@/core/navigation/globalHistory';
import { useTexts } from '@/core/texts/texts';
import { baseColors } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { Text } from '@/ui/text/Text';
import { B } from '@/ui/text/textStyles';
import { Backdrop } from '../parts/Backdrop';
import { GroupIcon } from '../parts/GroupIcon';
import { groupPath } from '../state/groupPath';
import type { Group } from '../state/membership';

/**
 * Used for both the backdrop and the header, so that the picture ends where the header does. On a
 * tablet 1000 high it is 250 plus `headRoom`.
 */
const HEIGHT = (isPhone ? 221 : height / 4) + headRoom;

export const GroupHeader = memo(function GroupHeader(props: { groupId: string; group?: Group }) {
  const { groupId, group } = props;
  const t = useTexts('group.menu');
  // Asks for the history at the press and not while drawing, so it uses the one that is set by
  // then. If that has no `navigate`, the press does nothing.
  const goToSettings = () => void getHistory().navigate?.(`${groupPath(groupId)}/settings`);
  return (
    <View testID="group-header" style={styles.header}>
      <Backdrop color={group?.color} height={HEIGHT} />
      <GroupIcon group={group} size="large" type="border" />
      <View style={styles.texts}>
        {!!group?.name && (
          <B role="heading" extra numberOfLines={2} style={styles.name}>
            {group.name}
          </B>
        )}
        {!!group?.mission && (
          <Text numberOfLines={3} style={styles.mission}>
            {group.mission}
          </Text>
        )}
      </View>
      <Pressable
        role="button"
        aria-label={t('settings', 'Gruppens inställningar')}
        hitSlop={8}
        onPress={goToSettings}
        style={styles.settings}
      >
        <RenderIcon name="settings" size={24} />
      </Pressable>
    </View>
  );
});

/**
 * `headRoom` is in the height and again in the top padding, which keeps the row of icon and texts
 * below it. The settings button is placed absolutely and takes no width from the texts.
 */
const styles = StyleSheet.create({
  header: {
    height: HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    gap: rel(18),
    paddingHorizontal: rel(24),
    paddingTop: 10 + headRoom,
  },
  texts: { flex: 1, gap: 4, paddingRight: rel(16) },
  name: { fontSize: rel(24), lineHeight: rel(28), color: baseColors.black },
  mission: { fontSize: rel(16), lineHeight: rel(20), color: baseColors.black },
  settings: {
    position: 'absolute',
    right: 10,
    bottom: 6,
    padding: 8,
    borderRadius: 12,
    backgroundColor: 'rgba(255, 255, 255, 0.5)',
  },
});
