import { readdirSync } from 'node:fs';
import { afterAll, beforeAll, describe, expect, test } from 'vitest';
import { Bystander } from './bystander';
import type { HostileCase } from './case';
import { isHosted, Town } from './town';

/**
 * What hostile and clumsy people do to a running platform, and that the others hardly notice. A case is an entry
 * in a file of `cases/`; all of them share one platform, one after the other.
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

/** Milliseconds. Others may wait for a busy computer, but not for somebody else's work. */
const PATIENCE = 200;

let town: Town;
beforeAll(async () => void (town = await Town.open()));
afterAll(() => town?.close());

const waits: [wait: number, name: string][] = [];
afterAll(() => {
  if (isHosted) return;
  const longest = waits.sort(([one], [other]) => other - one).slice(0, 5);
  const lines = longest.map(([wait, name]) => `${wait.toFixed(0).padStart(5)} ms when ${name}`);
  console.log(
    [`A bystander’s longest waits in ${waits.length} cases (under ${PATIENCE} ms):`, ...lines].join('\n'),
  );
});

describe.each(files.filter(([, list]) => list.length))('%s: nobody else suffers when', (_, list) => {
  test.for(list)('$name', async ({ name, run, logged }, { skip }) => {
    // The emulator says whether something works, not how fast.
    const bystander = isHosted ? undefined : await Bystander.come(town, await town.person('grace'));
    town.errors = [];
    let wait: number;
    try {
      await run(town, skip);
    } finally {
      wait = (await bystander?.leave()) ?? 0;
    }
    waits.push([wait, name]);
    expect(town.running, town.errors.join('\n')).toBe(true);
    expect((await town.ask('/config.json')).status).toBe(200);
    expect(wait).toBeLessThan(PATIENCE);
    const surprises = town.errors.filter((line) => !logged?.test(line) && !LEFT_OUT.test(line));
    expect(surprises).toEqual([]);
  });
});
