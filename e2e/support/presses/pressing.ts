import type { Page } from 'playwright-core';
import type { Found } from './in-page';

export const WAYS = ['mouse', 'finger', 'Enter', 'Space', 'held'] as const;
export type Way = (typeof WAYS)[number];

/** A finger lies on the glass for so long, and is back after as long: in milliseconds. */
const TOUCH = 50;
/** A page that the first press has left never answers to the second one. */
const ANSWERS_WITHIN = 2000;

/** Presses a control as people do, so often in one breath. False where it is gone. */
export async function press(page: Page, control: Found, way: Way, times: 1 | 2): Promise<boolean> {
  const handle = await page.evaluateHandle((control) => window.walk.find(control), control);
  const element = handle.asElement() as import('playwright-core').ElementHandle<HTMLElement> | null;
  if (!element) return false;
  await element.scrollIntoViewIfNeeded({ timeout: 3000 }).catch(() => undefined);
  const box = await element.boundingBox();
  if (!box) return false;
  const isButton = await element.evaluate((one) => one.matches('button'));
  const [x, y] = [box.x + box.width / 2, box.y + box.height / 2];
  if (way === 'finger') await tap(page, x, y, times);
  else if (way === 'mouse' || !isButton) {
    await page.mouse.move(x - 30, y - 10);
    await page.mouse.move(x, y, { steps: 6 });
    await page.mouse.click(x, y, { clickCount: times, delay: 20 });
  } else {
    await element.focus();
    if (way === 'held') {
      for (let turn = 0; turn < 3 * times - 2; turn++) await page.keyboard.down('Enter');
      await page.keyboard.up('Enter');
    } else for (let turn = 0; turn < times; turn++) await page.keyboard.press(way, { delay: 20 });
  }
  return true;
}

async function tap(page: Page, x: number, y: number, times: number): Promise<void> {
  const browser = await page.context().newCDPSession(page);
  const send = (type: 'touchStart' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
    Promise.race([
      browser.send('Input.dispatchTouchEvent', { type, touchPoints }),
      page.waitForTimeout(ANSWERS_WITHIN),
    ]);
  for (let turn = 0; turn < times; turn++) {
    await send('touchStart', { x, y });
    await page.waitForTimeout(TOUCH);
    await send('touchEnd');
    if (turn + 1 < times) await page.waitForTimeout(TOUCH);
  }
  await browser.detach();
}
