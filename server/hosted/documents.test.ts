import { expect, test } from 'vitest';
import type { Fields } from '../contracts';
import { hostedDocuments } from './documents';
import { emulatedStore } from './testing/documents';
import { queueAtTill } from './testing/till';

test('twenty people who all change one document have their turn soon, and each counts', async () => {
  const documents = hostedDocuments(emulatedStore());
  const [people, rounds] = [20, 5];
  const longest = Math.max(...(await queueAtTill(documents, people, rounds)));
  expect(await documents.get('shared/till')).toEqual({ n: people * rounds });
  const receipts = [...(await documents.list('receipts')).values()].map(({ n }: Fields) => n);
  expect(new Set(receipts).size).toBe(people * rounds);
  expect(longest).toBeLessThan(10_000);
});

test('who searches for a text of many pages is refused, and no failure of ours', async () => {
  const asked = hostedDocuments(emulatedStore()).query('a', { where: [['b', '==', 'x'.repeat(20_000)]] });
  await expect(asked).rejects.toMatchObject({ status: 400 });
});
