import { VIEWER_GROUPS } from '@/core/contest/rules';
import type { Thunk } from '@/core/store/actions';
import { wait } from '@/core/values/wait';
import { afterFirstScreen, late } from '@/device/late/late';
import { files } from '@/device/storage/files';
import { defaultProfileStyle } from '@/ui/colors';
import { THEME_PICTURES, type ProfileTheme } from '@/ui/user/profileTheme';
import { addJuryTheme, setThemePicturePath, setJuryThemePicturePath } from './pulseSlice';

const FOLDER = 'profileThemes';
const STANDARD = '0';
/** This file says when theme pictures were last installed, and of which version of the list. */
const STAMP = `${FOLDER}/installed`;

const loadUnzipper = late(() => import('fflate'), { prefetch: false });

function juryTheme(group: number): ProfileTheme {
  const thumbnail = `backgrounds/0_${group}_thumb.jpg`;
  return {
    id: String(group),
    theme: STANDARD,
    title: 'Standard',
    unlocksAt: 0,
    assets: {
      bg: `backgrounds/0_${group}.jpg`,
      bgt: thumbnail,
      th: thumbnail,
      col: defaultProfileStyle(null, null, group),
    },
  };
}

/** A name in the zip becomes a path on the device, so accept only "folder/name". */
const isInstalled = (name: string) =>
  /^[^/\\]+\/[^/\\]+$/.test(name) && !name.includes('..') && !name.endsWith('/.DS_Store');

/**
 * Looks for each theme picture on the device, and stores its address. An address is valid only
 * until the app ends, so this happens at every start. Resolves with whether the pictures of the
 * present list are all there.
 */
export const verifyThemeAssets = (): Thunk<Promise<boolean>> => async (dispatch, getState) => {
  if (!getState().pulse.themes.themes) return true;
  for (const group of VIEWER_GROUPS) dispatch(addJuryTheme(juryTheme(group)));
  await afterFirstScreen();

  // Phones cache pictures by their address. So add a stamp, which changes with each download.
  const stamp = await files.read(STAMP).catch(() => '');
  const { juryThemes, themes } = getState().pulse;
  // Older releases wrote no version. Their pictures count as present, or all phones would load them
  // again after the update.
  const isOfList = !stamp.includes('v') || stamp.endsWith(`v${themes.version}`);
  const pictures = [...juryThemes, ...(themes.themes ?? [])].flatMap(({ id, theme, assets }) =>
    THEME_PICTURES.filter((key) => assets?.[key]).map(async (key) => {
      const path = await files.address(`${FOLDER}/${assets?.[key]}`).catch(() => null);
      return { id, theme, key, path: path ? path + stamp : undefined };
    }),
  );
  const found = await Promise.all(pictures);
  for (const picture of found) {
    const { pulse } = getState();
    const isStandard = picture.theme === STANDARD;
    const stored = isStandard
      ? pulse.juryThemes.find(({ id }) => id === picture.id)
      : pulse.themes.themes?.find(({ theme }) => theme === picture.theme);
    if (stored?.local?.[picture.key] === picture.path) continue;
    dispatch(isStandard ? setJuryThemePicturePath(picture) : setThemePicturePath(picture));
  }
  return isOfList && found.every(({ path }) => path);
};

/** A phone unpacks this many bytes in a few milliseconds. */
const PIECE = 16 * 1024;

function joined(parts: Uint8Array[]): Uint8Array {
  const whole = new Uint8Array(parts.reduce((sum, { length }) => sum + length, 0));
  let end = 0;
  for (const part of parts) {
    whole.set(part, end);
    end += part.length;
  }
  return whole;
}

/**
 * Unpacks the zip piece by piece. All at once, it would freeze a phone for seconds, perhaps while
 * the viewer votes.
 */
async function unpack(zip: Uint8Array): Promise<Record<string, Uint8Array>> {
  const { Unzip, UnzipInflate, unzipSync } = await loadUnzipper();
  const unpacked: Record<string, Uint8Array> = {};
  const unzip = new Unzip((file) => {
    if (!isInstalled(file.name)) return;
    const parts: Uint8Array[] = [];
    file.ondata = (failure, part, isLast) => {
      if (!failure) parts.push(part);
      if (isLast) unpacked[file.name] = joined(parts);
    };
    file.start();
  });
  unzip.register(UnzipInflate);
  for (let at = 0; at < zip.length; at += PIECE) {
    unzip.push(zip.subarray(at, at + PIECE));
    // Lets other work happen in between. While an Android phone is locked, this timer stands still,
    // and the unpacking with it. That is welcome: it can't hold up what the app must still send.
    await wait(0);
  }
  // Unpacking in pieces doesn't notice a broken zip. It may also misread a file whose length is
  // only in the list at the end of the zip. So compare all lengths with that list, and unpack the
  // files again whose length differs. `unzipSync` throws if the zip is broken.
  const isWrong = (name: string, size: number) => unpacked[name]?.length !== size;
  const filter = ({ name, originalSize }: { name: string; originalSize: number }) =>
    isInstalled(name) && isWrong(name, originalSize);
  return { ...unpacked, ...unzipSync(zip, { filter }) };
}

async function install(address: string, version?: number): Promise<void> {
  await afterFirstScreen();
  // Comes first: if the connection is lost before the unzipper is there, the zip would be wasted.
  await loadUnzipper();
  const pictures = await unpack(await files.fetchBytes(address));
  for (const [name, bytes] of Object.entries(pictures)) {
    // If one picture can't be written, go on with the others.
    await files.write(`${FOLDER}/${name}`, bytes).catch(() => undefined);
  }
  await files.write(STAMP, `#${Date.now()}v${version}`).catch(() => undefined);
}

let installing: Promise<unknown> = Promise.resolve();

/**
 * Installs the themes' pictures, after any earlier installation has ended. If this fails, or a
 * picture is missing afterwards, `verifyThemes` tries again at a later start.
 */
export const downloadBundle =
  (name = 'v1.zip'): Thunk =>
  async (dispatch, getState) => {
    const { version } = getState().pulse.themes;
    installing = installing
      .then(() => install(`${getState().app.settings?.themes}/${name}`, version))
      .then(() => dispatch(verifyThemeAssets()))
      .catch(() => undefined);
    await installing;
  };

export const verifyThemes = (): Thunk => async (dispatch, getState) => {
  const isWhole = await dispatch(verifyThemeAssets());
  if (!isWhole) await dispatch(downloadBundle(getState().pulse.themes.bundle?.zip));
};
