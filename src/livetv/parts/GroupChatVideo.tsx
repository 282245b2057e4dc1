import { StyleSheet, View } from 'react-native';

import { isiPhoneX, rel } from '@/core/deviceMetrics';
import { GroupIcon } from '@/groups/parts/GroupIcon';
import type { Membership } from '@/groups/state/membership';
import { B } from '@/ui/text/textStyles';

interface Props {
  group: Membership;
  /** The player is folded away. */
  isVideoHidden: boolean;
  setIsVideoHidden: (isHidden: boolean) => void;
  /** The player runs on, out of sight. */
  hidden: boolean;
}

/** The black strip over a group's chat. */
export function GroupChatVideo({ group }: Props) {
  return (
    <View testID="chat-strip" style={styles.strip}>
      <GroupIcon group={group} size="small" type="border" style={styles.icon} />
      <B role="heading" extra white numberOfLines={1} style={styles.name}>
        {group.group?.name}
      </B>
    </View>
  );
}

const styles = StyleSheet.create({
  strip: {
    height: rel(82),
    justifyContent: isiPhoneX ? 'flex-end' : 'center',
    paddingHorizontal: rel(70),
    backgroundColor: 'black',
  },
  icon: { position: 'absolute', left: rel(20), top: rel(20) },
  name: { marginBottom: rel(10), fontSize: rel(16), textAlign: 'center' },
});
