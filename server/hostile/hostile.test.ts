import { readdirSync } from 'node:fs';
import { afterAll, describe, expect, onTestFailed, test } from 'vitest';
import { Bystander, MOST_WORK, type Felt } from './bystander';
import type { HostileCase } from './case';
import { isHosted, Town } from './town';

/**
 * What hostile and clumsy people do to a running platform, and that the others hardly notice. A case is an entry
 * in a file of `cases/`; all of them share one platform, one after the other, until one fails: it leaves the next a new one.
 */
const folder = new URL('./cases/', import.meta.url);
const aboutOtherStores = ['accounts.ts', 'files.ts'];
const names = readdirSync(folder).filter((file) => !(isHosted && aboutOtherStores.includes(file)));
const files = await Promise.all(
  names.map(async (file) => {
    const module = (await import(new URL(file, folder).href)) as { default: readonly HostileCase[] };
    return [
      file.replace(/\.ts$/, ''),
      module.default.filter(({ ownServer }) => !(isHosted && ownServer)),
    ] as const;
  }),
);

/** Records that people have filled with nonsense are read all the same: the server says so once for each. */
const LEFT_OUT = /can't be read and is left out/;

interface Ground {
  town: Town;
  /** The emulator says whether something works, not how much others feel of it. */
  bystander?: Bystander;
}

let ground: Ground | undefined;
async function newGround(): Promise<Ground> {
  const town = await Town.open();
  if (isHosted) return { town };
  return { town, bystander: await Bystander.come(town, await town.person('grace')) };
}
async function clear(): Promise<void> {
  const { town, bystander } = ground ?? {};
  ground = undefined;
  await bystander?.leave();
  await town?.close();
}
afterAll(clear);

const all: (Felt & { name: string })[] = [];
afterAll(() => {
  if (isHosted) return;
  const most = all.sort((one, other) => other.work - one.work).slice(0, 5);
  const lines = most.map(
    ({ work, wait, name }) => `${work.toFixed(1).padStart(5)} (${wait.toFixed()} ms) when ${name}`,
  );
  const title = `What came before a bystander’s answers in ${all.length} cases (under ${MOST_WORK}):`;
  console.log([title, ...lines].join('\n'));
});

describe.each(files.filter(([, list]) => list.length))('%s: nobody else suffers when', (_, list) => {
  test.for(list)('$name', async ({ name, run, logged }, { skip }) => {
    const { town, bystander } = (ground ??= await newGround());
    onTestFailed(clear);
    await bystander?.felt();
    town.errors = [];
    await run(town, skip);
    const felt = await bystander?.felt();
    if (felt) all.push({ ...felt, name });
    expect(town.running, town.errors.join('\n')).toBe(true);
    expect((await town.ask('/config.json')).status).toBe(200);
    expect(felt?.work ?? 0).toBeLessThan(MOST_WORK);
    const surprises = town.errors.filter((line) => !logged?.test(line) && !LEFT_OUT.test(line));
    expect(surprises).toEqual([]);
  });
});
