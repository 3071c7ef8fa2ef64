import { afterAll, beforeAll, expect, test } from 'vitest';
import { Hunt } from './hunt';

/**
 * The same strangers each time, in towns of their own. `npm run soak -- laws` lets others in, for as long as one likes.
 * @alone: the town sets everybody's clock.
 */
const SEEDS = [1, 2, 8];
const STEPS = 100;

let hunt: Hunt;
beforeAll(async () => void (hunt = await Hunt.begin()), 180_000);
afterAll(() => hunt?.close());

test('whatever strangers do, others keep what is theirs: worth, things, secrets and time', async () => {
  const found: string[] = [];
  for (const seed of SEEDS)
    for await (const { breach, steps } of hunt.run(seed, STEPS))
      found.push([...breach, ...steps.map((step) => JSON.stringify(step).slice(0, 500))].join('\n  '));
  expect(found.join('\n\n')).toBe('');
  // Those who are refused everything break nothing.
  expect(hunt.taken).toBeGreaterThan(hunt.steps / 4);
}, 180_000);
