import type { Seed } from './types';

/** The furnished world before anybody moved in: no accounts, and nothing that its people own, wrote or did. */
export function withoutPeople({ accounts, documents }: Seed): Seed {
  const people = new Set(accounts.map(({ uid }) => uid));
  const isTheirs = (path: string) => path.split('/').some((name) => people.has(name));
  return {
    accounts: [],
    documents: new Map([...documents].filter(([path]) => !isTheirs(path))),
    realtime: new Map(),
  };
}
