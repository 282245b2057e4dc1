import { StyleSheet, View } from 'react-native';

import { integer } from '@/core/values/numbers';
import { rel } from '@/core/deviceMetrics';
import { juryColors } from '@/ui/colorStyles';
import { B } from '@/ui/text/textStyles';
import type { Group, Membership } from '../state/membership';

/** A group's sign: its initial in its colour, until the groups have their pictures. */
export function GroupIcon({ group: given }: { group: Membership | Group }) {
  const group = 'groupId' in given ? given.group : given;
  const { main } = juryColors(integer(group?.color) || 0);
  return (
    <View style={[styles.disc, { backgroundColor: main }]}>
      <View style={[styles.circle, { borderColor: main }]}>
        <B style={[styles.initial, { color: main }]}>{group?.name?.[0]?.toUpperCase()}</B>
      </View>
    </View>
  );
}

const SIZE = rel(40);

const styles = StyleSheet.create({
  disc: { width: SIZE, height: SIZE, borderRadius: SIZE, transform: [{ translateY: 3 }] },
  circle: {
    width: SIZE,
    height: SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: SIZE,
    borderWidth: 1,
    backgroundColor: 'white',
    transform: [{ translateY: -3 }],
  },
  initial: { fontSize: rel(18) },
});
