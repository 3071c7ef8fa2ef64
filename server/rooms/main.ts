/**
 * The rooms' game server as a process of its own. The platform starts one and hands it the connections of pages; on
 * another machine `npm run rooms` starts it, on a port of its own. It needs the backend's address (`BACKEND`) and the
 * key that both know (`ROOMS_KEY`), and keeps nothing.
 */
import { startGameServer } from '.';
import { hostFault, readRoomsSettings, SettingFault } from '../settings';
import { takeHanded, type TakeUpgrade } from './front-door';
import { connectBackend } from './link/connect';

/** How often it tells the process that started it that it is alive. */
const ALIVE_EVERY = 2000;

// Whoever started it also ends it, however that one ends, and however early.
process.on('disconnect', () => process.exit());
// Nobody reads any more: that is no failure to report, least of all there.
for (const out of [process.stdout, process.stderr]) out.on('error', () => undefined);

try {
  const { backend: address, key, host, gamePort } = readRoomsSettings(process.env);
  const backend = connectBackend(address, key);
  const listening = process.send ? undefined : { host, port: gamePort };
  const { port, take, close } = await startGameServer(backend, listening);
  for (const kind of ['uncaughtException', 'unhandledRejection'])
    process.on(kind, (error: unknown) => console.error('A failure that nobody caught:', error));
  const stop = () =>
    void close().then(() => {
      backend.close();
      process.exit(0);
    });
  process.on('SIGTERM', stop);
  if (process.send) goWithParent(take, stop);
  else {
    process.on('SIGINT', stop);
    console.log(`The rooms’ game server answers on port ${port} and follows ${address}`);
  }
} catch (error) {
  if (process.send) process.send({ failed: (error as NodeJS.ErrnoException).code ?? String(error) });
  else {
    const advice = error instanceof SettingFault ? error.message : hostFault(error as Error);
    console.error(advice ? `\n  ${advice}\n` : error);
  }
  process.exitCode = 1;
  process.disconnect?.();
  setImmediate(() => process.exit());
}

/** Ctrl+C reaches both processes and is the parent's to answer. */
function goWithParent(take: TakeUpgrade, stop: () => void): void {
  process.on('SIGINT', () => undefined);
  if (!process.connected) process.exit();
  process.on('message', (message, connection) => {
    if (message === 'stop') stop();
    else takeHanded(message, connection, take);
  });
  process.send!('ready');
  setInterval(() => process.send!('alive'), ALIVE_EVERY);
}
