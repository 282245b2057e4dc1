import { sendPastCaches } from '@/backend/http/send';
import { globalStore } from '@/core/store/globalStore';
import { integer } from '@/core/values/integer';
import { addExternal } from './trophiesSlice';

export async function requestTrophyFile(name: string): Promise<Response | undefined> {
  const base = globalStore.getState().app.settings?.metadata;
  return base ? sendPastCaches(`${base}/${name}`) : undefined;
}

async function readFile(name: string): Promise<any> {
  const reply = await requestTrophyFile(name);
  if (reply?.status !== 200) throw new Error(`There is no file "${name}".`);
  return reply.json();
}

async function updateRules(): Promise<void> {
  const stored = globalStore.getState().trophies.external?.v || 0;
  const { v } = await readFile('set.json');
  const version = integer(v);
  if (version === integer(stored)) return;
  const { translation } = await readFile(`set_settings_${encodeURIComponent(v)}.json`);
  if (integer(translation?.v) === version) globalStore.dispatch(addExternal(translation));
}

/** Fetches the trophy rules when there are newer ones; nobody waits for them. */
export function getTrophyFiles(): void {
  updateRules().catch(() => undefined);
}
