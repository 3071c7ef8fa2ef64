import { fork, type ChildProcess } from 'node:child_process';
import { once } from 'node:events';
import { fileURLToPath } from 'node:url';
import { handOver, type TakeUpgrade } from './front-door';

/** A process that says nothing for so long hangs: its people are better off with a new one. */
const HANGS_AFTER = 20_000;
/** Between a death and the next start; longer when that one dies young. */
const PAUSES = { first: 100, longest: 10_000, young: 5000 };

export interface BesideOptions {
  backend: string;
  key: string;
}

export interface RoomsBeside {
  /** The process that serves the rooms now. */
  readonly pid: number | undefined;
  /** Hands it the connection of a page. */
  take: TakeUpgrade;
  close(): Promise<void>;
}

/**
 * Runs the rooms' game server as a process of its own beside this one and keeps it running: neither's failure is the
 * other's, and neither takes the other's processor.
 */
export async function startRoomsBeside(options: BesideOptions): Promise<RoomsBeside> {
  let child: ChildProcess;
  let closing = false;
  let pause = PAUSES.first;

  const start = async (): Promise<void> => {
    const begun = Date.now();
    child = launch(options);
    await ready(child);
    watch(child);
    child.once('exit', (code, signal) => {
      if (closing) return;
      pause = Date.now() - begun < PAUSES.young ? Math.min(pause * 2, PAUSES.longest) : PAUSES.first;
      console.error(`The rooms’ game server ended (${signal ?? code}) and starts again.`);
      again();
    });
  };
  /** The pages in its rooms come back by themselves. */
  const again = () =>
    setTimeout(() => {
      if (closing) return;
      start().catch((error: unknown) => {
        pause = Math.min(pause * 2, PAUSES.longest);
        console.error('The rooms’ game server could not start again:', error);
        again();
      });
    }, pause);

  await start();
  return {
    get pid() {
      return child.pid;
    },
    take: (request, socket, head) => handOver(child, request, socket, head),
    close: async () => {
      closing = true;
      if (child.exitCode !== null || child.signalCode !== null) return;
      const ended = once(child, 'exit');
      child.send('stop', () => undefined);
      const late = setTimeout(() => child.kill('SIGKILL'), 3000);
      await ended;
      clearTimeout(late);
    },
  };
}

function launch({ backend, key }: BesideOptions): ChildProcess {
  const { PATH, NODE_OPTIONS, TZ } = process.env;
  return fork(fileURLToPath(new URL('main.ts', import.meta.url)), {
    execArgv: ['--import', import.meta.resolve('tsx')],
    // Nothing else of this process's settings is its business.
    env: { PATH, NODE_OPTIONS, TZ, BACKEND: backend, ROOMS_KEY: key },
  });
}

function ready(child: ChildProcess): Promise<void> {
  return new Promise((resolve, reject) => {
    child.once('message', (said: 'ready' | { failed: string }) => {
      if (said === 'ready') resolve();
      else reject(new Error(`The rooms’ game server could not start (${said.failed}).`));
    });
    child.once('error', reject);
    child.once('exit', (code) =>
      reject(new Error(`The rooms’ game server ended at its start (${String(code)}).`)),
    );
  });
}

function watch(child: ChildProcess): void {
  const hangs = () => child.kill('SIGKILL');
  let timer = setTimeout(hangs, HANGS_AFTER);
  child.on('message', () => {
    clearTimeout(timer);
    timer = setTimeout(hangs, HANGS_AFTER);
  });
  child.once('exit', () => clearTimeout(timer));
}
