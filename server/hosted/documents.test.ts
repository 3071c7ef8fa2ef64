import { expect, test } from 'vitest';
import type { Fields } from '../contracts';
import { hostedDocuments } from './documents';
import { emulatedStore } from './testing/documents';

test('twenty people who all change one document have their turn soon, and each counts', async () => {
  const documents = hostedDocuments(emulatedStore());
  await documents.set('shared/till', { n: 0 });
  const [people, rounds] = [20, 5];
  let longest = 0;
  const work = async (person: number) => {
    for (let round = 0; round < rounds; round++) {
      const began = Date.now();
      await documents.step(async (step) => {
        const { n } = (await step.get('shared/till')) as { n: number };
        const own = await step.get(`purses/${person}`);
        step.set(`purses/${person}`, { n: Number(own?.n ?? 0) + 1 });
        step.set(`receipts/${person}-${round}`, { n });
        step.update('shared/till', { n: n + 1 });
      });
      longest = Math.max(longest, Date.now() - began);
    }
  };
  await Promise.all(Array.from({ length: people }, (_, person) => work(person)));
  expect(await documents.get('shared/till')).toEqual({ n: people * rounds });
  const receipts = [...(await documents.list('receipts')).values()].map(({ n }: Fields) => n);
  expect(new Set(receipts).size).toBe(people * rounds);
  expect(longest).toBeLessThan(10_000);
});
