import { spawn } from 'node:child_process';
import { connect } from 'node:net';
import { createInterface } from 'node:readline';
import { setTimeout as pause } from 'node:timers/promises';
import { WebSocket } from 'ws';

import { tryPort } from '../../server/wire/listen';
import { bin } from '../run';

/** A development build on a phone looks for its code at this port. */
const USUAL_PORT = 8081;

/** What the bundler prints about its own address. People open that of `npm run dev` instead. */
const NEEDLESS = /^(Starting |Waiting on |Logs for your project |\s*$)/;

export const bundlerPort = (): Promise<number> => tryPort(USUAL_PORT).catch(() => tryPort(0));

const isOpen = (port: number) =>
  new Promise<boolean>((resolve) => {
    const socket = connect(port, 'localhost', () => {
      socket.destroy();
      resolve(true);
    });
    socket.on('error', () => resolve(false));
  });

export function startBundler(port: number, flags: string[]) {
  const child = spawn(bin('expo'), ['start', '--port', String(port), ...flags], {
    env: {
      ...process.env,
      EXPO_NO_TELEMETRY: '1',
      // Ignore `.env`, which has the settings of a release.
      EXPO_NO_DOTENV: '1',
      FORCE_COLOR: process.stdout.isTTY ? '1' : '0',
    },
    stdio: ['ignore', 'pipe', 'inherit'],
  });
  createInterface({ input: child.stdout }).on('line', (line) => {
    if (!NEEDLESS.test(line)) console.log(line);
  });
  const ended = new Promise<number>((resolve, reject) => {
    child.on('error', reject).on('close', (code) => resolve(code ?? 1));
  });
  const open = async () => {
    while (child.exitCode === null && !(await isOpen(port))) await pause(100);
  };
  /** Opens the app anew wherever it runs, because it reads many files only at its start. */
  const reload = () => {
    const socket = new WebSocket(`ws://localhost:${port}/message`);
    socket.on('error', () => {});
    socket.on('open', () => {
      socket.send(JSON.stringify({ version: 2, method: 'reload' }), () => socket.close());
    });
  };
  return { isReady: open(), ended, reload, end: () => child.kill() };
}
