import type { Page } from 'playwright-core';
import type { Found, Look } from './in-page';
import { press, WAYS, type Way } from './pressing';

/** How somebody comes to what is tried: a page, and what is pressed one after the other on it. */
export interface Place {
  address: string;
  steps: readonly Found[];
}

export interface Breach {
  /** Page, steps, control and way, for whoever wants to see it. */
  where: string;
  /** What two presses have asked of the server beyond what one does. */
  more?: string[];
  /** What is shown after one press alone, and after two. */
  once?: string[];
  twice?: string[];
}

/** What a visit tells and asks by itself, whenever it comes to that. */
const BY_ITSELF = /attendance|createWallet|questArrival|userPosition/;
const PATIENCE = 12_000;
const CALM = 250;
const OPENS = 'opens ';
const GONE = 'no longer ';
/** Ends the visit, or has the page speak so that the walk doesn't find its way any more. */
const LEFT_ALONE = /^(sair|tela cheia|imprimir|português|español|english|(pt|es|en), )/i;

/** Numbers that a seed repeats. */
export function randomOf(seed: number): () => number {
  let state = seed || 1;
  return () => {
    state = (state * 48271) % 2147483647;
    return state / 2147483647;
  };
}

/**
 * Two pages of the same person, in the same state: on one each control is pressed once, on the other twice in one breath.
 * What both ask of the server doesn't reach it, as when it is slow: so the next control finds it as the last one did.
 */
export class Walk {
  readonly breaches: Breach[] = [];
  readonly tried = new Set<string>();
  readonly layers = new Set<string>();
  private fresh?: string;

  constructor(
    private readonly once: Page,
    private readonly twice: Page,
    private readonly random: () => number,
    private readonly until: number,
    private readonly tell: (line: string) => void = () => undefined,
  ) {}

  private get isOver(): boolean {
    return Date.now() > this.until;
  }

  private both<T>(work: (page: Page) => Promise<T>): Promise<[T, T]> {
    return Promise.all([work(this.once), work(this.twice)]);
  }

  /** Tries what stands at a place, `most` of it, and what opens there, so many presses deep. */
  async from(place: Place, most: number, depth: number): Promise<void> {
    if (this.isOver || !(await this.reach(place))) return;
    const controls = await this.once.evaluate(() => window.walk.controls());
    const layer = await this.once.evaluate(() => window.walk.look().layers.at(-1) ?? '');
    // Many lines of a list open the same dialog.
    const where = layer.endsWith('Modal') ? layer : (place.steps.at(-1)?.name ?? place.address);
    const key = (one: Found) => `${where}/${one.name}`;
    const left = controls.filter((one) => one.name && !one.quick && !LEFT_ALONE.test(one.name));
    for (let turn = 0; turn < most && left.length && !this.isOver; turn++) {
      const [control] = left.splice(Math.floor(this.random() * left.length), 1);
      if (!control || this.tried.has(key(control))) {
        turn--;
        continue;
      }
      this.tried.add(key(control));
      const opened = await this.try(place, control);
      if (opened && depth > 1)
        await this.from({ ...place, steps: [...place.steps, control] }, Math.ceil(most / 2), depth - 1);
    }
  }

  /** True where the press has opened something that can be tried in its turn. */
  private async try(place: Place, control: Found): Promise<boolean> {
    const way = WAYS[Math.floor(this.random() * WAYS.length)]!;
    const first = await this.compare(place, control, way);
    // A busy computer is late now and then: what is really so is so again.
    const breach = first.breach && (await this.compare(place, control, way)).breach;
    const where = `${place.address} › ${[...place.steps, control].map(({ name }) => name).join(' › ')} (${way})`;
    this.tell(`${breach ? '≠' : '='} ${where}${breach ? ` ${JSON.stringify(breach)}` : ''}`);
    if (breach) this.breaches.push({ where, ...breach });
    return first.opened;
  }

  private async compare(place: Place, control: Found, way: Way) {
    if (!(await this.reach(place))) return { opened: false };
    const trials = [new Trial(this.once, 1), new Trial(this.twice, 2)] as const;
    const pressed = await Promise.all(trials.map((trial) => trial.press(control, way)));
    if (pressed.includes(false)) return { opened: false };
    const [one, two] = trials;
    let breach: Omit<Breach, 'where'> | undefined;
    // What one of them shows later isn't another thing.
    for (const end = Date.now() + PATIENCE; Date.now() < end;) {
      await Promise.all(trials.map((trial) => trial.read()));
      breach = difference(one, two);
      if (!breach) break;
    }
    for (const line of one.shown)
      if (line.startsWith(OPENS)) this.layers.add(line.slice(OPENS.length).split(':')[0]!);
    if (trials.some(({ sent, moved }) => sent.length || moved)) this.fresh = undefined;
    return { opened: !one.moved && one.shown.some((line) => line.startsWith(OPENS)), breach };
  }

