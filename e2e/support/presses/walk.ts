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

interface Tried {
  /** The press has opened something that can be tried in its turn. */
  opened: boolean;
  /** Which dialog or panel. */
  opens?: string;
  breach?: Omit<Breach, 'where'> | undefined;
}

/** What a visit tells and asks by itself, whenever it comes to that. */
const BY_ITSELF = /attendance|createWallet|questArrival|userPosition/;
const PATIENCE = 12_000;
const CALM = 250;
const OPENS = 'opens ';
const CLOSES = 'closes ';
/** One alone is the same button by another name. */
const OTHERS = 2;
const GONE = 'no longer ';
/**
 * Ends the visit, has the page speak so that the walk doesn't find its way any more, or opens the browser's own calendar,
 * which takes the next keys.
 */
const LEFT_ALONE =
  /^(sair|tela cheia|imprimir|escolher no calendário|português|español|english|(pt|es|en), )/i;

const WEIGHTY =
  /remov|apag|exclu|jog|compr|pag|vend|d(ar|oar)\b|envi|convid|cri|faz|nov[oa]|adicion|guard|salv|us(ar|e)\b|troc|aceit|recus|encerr|termin|public|import|copi|mais ações/i;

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

  /** However slow the computer is, something is tried. */
  private get isOver(): boolean {
    return this.tried.size > 0 && Date.now() > this.until;
  }

  private both<T>(work: (page: Page) => Promise<T>): Promise<[T, T]> {
    return Promise.all([work(this.once), work(this.twice)]);
  }

  /** Tries what stands at a place, `most` of it, and what opens there, so many presses deep. */
  async from(place: Place, most: number, depth: number): Promise<void> {
    if (this.isOver) return;
    if (!(await this.reach(place)))
      return this.tell(`? ${[place.address, ...place.steps.map(({ name }) => name)].join(' › ')}`);
    const controls = await this.once.evaluate(() => window.walk.controls());
    const layer = await this.once.evaluate(() => window.walk.look().layers.at(-1) ?? '');
    // Many lines of a list open the same dialog, or the same panel under another heading.
    const [dialog = ''] = layer.split(':');
    const where = dialog.endsWith('Modal') ? dialog : (place.steps.at(-1)?.name ?? place.address);
    const key = (one: Found) => `${where}/${one.name}`;
    const left = controls.filter((one) => one.name && !one.quick && !one.alike && !LEFT_ALONE.test(one.name));
    for (let turn = 0; turn < most && left.length && !this.isOver; turn++) {
      const [control] = left.splice(this.pick(left), 1);
      if (!control || this.tried.has(key(control))) {
        turn--;
        continue;
      }
      this.tried.add(key(control));
      const { opened, opens } = await this.try(place, control);
      if (opened && depth > 1)
        await this.from(
          { ...place, steps: [...place.steps, { ...control, opens }] },
          Math.ceil(most / 2),
          depth - 1,
        );
    }
  }

  /** Every other one costs, ends, gives, sends or makes something, as long as there are any. */
  private pick(left: readonly Found[]): number {
    const weighty = left.findIndex(({ name }) => WEIGHTY.test(name));
    return weighty >= 0 && this.random() < 0.5 ? weighty : Math.floor(this.random() * left.length);
  }

  private async try(place: Place, control: Found): Promise<Tried> {
    const way = WAYS[Math.floor(this.random() * WAYS.length)]!;
    const first = await this.compare(place, control, way);
    // A busy computer is late now and then: what is really so is so again.
    const breach = first.breach && (await this.compare(place, control, way)).breach;
    const where = `${place.address} › ${[...place.steps, control].map(({ name }) => name).join(' › ')} (${way})`;
    this.tell(`${breach ? '≠' : '='} ${where}${breach ? ` ${JSON.stringify(breach)}` : ''}`);
    if (breach) this.breaches.push({ where, ...breach });
    return first;
  }

  private async compare(place: Place, control: Found, way: Way): Promise<Tried> {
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
    const opens = one.shown.find((line) => line.startsWith(OPENS))?.slice(OPENS.length);
    const opened = !one.moved && (opens !== undefined || (await one.showsOthers()));
    return { opened, breach, ...(opens !== undefined && { opens }) };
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
        // A world has its things later than its buttons.
        const isThere = () => page.evaluate((step) => Boolean(window.walk.find(step)), step);
        for (const end = Date.now() + 3 * PATIENCE; !(await isThere()); await page.waitForTimeout(CALM))
          if (Date.now() > end) return false;
        if (!step.opens && (await page.evaluate((step) => window.walk.isOn(step), step))) continue;
        const before = await page.evaluate(offered);
        await page.evaluate((step) => (window.walk.find(step) as HTMLElement | undefined)?.click(), step);
        // It may have to be fetched first.
        const isOpen = async () =>
          step.opens === undefined
            ? (await page.evaluate(offered)) !== before
            : (await page.evaluate(() => window.walk.look().layers)).includes(step.opens);
        for (const end = Date.now() + PATIENCE; !(await isOpen());) {
          if (Date.now() > end) return false;
          await page.waitForTimeout(CALM);
        }
        await calm(page);
      }
      return true;
    }).catch((error: unknown) => {
      this.tell(String(error));
      return [false, false];
    });
    if (!one || !two) this.fresh = undefined;
    return Boolean(one && two);
  }
}

/** What is open on a page, and what can be pressed there. Runs in it. */
const offered = () =>
  [...window.walk.look().layers, ...window.walk.controls().map(({ name }) => name)].join('\n');

/** One control pressed on one of the pages, and what came of it. */
class Trial {
  readonly sent: string[] = [];
  shown: string[] = [];
  moved = false;
  private before?: Look;
  private address = '';
  private offered = '';
  private usual: string[] = [];

  constructor(
    private readonly page: Page,
    private readonly times: 1 | 2,
  ) {}

  async press(control: Found, way: Way): Promise<boolean> {
    // What has led here isn’t what goes on by itself.
    await this.page.evaluate(() => (window.watched.sent = []));
    this.before = await calm(this.page);
    this.address = this.page.url();
    this.offered = await this.page.evaluate(offered);
    this.usual = await this.page.evaluate(() => {
      window.watched.isHeld = true;
      return window.watched.sent.splice(0);
    });
    const isPressed = await press(this.page, control, way, this.times);
    await this.page.waitForTimeout(3 * CALM);
    return isPressed;
  }

  /** Behind a tab, or what unfolds, lie controls that weren’t there before. */
  async showsOthers(): Promise<boolean> {
    // What lay beneath was there before.
    if (this.shown.some((line) => line.startsWith(CLOSES))) return false;
    const before = this.offered.split('\n');
    const now = await this.page.evaluate(offered).catch(() => '');
    return now.split('\n').filter((name) => !before.includes(name)).length >= OTHERS;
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
        ...beyond(before.layers, after.layers).map((layer) => CLOSES + layer),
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
