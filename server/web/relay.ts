import { createHmac } from 'node:crypto';
import type { Settings } from '../contracts';

/** In seconds. Pages ask for new passes long before. */
const HOLDS = 24 * 3600;

/**
 * Where browsers learn how they look from outside, and who carries their sound where no direct way leads. A pass is the
 * time at which it ends and a name for the machine that asked, sealed with the secret that the relay knows too: the relay
 * carries so much for each name.
 */
export function iceServersOf(
  { host, secret }: NonNullable<Settings['relay']>,
  machine: string,
  now = Date.now(),
) {
  const sealed = (text: string) => createHmac('sha1', secret).update(text);
  const name = sealed(machine).digest('hex').slice(0, 12);
  const username = `${Math.floor(now / 1000) + HOLDS}:${name}`;
  const credential = sealed(username).digest('base64');
  const urls = ['udp', 'tcp'].map((transport) => `turn:${host}?transport=${transport}`);
  return [{ urls: `stun:${host}` }, { urls, username, credential }];
}
