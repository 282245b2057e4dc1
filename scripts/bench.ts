import type { AddressInfo } from 'node:net';

import { chromium, type Browser } from '@playwright/test';
import express from 'express';

import { startBackend } from '../server/start';
import { buildBlankApp } from './bench/blankApp';
import { figures, type Figure } from './bench/figures';
import { exportApp, WEB_FOLDER } from './exportApp';
import { findChromium } from './findChromium';

async function serveBlankApp(): Promise<string> {
  const folder = await buildBlankApp();
  const server = express().use(express.static(folder)).listen(0);
  await new Promise((resolve) => server.once('listening', resolve));
  return `http://localhost:${(server.address() as AddressInfo).port}/`;
}

const shown = (value: number, unit: string) =>
  `${value < 10 && value % 1 ? value.toFixed(1) : Math.round(value)} ${unit}`;

function tell({ name, unit, most }: Figure, value: number, blank?: number): void {
  const beside = blank === undefined ? '' : `blank app ${shown(blank, unit)}`;
  const limit = most === undefined ? '' : `${value <= most ? 'within' : 'ABOVE'} ${most}`;
  console.log(`${name.padEnd(62)} ${shown(value, unit).padStart(12)}   ${beside || limit}`);
}

async function measure(browser: Browser): Promise<void> {
  const backend = await startBackend({ port: 0, page: WEB_FOLDER });
  const blankAddress = await serveBlankApp();
  const wanted = figures.filter(({ name }) => name.includes(process.argv[2] ?? ''));
  for (const figure of wanted) {
    await fetch(`${backend.address}/control/reset`, { method: 'POST' });
    const value = await figure.measure({ browser, address: `${backend.address}/` });
    const blank = await figure.blank?.({ browser, address: blankAddress });
    tell(figure, value, blank);
  }
}

/** Prints what a change may have made slower; `npm run bench heart` only what has to do with hearts. */
async function bench(): Promise<void> {
  console.log('Building the app and a blank one …');
  await exportApp('web', WEB_FOLDER);
  const browser = await chromium.launch({ executablePath: await findChromium() });
  await measure(browser);
  await browser.close();
}

bench().then(
  () => process.exit(0),
  (error: Error) => {
    console.error(error.message);
    process.exit(1);
  },
);
