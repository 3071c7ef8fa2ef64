import type { Locator, Page } from 'playwright-core';

interface Point {
  x: number;
  y: number;
}

/** A finger goes from one point of the page to another. */
export async function swipe(page: Page, from: Point, to: Point, steps = 5): Promise<void> {
  const browser = await page.context().newCDPSession(page);
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: Point[]) =>
    browser.send('Input.dispatchTouchEvent', { type, touchPoints });
  await send('touchStart', from);
  for (let step = 1; step <= steps; step++) {
    const part = step / steps;
    await send('touchMove', { x: from.x + (to.x - from.x) * part, y: from.y + (to.y - from.y) * part });
  }
  await send('touchEnd');
  await browser.detach();
}

/**
 * Taps a control as a device does for somebody: both its moments are one. On a busy computer they would come apart, and the
 * page would take them for a finger that was already on its way when the control came.
 */
export async function touch(control: Locator): Promise<void> {
  // Also waits until it stands still.
  await control.scrollIntoViewIfNeeded();
  const { x, y, width, height } = (await control.boundingBox())!;
  const browser = await control.page().context().newCDPSession(control.page());
  const timestamp = Date.now() / 1000;
  const touchPoints = [{ x: x + width / 2, y: y + height / 2 }];
  await browser.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints, timestamp });
  await browser.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [], timestamp });
  await browser.detach();
}
