import { createHmac, randomBytes } from 'node:crypto';
import { isSameSecret } from '../../same-secret';

/** A number that is used once: whoever seals it knows the key, and the key itself never travels. */
export const newChallenge = (): string => randomBytes(24).toString('base64url');

/** Both ends prove themselves. Each seals in its own name, so neither can be made to answer for the other. */
export type End = 'backend' | 'rooms';

export const seal = (key: string, end: End, challenge: string): string =>
  createHmac('sha256', key).update(`${end} ${challenge}`).digest('base64url');

export const isSealed = (key: string, end: End, challenge: string, given: unknown): boolean =>
  typeof given === 'string' && isSameSecret(given, seal(key, end, challenge));
