import type { PlatformConfig } from '../../../backend/config';

let settings: Promise<PlatformConfig> | undefined;

/**
 * These pages say little to the backend: they load none of what the shell and the worlds speak with it. What failed
 * without a connection is tried again the next time.
 */
export function loadSettings(): Promise<PlatformConfig> {
  settings ??= fetch('/config.json')
    .then((answer) => answer.json() as Promise<PlatformConfig>)
    .catch((fault: unknown) => {
      settings = undefined;
      throw fault;
    });
  return settings;
}

type Sends = { method?: 'POST' | 'GET'; body?: object; keepalive?: boolean };

/** Asks a cloud function. Fails without a connection only: refusals are answers. */
export async function ask(name: string, { method = 'POST', body, keepalive }: Sends = {}): Promise<Response> {
  const { functions } = await loadSettings();
  return fetch(`${functions.main}/${name}`, {
    method,
    keepalive,
    headers: {
      'Content-Type': 'application/json; charset=utf-8',
      'Accept-Language': document.documentElement.lang,
    },
    ...(body && { body: JSON.stringify(body) }),
  });
}
