import { hashPassword, passwordFits, type PasswordHash } from './accounts/passwords';
import { AccountFault } from './accounts/service';
import type { Platform } from './contracts';
import type { Seed } from './seed/types';
import type { Store } from './store';

/**
 * Fills a new data folder with the demo world, once. A planting that was cut off begins again, which does no
 * harm: nobody has used the world yet. Answers whether the demo accounts began with the present demo password.
 */
export async function plantSeed(platform: Platform, store: Store, createSeed: () => Seed): Promise<boolean> {
  const facts = store.table<PasswordHash>('seeded');
  const planted = facts.get('password');
  const { demoPassword } = platform.settings;
  if (planted) return passwordFits(demoPassword, planted);

  const seed = createSeed();
  const accounts = seed.accounts.map(({ uid, email, name }) =>
    platform.accounts.create({ uid, email, name, password: demoPassword }).catch((error: unknown) => {
      if (!(error instanceof AccountFault) || error.message !== 'EMAIL_EXISTS') throw error;
    }),
  );
  const documents = [...seed.documents].map(([path, fields]) => platform.documents.set(path, fields));
  await Promise.all([...accounts, ...documents]);
  for (const [path, value] of seed.realtime) await platform.realtime.set(path, value);
  const password = await hashPassword(demoPassword);
  await store.soon(() => facts.putSync('password', password));
  return true;
}
