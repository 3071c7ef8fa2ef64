import { createHmac } from 'node:crypto';
import type { Settings } from '../contracts';

/** In seconds. Pages ask for new passes long before. */
const HOLDS = 24 * 3600;

/**
 * Where browsers learn how they look from outside, and who carries their sound where no direct way leads. A pass is the
 * time at which it ends, sealed with the secret that the relay knows too.
 */
export function iceServersOf({ host, secret }: NonNullable<Settings['relay']>, now = Date.now()) {
  const username = String(Math.floor(now / 1000) + HOLDS);
  const credential = createHmac('sha1', secret).update(username).digest('base64');
  const urls = ['udp', 'tcp'].map((transport) => `turn:${host}?transport=${transport}`);
  return [{ urls: `stun:${host}` }, { urls, username, credential }];
}
