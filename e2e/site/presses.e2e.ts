/*
 * Checks how the shell treats presses by finger, mouse and keys: what has just appeared under a
 * finger isn't pressed, and several presses in one breath count as one. `offers` lays a list of
 * buttons over a page and records what gets pressed, `pressed` collects the record, and `touch`
 * plays a finger with exact times. Many tests change the list around the moment of a press, expect
 * nothing, wait for `LATER` and press again.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { openSite, type Site } from '../support/site';
import { visit } from '../support/visit';

declare global {
  interface Window {
    pressed: string[];
    /** When a finger, the mouse or a key went down. */
    begun: number[];
  }
}

/** Longer than anything counts as new, and than one breath takes. */
const LATER = 700;
/** Presses that are further apart were none of one breath: a busy computer takes its time. */
const BREATH = 300;

let site: Site;
beforeAll(async () => {
  site = await openSite();
});
afterAll(() => site.close());

/** Offers under each other on a page of the shell, each with its price, and what has been pressed of them. */
async function offers(touch: boolean): Promise<Page> {
  const page = await visit(site, '/kit', { width: 800, height: 600, touch });
  await page.locator('kit-catalogue, main').first().waitFor();
  await page.evaluate(() => {
    window.pressed = [];
    window.begun = [];
    // Listens in the capture phase at the window, ahead of handlers further in, and notes when the
    // event arose, not when the page got round to it.
    for (const type of ['pointerdown', 'keydown'])
      addEventListener(type, ({ timeStamp }) => window.begun.push(timeStamp), { capture: true });
    const list = document.createElement('ul');
    list.id = 'offers';
    list.style.cssText = 'position:fixed;inset:0;z-index:99;margin:0;padding:0;background:white';
    // Each line is 80 pixels high from the top left corner, so the point 100, 40 used by the tests
    // lies on the first offer. If that one goes, the next slides under the same point.
    for (const price of ['1', '80', '900']) {
      const line = document.createElement('li');
      line.style.cssText = 'display:flex;height:80px';
      const button = document.createElement('button');
      button.style.cssText = 'width:300px;height:80px';
      button.textContent = price;
      // Reads the label at the moment of the press, so a changed offer is recorded under its new
      // price.
      button.onclick = () => window.pressed.push(button.textContent);
      line.append(button);
      list.append(line);
    }
    document.body.append(list);
  });
  // By now the offers no longer count as new, and a test can begin with a press that is valid.
  await page.waitForTimeout(LATER);
  return page;
}

/**
 * Empties the record while reading it, so each call tells only what was pressed since the last
 * one.
 */
const pressed = (page: Page) => page.evaluate(() => window.pressed.splice(0));
/** Puts a finger on the glass at that moment, as long as people do, however long the computer takes to hear of it. */
async function touch(page: Page, y: number, times = 1, at = Date.now()): Promise<void> {
  const browser = await page.context().newCDPSession(page);
  const tell = async (type: 'touchStart' | 'touchEnd', moment: number) => {
    const touchPoints = type === 'touchStart' ? [{ x: 100, y }] : [];
    // The protocol wants seconds, while `at` and `moment` are milliseconds. An ended touch has an
    // empty list of points, because no finger is left on the glass.
    await browser.send('Input.dispatchTouchEvent', { type, touchPoints, timestamp: (at + moment) / 1000 });
    await page.waitForTimeout(40);
  };
  // Three touches are stamped 0 to 40, 80 to 120 and 160 to 200 ms after `at`, even if sending
  // them takes longer.
  for (let turn = 0; turn < times; turn++) {
    await tell('touchStart', 80 * turn);
    await tell('touchEnd', 80 * turn + 40);
  }
}

/** What may happen to a page just as somebody presses it. */
const CHANGES: Readonly<Record<string, () => void>> = {
  'an offer is withdrawn, and the next one slides up': () => document.querySelector('#offers li')!.remove(),
  'the same line shows another offer': () => (document.querySelector('#offers button')!.textContent = '80'),
  'a dialog rises': () => {
    const dialog = document.createElement('dialog');
    dialog.id = 'risen';
    // Covers the point 100, 40, and its button fills it, so a press that got through would be
    // recorded as `agreed`.
    dialog.style.cssText = 'position:fixed;inset:0;margin:0;width:400px;height:200px;padding:0';
    const button = document.createElement('button');
    button.style.cssText = 'width:100%;height:100%';
    button.onclick = () => window.pressed.push('agreed');
    dialog.append(button);
    document.body.append(dialog);
    dialog.showModal();
  },
};

test.each(Object.entries(CHANGES))(
  'no finger and no pointer presses what it wasn’t put on: %s',
  async (_, change) => {
    for (const byTouch of [true, false]) {
      const page = await offers(byTouch);
      const press = async () => {
        if (byTouch) return touch(page, 40);
        await page.mouse.down();
        await page.mouse.up();
      };
      // The mouse already rests on the offer before anything changes, as it would for a person
      // about to click.
      if (!byTouch) await page.mouse.move(100, 40, { steps: 5 });
      // The change travels as source text, so it can't use anything from this module. It happens
      // as the press begins and, because of `once`, not again at the second press.
      await page.evaluate(`addEventListener('pointerdown', ${String(change)}, { once: true })`);
      await press();
      expect(await pressed(page)).toEqual([]);
      // Who has seen it presses it.
      await page.waitForTimeout(LATER);
      await press();
      // Only the number is compared, since the cases differ in what is pressed: `80` in the first
      // two, `agreed` in the third.
      expect(await pressed(page)).toHaveLength(1);
    }
  },
);

