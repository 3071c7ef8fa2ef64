import { setTimeout as pause } from 'node:timers/promises';
import type { Page } from 'playwright-core';
import { onTestFinished } from 'vitest';
import { complaints, PATIENCE, type Screen, type Site } from './site';

export { PATIENCE };
const CLOSING = 15_000;
/** For `expect.poll`, which otherwise gives up after a second. */
export const wait = { timeout: PATIENCE };

/** A visitor who goes when the test ends: a second try must not meet whoever is left of the first one. */
export async function visit(site: Site, path?: string, screen?: Screen): Promise<Page> {
  const page = await site.visitor(path, screen);
  page.setDefaultTimeout(PATIENCE);
  onTestFinished(async ({ task }) => {
    if (task.result?.state === 'fail') await tellOf(page);
    // A browser now and then never says that a page which was just being loaded is closed.
    await Promise.race([page.context().close(), pause(CLOSING)]);
  });
  return page;
}

/** What somebody saw when a journey failed: most that go wrong only now and then are explained by it. */
async function tellOf(page: Page): Promise<void> {
  const text = await Promise.race([page.innerText('body').catch(String), pause(CLOSING)]);
  const seen = String(text).replace(/\s+/g, ' ').slice(0, 600);
  console.error([`${page.url()} showed: ${seen}`, ...(complaints.get(page) ?? []).slice(0, 15)].join('\n  '));
}

/** An address that nobody has signed up with, in an earlier try either. */
export const newAddress = (name: string) => `${name}-${Date.now()}@example.com`;
