import { isBrokenOff } from './until-reached';

/** How often a page looks whether its server is back, and how long each look may take. Milliseconds. */
const AGAIN = 1000;
const LOOK = 10_000;

/** Whether the server answers from which pages and scripts come. A proxy says something for one that is away, too. */
export const isServerThere = (): Promise<boolean> =>
  fetch('/', { method: 'HEAD', cache: 'no-store', signal: AbortSignal.timeout(LOOK) }).then(
    ({ status }) => status < 500,
    () => false,
  );

/** Until it answers: at once, as a rule. */
export async function serverBack(): Promise<void> {
  while (!(await isServerThere())) await new Promise((end) => setTimeout(end, AGAIN));
}

/**
 * A script, or a file, that is asked for while the server is away comes as soon as that is back. Fails for one that is gone:
 * the page is older than all that the server keeps.
 */
export async function untilLoaded<T>(load: () => Promise<T>, back = serverBack): Promise<T> {
  try {
    return await load();
  } catch (error) {
    if (!isBrokenOff(error)) throw error;
    await back();
    return load();
  }
}

let way = 0;

/**
 * Goes to another page of the platform as soon as there is one to be had. Whoever wants to go somewhere else meanwhile goes
 * there.
 */
export async function leaveFor(address: string, how: 'assign' | 'replace', back = serverBack): Promise<void> {
  const turn = ++way;
  if (new URL(address, location.href).origin === location.origin) await back();
  if (turn === way) location[how](address);
}

/** Loads the page anew, once there is one to be had: the browser's own word for a server that is away leads nowhere. */
export async function reload(): Promise<void> {
  await serverBack();
  location.reload();
}
