/*
 * Draws one group of the menu as a button, with its icon, a badge for unread messages and a mark
 * if the viewer owns the group. A press gives the path of the group to `onClick`.
 */
import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { GroupIcon } from '@/groups/parts/GroupIcon';
import { groupPath } from '@/groups/state/groupPath';
import type { Membership } from '@/groups/state/membership';
import { AttentionBadge } from '@/ui/status/AttentionBadge';
import { baseColors } from '@/ui/colorStyles';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { RenderTouchable } from '@/ui/controls/RenderTouchable';

interface Props {
  data: Membership;
  onClick: (path: string) => void;
}

/** A group as a round picture. */
export function GroupNavigationItem({ data, onClick }: Props) {
  const t = useTexts('group.members');
  const isAdmin = data.role === 'OWNER';
  const unread = data.muted ? 0 : data.unreadMessages;
  // The filter drops a missing name, the `false` of somebody who isn't the owner, and a count of
  // 0. An owner of "Choir" with 3 unread messages gets "Choir, Admin, 3", other members with none
  // just "Choir".
  const label = [data.group?.name, isAdmin && t('admin', 'Admin'), unread].filter(Boolean);
  return (
    <RenderTouchable
      role="button"
      aria-label={label.join(', ')}
      onPress={() => onClick(groupPath(data.groupId))}
    >
      <GroupIcon group={data} size="small" type="border" />
      <AttentionBadge num={unread} />
      {isAdmin && (
        <View style={styles.owner}>
          <RenderIcon name="menu_user" size={rel(35)} color={baseColors.blue} />
        </View>
      )}
    </RenderTouchable>
  );
}

/**
 * The negative offsets let the mark stick out beyond the lower left corner.
 */
const styles = StyleSheet.create({
  owner: {
    position: 'absolute',
    left: -rel(10),
    bottom: -rel(10),
    width: rel(25),
    height: rel(25),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: rel(25),
    backgroundColor: 'white',
  },
});
