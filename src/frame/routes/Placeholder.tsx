/*
 * Lists whatever a route hands to a screen: first the children as lines, then the path's
 * parameters and the remaining props as "key: value".
 */
import { Children, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLocation, useParams } from 'react-router';

import { avoidLocations } from '@/core/navigation/avoidLocations';
import { rel } from '@/core/deviceMetrics';
import { membersOf } from '@/core/values/failures';
import { baseColors } from '@/ui/colorStyles';
import { H2, P } from '@/ui/text/textStyles';
import { Theme } from '@/ui/theme/Theme';
import { useGoBack } from '@/core/navigation/useGoBack';

interface Props {
  name: string;
  children?: ReactNode;
  [given: string]: unknown;
}

/** Of a viewer only the id: the record holds their tokens. */
function asText(given: unknown): string {
  // A record with `userId: 'fan1'` becomes "fan1", and the list `['/vote']` becomes `["/vote"]`.
  // Only a `userId` at the top level is found, so hand over a viewer's record itself, not wrapped
  // in something else.
  const value = membersOf(given).userId ?? given;
  return typeof value === 'string' ? value : JSON.stringify(value);
}

/** Stands for a screen that isn't built yet: tells its name and what the route gives it. */
export function Placeholder({ name, children, ...given }: Props) {
  const location = useLocation();
  const goBack = useGoBack();
  // A prop wins over a path parameter of the same name, because it is spread later. The filter
  // drops functions and falsy values, so 0, false and an empty string aren't listed.
  const values = Object.entries({ ...useParams(), ...given }).filter(
    ([, value]) => value && typeof value !== 'function',
  );
  return (
    <View style={styles.screen}>
      <H2 role="heading">{name}</H2>
      {Children.map(children, (line) => (
        <P>{line}</P>
      ))}
      {values.map(([key, value]) => (
        <P key={key}>{`${key}: ${asText(value)}`}</P>
      ))}
      {avoidLocations(location) && (
        <Theme.Button type="long" onPress={goBack}>
          Gå tillbaka
        </Theme.Button>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: rel(12),
    padding: rel(20),
    backgroundColor: baseColors.white,
  },
});
