import type { RequestHandler } from '../contracts';

/** A proxy may forget to say that people came by https: who asks for the name that they know us by did. */
export function knowOwnName(address: string | undefined): RequestHandler {
  const own = address?.startsWith('https:') ? new URL(address).host : undefined;
  return ({ headers }) => {
    if (own && headers.host === own) headers['x-forwarded-proto'] ??= 'https';
    return false;
  };
}
