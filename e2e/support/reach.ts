import type { Page } from 'playwright-core';

/** As small as phones get, upright and held sideways. */
const SMALLEST = [
  { width: 320, height: 480 },
  { width: 480, height: 320 },
];

/** What can't be brought into sight and pressed on the smallest phones, and what has to be read by scrolling sideways. */
export async function outOfReach(page: Page): Promise<string[]> {
  const before = page.viewportSize()!;
  const found: string[] = [];
  for (const size of SMALLEST) {
    await page.setViewportSize(size);
    await page.waitForFunction((width) => innerWidth === width, size.width);
    for (const one of await page.evaluate(look)) found.push(`${size.width} × ${size.height}: ${one}`);
  }
  await page.setViewportSize(before);
  return found;
}

/** Runs in the page, on what is open over it or all of it. */
function look(): string[] {
  const isSeen = (one: Element) => one.checkVisibility({ opacityProperty: true, visibilityProperty: true });
  const open = [...document.querySelectorAll('[role=dialog], dialog, [popover]:not(kit-toasts)')];
  const root = open.findLast(isSeen) ?? document.body;
  const name = (one: Element) =>
    `${one.tagName.toLowerCase()} “${(one.getAttribute('aria-label') ?? one.textContent).trim().slice(0, 40)}”`;

  const page = document.querySelector('#main') ?? document.documentElement;
  const wide = [root === document.body ? page : root].filter((one) => one.scrollWidth > one.clientWidth + 1);
  const covered = [...root.querySelectorAll('button:enabled, a[href], input, select, textarea')].filter(
    (one) => {
      // What is as small as this is for readers, or has a label that is pressed in its place.
      if (!isSeen(one) || one.clientWidth < 2 || getComputedStyle(one).opacity === '0') return false;
      // Some show only then.
      (one as HTMLElement).focus({ preventScroll: true });
      return (['center', 'start', 'end'] as const).every((block) => {
        one.scrollIntoView({ block, inline: 'center', behavior: 'instant' });
        const { left, top, width, height } = one.getClientRects()[0]!;
        const hit = document.elementFromPoint(left + width / 2, top + height / 2);
        return !hit || !(one.contains(hit) || hit.closest('label')?.contains(one));
      });
    },
  );
  return [
    ...wide.map((one) => `${name(one)} is too wide`),
    ...covered.map((one) => `${name(one)} is covered`),
  ];
}
