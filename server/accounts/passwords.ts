import { randomBytes, timingSafeEqual, type ScryptOptions } from 'node:crypto';
import { Threads } from '../fairness/threads';

export interface PasswordHash {
  salt: Uint8Array;
  hash: Uint8Array;
}

/** About 80 ms and 32 MB a try: nothing for one person, much for someone who tries a list. */
export const passwordCost = { N: 2 ** 15, r: 8, p: 1, maxmem: 64 * 2 ** 20 };

interface Task {
  password: string;
  salt: Uint8Array;
  length: number;
  cost: ScryptOptions;
}

const threads = new Threads<Task, Uint8Array>(new URL('./hashing-thread.mjs', import.meta.url));

/** `whose` line it waits in. */
const derive = (password: string, salt: Uint8Array, whose?: string) =>
  threads.run({ password: password.normalize('NFKC'), salt, length: 32, cost: passwordCost }, whose);

export async function hashPassword(password: string, whose?: string): Promise<PasswordHash> {
  const salt = randomBytes(16);
  return { salt, hash: await derive(password, salt, whose) };
}

const nobody: PasswordHash = { salt: randomBytes(16), hash: randomBytes(32) };

/** Without a hash it takes as long and says no, so that the answer's time does not tell who has an account. */
export async function passwordFits(
  password: string,
  known: PasswordHash = nobody,
  whose?: string,
): Promise<boolean> {
  return timingSafeEqual(await derive(password, known.salt, whose), known.hash);
}
