import type { Seed } from './types';

/** Puts the demo world together. Each subject has a file of its own in this folder. */
export function createSeed(): Seed {
  return { accounts: [], documents: new Map(), realtime: new Map() };
}