  /** Both pages show the place. */
  private async reach({ address, steps }: Place): Promise<boolean> {
    const isFresh = this.fresh === address;
    this.fresh = address;
    const [one, two] = await this.both(async (page) => {
      if (isFresh) await closeAll(page);
      else await open(page, address);
      if (!(await calm(page))) return false;
      for (const step of steps) {
        const isThere = () => page.evaluate((step) => Boolean(window.walk.find(step)), step);
        for (const end = Date.now() + PATIENCE; !(await isThere()); await page.waitForTimeout(CALM))
          if (Date.now() > end) return false;
        const before = await page.evaluate((step) => {
          const { layers } = window.walk.look();
          (window.walk.find(step) as HTMLElement | undefined)?.click();
          return String(layers);
        }, step);
        // It may have to be fetched first.
        const isOpen = () => page.evaluate((before) => String(window.walk.look().layers) !== before, before);
        for (const end = Date.now() + PATIENCE; !(await isOpen()); await page.waitForTimeout(CALM))
          if (Date.now() > end) return false;
        await calm(page);
      }
      return true;
    }).catch(() => [false, false]);
    if (!one || !two) this.fresh = undefined;
    return Boolean(one && two);
  }
}

/** One control pressed on one of the pages, and what came of it. */
class Trial {
  readonly sent: string[] = [];
  shown: string[] = [];
  moved = false;
  private before?: Look;
  private address = '';
  private usual: string[] = [];

  constructor(
    private readonly page: Page,
    private readonly times: 1 | 2,
  ) {}

  async press(control: Found, way: Way): Promise<boolean> {
    this.before = await calm(this.page);
    this.address = this.page.url();
    this.usual = await this.page.evaluate(() => {
      window.watched.isHeld = true;
      return window.watched.sent.splice(0);
    });
    const isPressed = await press(this.page, control, way, this.times);
    await this.page.waitForTimeout(3 * CALM);
    return isPressed;
  }

  /** Nothing can go where it never was: one of the pages may have been late with something else. */
  couldShow(line: string): boolean {
    return !line.startsWith(GONE) || Boolean(this.before?.lines.includes(line.slice(GONE.length)));
  }

  async read(): Promise<void> {
    const after = await calm(this.page);
    const sent = await this.page.evaluate(() => window.watched.sent.splice(0)).catch(() => []);
    this.sent.push(...sent.filter((name) => !this.usual.includes(name) && !BY_ITSELF.test(name)));
    // What goes on by itself isn't held up for longer.
    if (!this.sent.length)
      await this.page.evaluate(() => (window.watched.isHeld = false)).catch(() => undefined);
    this.moved = this.page.url() !== this.address;
    const { before } = this;
    if (this.moved) this.shown = [`goes to ${this.page.url()}`];
    else if (after && before)
      this.shown = [
        ...beyond(after.layers, before.layers).map((layer) => OPENS + layer),
        ...beyond(before.layers, after.layers).map((layer) => `closes ${layer}`),
        ...beyond(after.lines, before.lines),
        ...beyond(before.lines, after.lines).map((line) => GONE + line),
      ];
  }
}

function difference(one: Trial, two: Trial): Omit<Breach, 'where'> | undefined {
  const more = beyond(two.sent, one.sent);
  const once = beyond(one.shown, two.shown).filter((line) => two.couldShow(line));
  const twice = beyond(two.shown, one.shown).filter((line) => one.couldShow(line));
  if (!more.length && !once.length && !twice.length) return undefined;
  return { ...(more.length && { more }), ...((once.length || twice.length) && { once, twice }) };
}

async function open(page: Page, address: string): Promise<void> {
  await page.goto(address);
  const world = page.locator('#gameFrame');
  // Its page is there at once, and what one can do some seconds later.
  const hasWorld = await world.waitFor({ state: 'attached', timeout: 2000 }).then(
    () => true,
    () => false,
  );
  if (hasWorld)
    await page
      .locator('world-bar button:visible')
      .first()
      .waitFor({ timeout: 8 * PATIENCE });
  const isThere = () => page.evaluate(() => !window.walk.isLoading() && window.walk.controls().length > 0);
  for (const end = Date.now() + 2 * PATIENCE; Date.now() < end && !(await isThere());)
    await page.waitForTimeout(CALM);
  await closeAll(page);
}

/** What a page shows as soon as it has shown the same for a moment. */
async function calm(page: Page): Promise<Look | undefined> {
  let [before, look]: [string, Look | undefined] = ['', undefined];
  for (const end = Date.now() + PATIENCE; Date.now() < end; await page.waitForTimeout(CALM)) {
    look = await page.evaluate(() => window.walk.look()).catch(() => undefined);
    const now = JSON.stringify(look);
    if (look && now === before) break;
    before = now;
  }
  return look;
}

async function closeAll(page: Page): Promise<void> {
  for (let turn = 0; turn < 6 && (await page.evaluate(() => window.walk.close())); turn++)
    await page.waitForTimeout(80);
}

/** What stands in one list more often than in the other. */
function beyond(list: readonly string[], other: readonly string[]): string[] {
  const left = [...other];
  return list.filter((entry) => {
    const at = left.indexOf(entry);
    if (at >= 0) left.splice(at, 1);
    return at < 0;
  });
}
