import { apple } from './identity/apple';
import { capture } from './share/capture';
import { crashReports } from './reports/crashReports';
import { facts } from './system/facts';
import { files } from './storage/files';
import { foreground } from './system/foreground';
import { google } from './identity/google';
import { gyroscope } from './sensors/gyroscope';
import { haptics } from './touch/haptics';
import { keyboard } from './keyboard/keyboard';
import { links } from './network/links';
import { network } from './network/network';
import { orientation } from './screen/orientation';
import { photos } from './storage/photos';
import { presses } from './touch/presses';
import { push } from './network/push';
import { appArea } from './screen/appArea';
import { screenReader } from './screen/screenReader';
import { share } from './share/share';
import { sharedStore } from './identity/sharedStore';
import { storage } from './storage/storage';
import { trackingClient } from './reports/trackingClient';
import { vault } from './storage/vault';

/**
 * Modules of this folder in one object, for tests and the browser's console. The app itself imports
 * them one by one. In a browser, some of them have test handles: members that only tests use.
 */
export const device = {
  apple,
  capture,
  crashReports,
  facts,
  files,
  foreground,
  google,
  gyroscope,
  haptics,
  keyboard,
  links,
  network,
  orientation,
  photos,
  presses,
  push,
  appArea,
  screenReader,
  share,
  sharedStore,
  storage,
  trackingClient,
  vault,
};
