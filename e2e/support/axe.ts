import axe from 'axe-core';
import type { Page } from 'playwright-core';

/** What somebody who can't see the screen, or not well, would trip over: each rule with the elements that break it. */
export async function barriers(page: Page): Promise<string[]> {
  // What is still fading in has no colours yet that could be judged.
  await page.evaluate(async () => {
    const passing = document
      .getAnimations()
      .filter(({ effect }) => effect?.getComputedTiming().endTime !== Infinity);
    await Promise.all(passing.map(({ finished }) => finished.catch(() => undefined)));
  });
  // The page's policy lets no script in; the browser's own console may.
  await page.evaluate(axe.source);
  return page.evaluate(async () => {
    const { axe: checker } = window as unknown as { axe: typeof axe };
    const { violations } = await checker.run(document, {
      // The world inside is a picture to it.
      iframes: false,
      rules: { 'label-content-name-mismatch': { enabled: true } },
    });
    return violations.flatMap(({ id, nodes }) =>
      nodes.map(({ target, failureSummary }) => `${id}: ${target.join(' ')}\n${failureSummary}`),
    );
  });
}
