import { startPlatform, type RunningPlatform, type StartRooms } from './platform';
import { startRoomsBeside } from './rooms/beside';
import { createSeed } from './seed';
import { readSettings, SettingFault, type ServerSettings } from './settings';
import { DiskFull, FolderInUse } from './store';
import { PortFault } from './web/server';

/** What to tell somebody who cannot start the platform, instead of a stack trace. */
function adviceFor(error: unknown): string | undefined {
  if (error instanceof FolderInUse)
    return `${error.message} Stop it, or choose another folder with DATA_DIR.`;
  if (error instanceof PortFault || error instanceof SettingFault) return error.message;
  const { code, path } = error as NodeJS.ErrnoException;
  if (error instanceof DiskFull || code === 'ENOSPC') {
    return 'The disk is full: make room and start again. Nothing that was saved is lost.';
  }
  if (code && ['EACCES', 'EROFS', 'ENOTDIR', 'EEXIST'].includes(code))
    return `The data folder cannot be written (${path}). Choose another with DATA_DIR.`;
  if (code === 'EADDRINUSE') return 'The game server’s port is taken. Choose another with GAME_PORT.';
  return undefined;
}

function welcome(settings: ServerSettings, { port, passwordHolds, outbox }: RunningPlatform): void {
  const host = ['127.0.0.1', '0.0.0.0', '::'].includes(settings.host) ? 'localhost' : settings.host;
  const { accounts } = createSeed();
  const width = Math.max(0, ...accounts.map(({ email }) => email.length));
  const address = `http://${host}:${port}`;
  const lines = accounts.map(
    ({ email, name, note }) => `    ${email.padEnd(width)}  ${name}${note ? `, ${note}` : ''}`,
  );
  const password = passwordHolds ? settings.demoPassword : 'the one of this data folder’s first start';
  console.log(`
  The platform is running:  ${address}

  Sign in as one of these people (password: ${password}):
${lines.join('\n')}

  Mails that the platform sends are at ${address}${outbox}
  Everything is kept in ${settings.dataDir}
  Ctrl+C stops it.
`);
}

/** The first signal ends in good order; a second one does not wait. */
function stopOnSignal(running: RunningPlatform): void {
  let stopping = false;
  const stop = () => {
    if (stopping) process.exit(1);
    stopping = true;
    running.close().then(
      () => process.exit(0),
      (error: unknown) => {
        console.error(error);
        process.exit(1);
      },
    );
  };
  process.on('SIGTERM', stop).on('SIGINT', stop);
}

/**
 * The last wall. What fails in one person's work is caught where it happens; if ever it is not, it is reported
 * here, and the others go on. What they stored is safe either way: each write is kept whole or not at all.
 */
function surviveFailures(): void {
  for (const kind of ['uncaughtException', 'unhandledRejection'])
    process.on(kind, (error: unknown) => console.error('A failure that nobody caught:', error));
}

/** A process of its own: a crowd in the rooms takes nothing from who reads and saves, and the other way round. */
const startRooms: StartRooms = ({ settings: { host, gamePort } }, backend, key) =>
  startRoomsBeside({ backend, key, host, port: gamePort });

try {
  const settings = readSettings(process.env);
  const running = await startPlatform(settings, createSeed, startRooms);
  surviveFailures();
  stopOnSignal(running);
  welcome(settings, running);
} catch (error) {
  console.error(`\n  ${adviceFor(error) ?? 'The platform could not start.'}\n`);
  if (!adviceFor(error)) console.error(error);
  process.exit(1);
}
