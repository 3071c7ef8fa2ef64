/*
 * Checks that acknowledged writes survive a process that gets no chance to finish anything. A
 * child process writes into a folder and reports a lane and a number per line; the test counts
 * these, kills the child, then opens the same folder itself and compares.
 */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { createInterface } from 'node:readline';
import { fileURLToPath } from 'node:url';
import { expect, test } from 'vitest';
import type { OwnAccounts } from '../contracts';
import { openStore } from '../store';
import { createDocuments } from '.';

const writer = fileURLToPath(new URL('./testing/writer.ts', import.meta.url));
const rules = { mayRead: () => true, mayWrite: () => true };

/** Lets a process write until so many writes were acknowledged, kills it, and gives the last one of each lane. */
async function writeAndKill(folder: string, enough: number): Promise<Map<string, number>> {
  const child = spawn(process.execPath, ['--import', 'tsx', writer, folder], {
    stdio: ['ignore', 'pipe', 'inherit'],
  });
  // Listened for before the output is read: the exit may come while the loop still runs, and a
  // later listener would wait forever.
  const ended = once(child, 'exit');
  const acknowledged = new Map<string, number>();
  let count = 0;
  for await (const line of createInterface(child.stdout)) {
    const [lane, n] = line.split(' ') as [string, string];
    acknowledged.set(lane, Number(n));
    // The loop goes on to the end of the output, so lines already in the pipe at the kill still
    // count as acknowledged.
    if (++count === enough) child.kill('SIGKILL');
  }
  await ended;
  return acknowledged;
}

test('what was acknowledged is there after the process was killed', async () => {
  const folder = await mkdtemp(join(tmpdir(), 'killed-'));
  for (const enough of [50, 1000]) {
    const acknowledged = await writeAndKill(folder, enough);
    expect(acknowledged.size).toBe(8);
    const store = openStore(folder);
    const documents = createDocuments({ store, accounts: {} as OwnAccounts, rules });
    for (const [lane, n] of acknowledged) {
      const found = (await documents.api.get(`lanes/${lane}`)) as { n: number; padding: string };
      // The next one may have been written when the end came, but then it is whole.
      expect([n, n + 1]).toContain(found.n);
      // A document's number gives its padding's length, 5003 gives 3, so a half-written one would
      // show.
      expect(found.padding).toHaveLength(found.n % 5000);
      expect(await documents.api.get(`twins/${lane}`)).toEqual({ n: found.n });
    }
    documents.close();
    await store.close();
  }
  await rm(folder, { recursive: true });
});
