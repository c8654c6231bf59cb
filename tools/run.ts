import { spawn, type ChildProcess } from 'node:child_process';
import { connect } from 'node:net';
import { join } from 'node:path';

const ROOT = join(import.meta.dirname, '..');
const BIN = join(ROOT, 'node_modules/.bin');

const children = new Set<ChildProcess>();
for (const signal of ['SIGINT', 'SIGTERM'] as const) {
  process.on(signal, () => {
    stopAll();
    process.exit(0);
  });
}

// npm ends without a word to what it has started, which would keep the ports.
const parent = process.ppid;
setInterval(() => {
  if (process.ppid === parent) return;
  stopAll();
  process.exit(0);
}, 1000).unref();

/** Starts a command of the project, with its own Node first. */
export function start(command: string, args: string[], env: NodeJS.ProcessEnv = {}): ChildProcess {
  const child = spawn(process.execPath, [join(BIN, command), ...args], {
    cwd: ROOT,
    env: { ...process.env, NG_CLI_ANALYTICS: 'false', ...env },
    stdio: 'inherit',
  });
  return remember(child);
}

export function startScript(script: string, args: string[] = [], env: NodeJS.ProcessEnv = {}): ChildProcess {
  return remember(spawn(process.execPath, [script, ...args], { cwd: ROOT, env: { ...process.env, ...env }, stdio: 'inherit' }));
}

/** Gives the exit code; a command that a signal ended has failed. */
export function ended(child: ChildProcess): Promise<number> {
  return new Promise((resolve) => child.once('exit', (code) => resolve(code ?? 1)));
}

export function stopAll(): void {
  for (const child of children) child.kill();
}

/** Resolves when somebody answers at the port. */
export async function answers(port: number, seconds = 60): Promise<void> {
  for (const end = Date.now() + seconds * 1000; Date.now() < end; await new Promise((resolve) => setTimeout(resolve, 200))) {
    if (await isTaken(port)) return;
  }
  throw new Error(`Nothing answers at port ${port}.`);
}

export function isTaken(port: number): Promise<boolean> {
  return new Promise((resolve) => {
    const socket = connect({ port, host: 'localhost' });
    socket.once('connect', () => {
      socket.destroy();
      resolve(true);
    });
    socket.once('error', () => resolve(false));
  });
}

/** Two apps at one port would be confusing: says so and ends. */
export async function expectFree(...ports: number[]): Promise<void> {
  for (const port of ports) {
    if (!(await isTaken(port))) continue;
    console.error(`Port ${port} is taken: end the program that uses it, then try again.`);
    process.exit(1);
  }
}

function remember(child: ChildProcess): ChildProcess {
  children.add(child);
  child.once('exit', () => children.delete(child));
  return child;
}
