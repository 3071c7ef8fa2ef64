/** A process that writes as fast as it can and tells of each write that was acknowledged, until somebody ends it. */
import type { OwnAccounts } from '../../contracts';
import { openStore } from '../../store';
import { createDocuments } from '..';

const store = openStore(process.argv[2]!);
const rules = { mayRead: () => true, mayWrite: () => true };
const { api } = createDocuments({ store, accounts: {} as OwnAccounts, rules });

async function write(lane: number): Promise<void> {
  for (let n = 0; ; n++) {
    await api.step(async (step) => {
      await step.get(`lanes/${lane}`);
      step.set(`lanes/${lane}`, { n, padding: 'x'.repeat(n % 5000) });
      step.set(`twins/${lane}`, { n });
    });
    process.stdout.write(`${lane} ${n}\n`);
  }
}
await Promise.all(Array.from({ length: 8 }, (_, lane) => write(lane)));
