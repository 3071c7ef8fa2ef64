import { hashPassword, passwordFits, type PasswordHash } from './accounts/passwords';
import { AccountFault, type AccountService } from './accounts/service';
import type { Platform } from './contracts';
import type { Seed } from './seed/types';
import { defaultDemoPassword } from './settings';
import type { Store } from './store';

/**
 * Fills a new data folder with the demo world, once. A planting that was cut off begins again, which does no
 * harm: nobody has used the world yet. Answers whether the demo accounts began with the present demo password.
 */
export async function plantSeed(
  platform: Platform,
  store: Store,
  createSeed: () => Seed,
  accounts: AccountService,
): Promise<boolean> {
  const facts = store.table<PasswordHash>('seeded');
  const planted = facts.get('password');
  const { demoPassword } = platform.settings;
  const remember = async () => {
    const password = await hashPassword(demoPassword);
    await store.soon(() => facts.putSync('password', password));
    return true;
  };
  if (planted) {
    if (await passwordFits(demoPassword, planted)) return true;
    if (!(await passwordFits(defaultDemoPassword, planted))) return false;
    // The one that everybody knows gives way to the first that is chosen.
    for (const { uid } of createSeed().accounts) await accounts.replaceKnown(uid, demoPassword);
    return remember();
  }

  const seed = createSeed();
  const people = seed.accounts.map(({ uid, email, name }) =>
    platform.accounts.create({ uid, email, name, password: demoPassword }).catch((error: unknown) => {
      if (!(error instanceof AccountFault) || error.message !== 'EMAIL_EXISTS') throw error;
    }),
  );
  const documents = [...seed.documents].map(([path, fields]) => platform.documents.set(path, fields));
  await Promise.all([...people, ...documents]);
  for (const [path, value] of seed.realtime) await platform.realtime.set(path, value);
  return remember();
}
