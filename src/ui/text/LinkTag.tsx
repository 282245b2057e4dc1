import { StyleSheet } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { links } from '@/device/network/links';
import type { MarkupTag } from './parseMarkup';
import { P } from './textStyles';

/** A piece of text that opens a page outside the app. */
export function LinkTag({ attributes, content }: MarkupTag) {
  const address = attributes.ext?.replaceAll("'", '');
  return (
    <>
      <P role="link" style={styles.link} onPress={() => address && void links.open(address)}>
        {content}
      </P>{' '}
    </>
  );
}

const styles = StyleSheet.create({
  link: { textAlign: 'left', fontSize: rel(16), textDecorationLine: 'underline' },
});
