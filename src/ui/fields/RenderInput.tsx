/*
 * Gives `TextInput` the shared `textInput` look, which the caller's `style` can override.
 */
import type { ComponentProps } from 'react';

import { colorStyles } from '../colorStyles';
import { TextInput } from './TextInput';

/** A text field above a thin line. */
export function RenderInput({ style, numberOfLines, ...rest }: ComponentProps<typeof TextInput>) {
  // A missing or zero `numberOfLines` becomes 1.
  return (
    <TextInput {...rest} numberOfLines={numberOfLines || 1} style={[styles.textInput, style]} />
  );
}

const styles = colorStyles();
