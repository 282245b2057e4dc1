import { readUncached } from '@/backend/http/send';
import * as v from '@/core/shapes';
import { globalStore } from '@/core/store/globalStore';
import { integer } from '@/core/values/numbers';
import { addExternal } from './trophiesSlice';

const rules = v.tableOf(v.numberOrText);
const checkIn = v.object({ code: v.text, trophy: v.numberOrText, secret: v.maybe(v.numberOrText) });

const versionFile = v.object({ v: v.numberOrText });
const rulesFile = v.object({
  translation: v.object({
    v: v.numberOrText,
    sticky_trophies: v.maybe(v.object({ sticky: v.maybe(rules) })),
    seasonal_trophies: v.maybe(v.tableOf(rules)),
    qr_unlocks: v.maybe(v.listOf(checkIn)),
  }),
});

async function updateRules(): Promise<void> {
  const { app, trophies } = globalStore.getState();
  const base = app.settings?.metadata;
  if (!base) return;
  const { v: version } = await readUncached(`${base}/set.json`, versionFile);
  if (integer(version) === integer(trophies.external.v || 0)) return;
  const name = `set_settings_${encodeURIComponent(version)}.json`;
  const { translation } = await readUncached(`${base}/${name}`, rulesFile);
  if (integer(translation.v) === integer(version)) globalStore.dispatch(addExternal(translation));
}

/**
 * After this time, `readTrophyRules` reads the rules again. A phone may keep the app in memory
 * until the next season, which has other rules.
 */
const LASTING = 60 * 60_000;

let reading: Promise<void> | undefined;
let readAt = 0;

/** Reads the trophy rules, unless that was done within the last hour. */
export function readTrophyRules(): Promise<void> {
  if (reading && Math.abs(Date.now() - readAt) < LASTING) return reading;
  readAt = Date.now();
  reading = updateRules().catch((failure: unknown) => {
    reading = undefined;
    throw failure;
  });
  return reading;
}

/**
 * Reads the trophy rules even if that was done lately. Call it when a viewer has scanned a code
 * that isn't in the rules: some rules are published only while the app is open.
 */
export function readNewestTrophyRules(): Promise<void> {
  reading = undefined;
  return readTrophyRules();
}

export function getTrophyFiles(): void {
  readTrophyRules().catch(() => undefined);
}
