/*
 * Checks what is left of a town after its process is killed while trading. A child trades on a
 * data folder and prints each request that it has carried out, until enough have come and it is
 * killed. Then the folder is opened here, and its ledger, sums and reported requests are held
 * against what must be there.
 */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { createInterface } from 'node:readline';
import { fileURLToPath } from 'node:url';
import type { OwnAccounts } from '../../contracts';
import { createDocuments } from '../../documents';
import { openStore } from '../../store';
import { ledgerFaults } from '../audit';
import { MONEY, PIECES, WildTown } from './town';

const trader = fileURLToPath(new URL('trader.ts', import.meta.url));

/** Lets a process trade, kills it after so many requests, and tells in words what is wrong with what it left. */
export async function tradeAndKill(folder: string, requests: number, luck: number): Promise<string[]> {
  const child = spawn(process.execPath, ['--import', 'tsx', trader, folder, String(luck)], {
    stdio: ['ignore', 'pipe', 'inherit'],
  });
  // Listens before the output is read: an exit during the loop would otherwise be missed, and the
  // wait below would never end.
  const ended = once(child, 'exit');
  const done: string[] = [];
  for await (const line of createInterface(child.stdout)) {
    if (line !== 'founded') done.push(line);
    // Lines still in the pipe are read after the kill, so `done` may grow longer than `requests`.
    if (done.length === requests) child.kill('SIGKILL');
  }
  await ended;
  return faultsIn(folder, done);
}

/** What is wrong with the town in a data folder that nobody has open. */
export async function faultsIn(folder: string, done: readonly string[]): Promise<string[]> {
  const store = openStore(folder);
  const rules = { mayRead: () => true, mayWrite: () => true };
  const documents = createDocuments({ store, accounts: {} as OwnAccounts, rules });
  const town = new WildTown(documents.api);
  const faults = await ledgerFaults(documents.api);
  const { money, pieces } = await town.sums();
  // Twenty people with 12.3 each make 246. Rounding to nine places drops what floating point adds.
  if (money !== Math.round(town.people.length * MONEY * 1e9) / 1e9)
    faults.push(`There are ${money} Zintels.`);
  if (pieces !== 2 * PIECES) faults.push(`There are ${pieces} things.`);
  for (const request of done)
    if (!(await documents.api.get(`ledger/${request}`))) faults.push(`${request} is forgotten.`);
  documents.close();
  await store.close();
  return faults;
}
