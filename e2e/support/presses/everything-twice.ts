import type { Locator, Page } from 'playwright-core';

type Click = Locator['click'];

/** Whoever uses this page presses everything twice in one breath, as many people do, but what is made for many presses. */
export function pressEverythingTwice(page: Page): void {
  const locators = Object.getPrototypeOf(page.locator('body')) as { click: Click; isTwice?: true };
  if (locators.isTwice) return;
  locators.isTwice = true;
  const { click } = locators;
  locators.click = async function (this: Locator, options): Promise<void> {
    const isQuick = await this.evaluate((one) => one.closest('[data-quick], canvas') !== null, undefined, {
      timeout: options?.timeout,
    });
    return isQuick || options?.position ? click.call(this, options) : this.dblclick(options as object);
  };
}
