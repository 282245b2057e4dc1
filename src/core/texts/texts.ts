import i18next from 'i18next';
import { useMemo, useSyncExternalStore } from 'react';

import { createListeners } from '@/device/createListeners';
import { isRecord } from '../values/asItIs';

/** Returns the text of a key, or the given Swedish one if there is no translation. */
export type Texts = (key: string, fallback: string, values?: Record<string, unknown>) => string;

let revision = 0;
const watchers = createListeners<void>();

/** Redraws every text, because the language or its texts have changed. */
export function textsChanged(): void {
  revision += 1;
  watchers.tell();
}

/** Fills the placeholders of a text, such as {{name}}. */
export const filled = (text: string, values: Record<string, unknown> = {}) =>
  text.replace(/{{\s*(\w+)\s*}}/g, (place, name) => String(values[name] ?? place));

/** For code outside the screens: gives the texts whose keys begin with `prefix`. */
export const textsOf =
  (prefix = ''): Texts =>
  (key, fallback, values) => {
    if (!i18next.isInitialized) return filled(fallback, values);
    const path = prefix ? `${prefix}.${key}` : key;
    const text: unknown = i18next.t(path, { ...values, defaultValue: fallback });
    // A language's file may have a number in place of a text. Then take the Swedish text.
    return typeof text === 'string' ? text : filled(fallback, values);
  };

/**
 * All texts directly below a key, in the order of their file. Empty if neither the chosen language
 * nor Swedish has that key.
 */
export function textGroup(path: string): Record<string, string> {
  const group: unknown = i18next.isInitialized && i18next.t(path, { returnObjects: true });
  const members = Object.entries(isRecord(group) ? group : {});
  return Object.fromEntries(
    members.filter((member): member is [string, string] => typeof member[1] === 'string'),
  );
}

/**
 * For a screen: gives the texts whose keys begin with `prefix`, and redraws the screen when the
 * language changes.
 */
export function useTexts(prefix?: string): Texts {
  const now = useSyncExternalStore(watchers.add, () => revision);
  // eslint-disable-next-line react-hooks/exhaustive-deps -- a new revision needs a new function
  return useMemo(() => textsOf(prefix), [prefix, now]);
}
