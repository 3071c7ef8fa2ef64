import { setTimeout as pause } from 'node:timers/promises';
import type { Page } from 'playwright-core';
import { onTestFinished } from 'vitest';
import { PATIENCE, type Screen, type Site } from './site';

export { PATIENCE };
const CLOSING = 15_000;
/** For `expect.poll`, which otherwise gives up after a second. */
export const wait = { timeout: PATIENCE };

/** A visitor who goes when the test ends: a second try must not meet whoever is left of the first one. */
export async function visit(site: Site, path?: string, screen?: Screen): Promise<Page> {
  const page = await site.visitor(path, screen);
  // A browser now and then never says that a page which was just being loaded is closed.
  onTestFinished(() => Promise.race([page.context().close(), pause(CLOSING)]));
  page.setDefaultTimeout(PATIENCE);
  return page;
}

/** An address that nobody has signed up with, in an earlier try either. */
export const newAddress = (name: string) => `${name}-${Date.now()}@example.com`;
