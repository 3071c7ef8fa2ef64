import type { Town } from './town';

/** Something that a hostile or clumsy person does, and what must hold afterwards. */
export interface HostileCase {
  /** Reads on from "nobody else suffers when …". */
  name: string;
  /** `skip` ends a case that this machine can't play. */
  run(town: Town, skip: (reason: string) => never): Promise<void>;
  /** Not run with hosted documents, as when it is about how our own server answers, waits or starts anew. */
  ownServer?: true;
  /** What the server is expected to say of it on its error output. Anything else there fails the case. */
  logged?: RegExp;
}

/** In how many minutes something was tried, for what is limited by the minute: a busy computer takes longer. */
export const minutesSince = (start: number): number => 1 + Math.floor((Date.now() - start) / 60_000);

/** For a file in `cases/`: its default export is what this returns. */
export const cases = (...list: HostileCase[]): readonly HostileCase[] => list;
