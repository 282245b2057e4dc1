import { readPastCaches } from '@/backend/http/send';
import * as v from '@/core/shapes';
import { globalStore } from '@/core/store/globalStore';
import { integer } from '@/core/values/numbers';
import { addExternal, type TrophyRulesFile } from './trophiesSlice';

async function readFile<File>(name: string): Promise<File> {
  const base = globalStore.getState().app.settings?.metadata;
  if (!base) throw new Error('The settings name no place for the trophy files.');
  return readPastCaches(`${base}/${name}`, v.unread<File>());
}

async function updateRules(): Promise<void> {
  const stored = globalStore.getState().trophies.external?.v || 0;
  const { v } = await readFile<{ v: number | string }>('set.json');
  const version = integer(v);
  if (version === integer(stored)) return;
  const { translation } = await readFile<{ translation?: TrophyRulesFile }>(
    `set_settings_${encodeURIComponent(v)}.json`,
  );
  if (translation && integer(translation.v) === version)
    globalStore.dispatch(addExternal(translation));
}

/** Fetches the trophy rules when there are newer ones; nobody waits for them. */
export function getTrophyFiles(): void {
  updateRules().catch(() => undefined);
}
