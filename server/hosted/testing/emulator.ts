import { spawn } from 'node:child_process';
import { createServer, type AddressInfo } from 'node:net';
import { setTimeout as pause } from 'node:timers/promises';

const program = 'com.google.cloud.datastore.emulator.firestore.CloudFirestore';
/** Milliseconds that a very busy computer may need. */
const patience = 60_000;

/** Starts the official emulator of the hosted document store. `EMULATOR` names its program file. */
export async function startEmulator(): Promise<{ host: string; stop(): void }> {
  const port = await freePort();
  const host = `127.0.0.1:${port}`;
  // It lives for minutes: translated with care, it would take more of the computer than it saves.
  const quick = ['-XX:TieredStopAtLevel=1', '-XX:+UseSerialGC'];
  const options = ['-Xmx512m', ...quick, '-Duser.language=en', '-cp', process.env.EMULATOR!, program];
  const child = spawn('java', [...options, '--host=127.0.0.1', `--port=${port}`], { stdio: 'ignore' });
  const stop = () => void child.kill('SIGKILL');
  process.once('exit', stop);
  const end = Date.now() + patience;
  while (!(await answers(host))) {
    if (child.exitCode !== null || Date.now() > end) throw new Error('The emulator does not start.');
    await pause(100);
  }
  return { host, stop };
}

const answers = (host: string) =>
  fetch(`http://${host}/`).then(
    ({ ok }) => ok,
    () => false,
  );

async function freePort(): Promise<number> {
  const server = createServer();
  await new Promise<void>((ready) => server.listen(0, '127.0.0.1', ready));
  const { port } = server.address() as AddressInfo;
  await new Promise((closed) => server.close(closed));
  return port;
}

/** One emulator for all tests of a run. */
export async function setup(): Promise<() => void> {
  const { host, stop } = await startEmulator();
  process.env.FIRESTORE_EMULATOR_HOST = host;
  return stop;
}
