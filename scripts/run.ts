import { spawn } from 'node:child_process';

interface Options {
  env?: Record<string, string>;
  cwd?: string;
  /** Returns the output instead of printing it. */
  quiet?: boolean;
}

export interface Outcome {
  code: number;
  output: string;
}

/** Runs a program of the project. Resolves when it has ended, even if it failed. */
export function run(
  command: string,
  args: string[],
  { env, cwd, quiet }: Options = {},
): Promise<Outcome> {
  return new Promise((resolve, reject) => {
    const child = spawn(command, args, {
      cwd,
      env: { ...process.env, ...env },
      stdio: quiet ? ['ignore', 'pipe', 'pipe'] : 'inherit',
    });
    let output = '';
    child.stdout?.on('data', (part) => (output += part));
    child.stderr?.on('data', (part) => (output += part));
    child.on('error', reject);
    child.on('close', (code) => resolve({ code: code ?? 1, output }));
  });
}

export const bin = (name: string): string => `node_modules/.bin/${name}`;
