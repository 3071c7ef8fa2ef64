import type { Documents } from '../../contracts';

/** People who all change one document at once, with two others in each step. Gives the milliseconds of every step. */
export async function queueAtTill(documents: Documents, people: number, rounds: number): Promise<number[]> {
  await documents.set('shared/till', { n: 0 });
  const times: number[] = [];
  const work = async (person: number) => {
    for (let round = 0; round < rounds; round++) {
      const began = performance.now();
      await documents.step(async (step) => {
        const { n } = (await step.get('shared/till')) as { n: number };
        const own = await step.get(`purses/${person}`);
        step.set(`purses/${person}`, { n: Number(own?.n ?? 0) + 1 });
        step.set(`receipts/${person}-${round}`, { n });
        step.update('shared/till', { n: n + 1 });
      });
      times.push(performance.now() - began);
    }
  };
  await Promise.all(Array.from({ length: people }, (_, person) => work(person)));
  return times;
}
