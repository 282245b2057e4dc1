import { apple } from './apple';
import { crashReports } from './crashReports';
import { facts } from './facts';
import { files } from './files';
import { foreground } from './foreground';
import { google } from './google';
import { haptics } from './haptics';
import { links } from './links';
import { network } from './network';
import { orientation } from './orientation';
import { push } from './push';
import { screenReader } from './screenReader';
import { sharedStore } from './sharedStore';
import { storage } from './storage';
import { trackingClient } from './trackingClient';
import { vault } from './vault';

/**
 * The whole device, for tests and for the browser's console; the app itself takes each module by
 * itself. The test handles stand in the browser's modules.
 */
export const device = {
  apple,
  crashReports,
  facts,
  files,
  foreground,
  google,
  haptics,
  links,
  network,
  orientation,
  push,
  screenReader,
  sharedStore,
  storage,
  trackingClient,
  vault,
};
