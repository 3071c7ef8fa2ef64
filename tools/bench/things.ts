import type { CDPSession, Page } from 'playwright-core';
import { scriptTimes } from './script-times';
import type {} from './things-page';

const THINGS = 1000;
/** Milliseconds of script a frame that they may add, and how much longer entering may take. */
const SCRIPT_LIMIT = 4;
const ENTRY_LIMIT = 1.5;
const ENTRIES = 3;
const FRAMES = 100;
/** Only the script counts: a small picture is drawn sooner. */
const SCREEN = { width: 320, height: 180 };

const median = (values: number[]) => values.sort((a, b) => a - b)[values.length >> 1]!;

/** What a room full of things costs, against the same room without. */
export async function measureThings(page: Page, session: CDPSession): Promise<boolean> {
  const { width, height } = page.viewportSize()!;
  await page.setViewportSize(SCREEN);
  const entries: Record<number, number[]> = { 0: [], [THINGS]: [] };
  const p95: Record<number, number> = {};
  // Everything has been fetched once.
  await page.evaluate((count) => window.roomOfThings.enter(count), THINGS);
  for (let turn = 1; turn <= ENTRIES; turn += 1)
    for (const count of [0, THINGS]) {
      entries[count]!.push(await page.evaluate((many) => window.roomOfThings.enter(many), count));
      if (turn < ENTRIES) continue;
      const times = await scriptTimes(session, () => page.evaluate(() => window.roomOfThings.step()), FRAMES);
      p95[count] = times.sort((a, b) => a - b)[Math.floor(times.length * 0.95)]!;
    }
  const { calls, triangles, shown } = await page.evaluate(() => window.roomOfThings.costs());
  await page.setViewportSize({ width, height });
  const [alone, full] = [median(entries[0]!), median(entries[THINGS]!)];
  const more = p95[THINGS]! - p95[0]!;
  console.log(`${shown} things: ${calls} draw calls, ${triangles} triangles`);
  console.log(
    `script a frame, p95: ${p95[0]!.toFixed(2)} ms empty, ${more.toFixed(2)} ms more with them (at most ${SCRIPT_LIMIT})`,
  );
  console.log(
    `entering: ${alone.toFixed(0)} ms empty, ${full.toFixed(0)} ms with them (at most ${ENTRY_LIMIT} times as long)`,
  );
  return shown === THINGS && more <= SCRIPT_LIMIT && full <= alone * ENTRY_LIMIT;
}
