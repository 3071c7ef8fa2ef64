/**
 * `npm run bench:hosted`: the hosted form on the official emulator of documents. Twenty people at one document, the table of
 * access cases, and how soon the container's program answers. Fails when a figure is missed. It says nothing of how fast
 * the hosted store itself is.
 */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { loadavg } from 'node:os';
import { hostedDocuments } from '../../server/hosted/documents';
import { emulatedStore } from '../../server/hosted/testing/documents';
import { setup } from '../../server/hosted/testing/emulator';
import { smallWorldOnEmulator } from '../../server/hosted/testing/small-world';
import { queueAtTill } from '../../server/hosted/testing/till';
import { differences } from '../../server/rules/cases';
import { findEmulator } from '../setup.mjs';

const emulator = findEmulator();
if (!emulator) process.exit(1);
process.env.EMULATOR = emulator;
await setup();

let missed = false;
function report(what: string, figure: number, limit: 'at least' | 'at most', bound: number): void {
  const holds = limit === 'at least' ? figure >= bound : figure <= bound;
  missed ||= !holds;
  console.log(`${what}: ${figure.toFixed(1)} (${limit} ${bound})${holds ? '' : '  MISSED'}`);
}

async function timed<T>(work: () => Promise<T>): Promise<[seconds: number, result: T]> {
  const began = performance.now();
  const result = await work();
  return [(performance.now() - began) / 1000, result];
}

/** As in a new container, nothing of it has been translated before. */
async function startContainer(): Promise<void> {
  const project = { projectId: 'demo', databaseURL: 'http://127.0.0.1:1?ns=demo', storageBucket: 'demo' };
  const env = { ...process.env, PORT: '0', TSX_DISABLE_CACHE: '1', FIREBASE_CONFIG: JSON.stringify(project) };
  const child = spawn(process.execPath, ['--import', 'tsx', 'server/hosted/main.ts'], { env });
  const [said] = await Promise.race([once(child.stdout, 'data'), once(child, 'exit')]);
  const port = /port (\d+)/.exec(String(said))?.[1];
  if (!port) throw new Error('The container does not start.');
  await fetch(`http://127.0.0.1:${port}/session`).finally(() => child.kill('SIGKILL'));
}

const [queueing, steps] = await timed(() => queueAtTill(hostedDocuments(emulatedStore()), 20, 20));
report('20 people at one document, steps a second', steps.length / queueing, 'at least', 20);
report('… the longest step, seconds', Math.max(...steps) / 1000, 'at most', 10);
const [playing, found] = await timed(async () => differences(await smallWorldOnEmulator()));
report('The table of access cases, seconds', playing, 'at most', 15);
report('… differences', found.length, 'at most', 0);
report('The container’s start, seconds', (await timed(startContainer))[0], 'at most', 5);
console.log(`Load of the machine: ${loadavg()[0]!.toFixed(1)}`);
process.exit(missed ? 1 : 0);