test('a slider that comes under a finger stays where it is, and moves for whoever has seen it', async () => {
  const page = await offers(true);
  await page.evaluate(() => {
    document.querySelector<HTMLElement>('#offers button')!.onclick = ({ target }) => {
      const slider = document.createElement('input');
      Object.assign(slider, { type: 'range', value: '90' });
      slider.style.cssText = 'width:300px;height:80px;margin:0';
      for (const type of ['input', 'change'])
        slider.addEventListener(type, () => window.pressed.push(slider.value));
      (target as HTMLElement).replaceWith(slider);
    };
  });
  // The first touch turns the button into a slider, the second lands on it. At 100 of 300 pixels
  // it would pull the value from 90 to about a third of the range.
  await touch(page, 40, 2);
  expect(await pressed(page)).toEqual([]);
  expect(await page.locator('#offers input').inputValue()).toBe('90');
  await page.waitForTimeout(LATER);
  await touch(page, 40);
  // One touch may report both `input` and `change`, so the number of entries isn't fixed.
  expect(await pressed(page)).not.toEqual([]);
});

test('a dialog that closes by itself leaves nothing under the finger', async () => {
  const page = await offers(true);
  await page.evaluate(CHANGES['a dialog rises']!);
  await page.waitForTimeout(LATER);
  const closed = await page.evaluate(() => {
    document.getElementById('risen')!.remove();
    return Date.now();
  });
  // Stamped 50 ms after the closing by the page's own clock, however long the answer took to get
  // here. Below the finger lies the first offer, which must not be pressed.
  await touch(page, 40, 1, closed + 50);
  expect(await pressed(page)).toEqual([]);
});

test('whoever has seen it presses it, however busy the page is', async () => {
  const page = await offers(true);
  await page.evaluate(() => {
    document.querySelector('#offers li')!.remove();
    // Once it has been drawn.
    const work = () => {
      // Blocks the page for 1.5 seconds without a pause. The press comes after about 0.7 seconds,
      // so it has to wait until the page is free again.
      for (const end = performance.now() + 1500; performance.now() < end;);
    };
    // Two frames and a timeout let the shortened list be drawn before the blocking begins, so the
    // person has really seen it.
    requestAnimationFrame(() => requestAnimationFrame(() => setTimeout(work)));
  });
  await page.waitForTimeout(LATER);
  const browser = await page.context().newCDPSession(page);
  const point = { x: 100, y: 40 };
  // Not awaited here, because the answer may not come before the busy page has handled the touch,
  // and the finger would then be lifted far too late.
  const down = browser.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [point] });
  await page.waitForTimeout(40);
  await Promise.all([down, browser.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })]);
  expect(await pressed(page)).toEqual(['80']);
});

test('whoever opens a menu and goes on in it by keys chooses at once', async () => {
  const page = await offers(false);
  await page.evaluate(() => {
    const [first, next, last] = document.querySelectorAll<HTMLElement>('#offers button');
    first!.addEventListener('click', () => next!.focus());
    next!.addEventListener('keydown', ({ key }) => key === 'ArrowDown' && last!.focus());
    first!.focus();
  });
  await page.waitForTimeout(LATER);
  // Enter presses `1` and moves the focus to `80`, the arrow moves it on to `900`, and Enter
  // presses that. Although there is no pause, both presses count, because a key in between has
  // chosen the new place.
  for (const key of ['Enter', 'ArrowDown', 'Enter']) await page.keyboard.press(key);
  expect(await pressed(page)).toEqual(['1', '900']);
});

test('what one types after two presses goes where the first one has led', async () => {
  const page = await offers(false);
  await page.evaluate(() => {
    document.querySelector<HTMLElement>('#offers button')!.onclick = ({ target }) => {
      const field = document.createElement('input');
      // The field is added and focused before the line goes. The second click then falls on the
      // offer that slid up, and it must not take the focus from the field.
      document.getElementById('offers')!.append(field);
      field.focus();
      (target as Element).closest('li')!.remove();
    };
  });
  await page.mouse.dblclick(100, 40);
  await page.keyboard.type('Oi');
  expect(await page.locator('#offers input').inputValue()).toBe('Oi');
});

test('one breath is one press, by finger, mouse and keys, but on what is made for many', async () => {
  const page = await offers(true);
  const presses: (() => Promise<unknown>)[] = [
    () => touch(page, 40, 3),
    () => page.mouse.dblclick(100, 40),
    async () => {
      await page.locator('#offers button').first().focus();
      for (let turn = 0; turn < 3; turn++) await page.keyboard.press('Space');
    },
    async () => {
      // Pressing a key again without letting go is played as the repetition of a held key.
      for (let turn = 0; turn < 3; turn++) await page.keyboard.down('Enter');
      await page.keyboard.up('Enter');
    },
  ];
  const counts = async () => {
    const found: number[] = [];
    for (const press of presses)
      for (let isOne = false; !isOne;) {
        await page.evaluate(() => void (window.begun = []));
        await press();
        const times = await page.evaluate(() => window.begun);
        const count = (await pressed(page)).length;
        // Starts at 0, 80 and 160 ms pass. A gap of 400 ms reaches `BREATH`, so the try is thrown
        // away, its record already emptied, and made again.
        isOne = times.every((time, at) => !at || time - times[at - 1]! < BREATH);
        if (isOne) found.push(count);
        await page.waitForTimeout(LATER);
      }
    return found;
  };
  expect(await counts()).toEqual([1, 1, 1, 1]);
  // An attribute on the list is enough for all buttons in it. Every press then counts: three
  // touches, two clicks, three strokes and three repetitions.
  await page.evaluate(() => (document.getElementById('offers')!.dataset['quick'] = ''));
  expect(await counts()).toEqual([3, 2, 3, 3]);
});
