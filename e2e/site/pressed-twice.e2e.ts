/*
 * Gives two pages with the same login to a `Walk`, one to be pressed once and one twice, and
 * expects no breach between them. The environment decides the seed, the length and the screens to
 * start from.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { logIn } from '../support/accounts';
import { install } from '../support/presses/in-page';
import { dialogs, screens } from '../support/presses/screens';
import { randomOf, Walk } from '../support/presses/walk';
import { openSite, type Site } from '../support/site';
import { visit } from '../support/visit';

/**
 * `PRESSES=all npm test -- e2e pressed-twice` goes through everything, with `FROM=/office,/peer` through pages with one of these
 * in their address, with `FROM='/eventdashboard › Celular'` through what opens there; a number is the seed of a short walk.
 */
const { PRESSES = '7', FROM = '' } = process.env;
/**
 * `/eventdashboard › Celular` gives the address `/eventdashboard` and one step, `Celular`. An
 * empty value gives an empty address and no steps.
 */
const [from = '', ...names] = FROM.split('›').map((name) => name.trim());
const steps = names.map((name) => ({ name, at: 0, quick: false }));
const isWhole = PRESSES === 'all';
const MINUTE = 60_000;

const say = (line: string) => void process.stdout.write(`${line}\n`);

let site: Site;
beforeAll(async () => {
  site = await openSite();
});
afterAll(() => site.close());

async function somebody() {
  const page = await visit(site, '/config.json', { width: 1100, height: 700 });
  // Takes effect from the next document on, so it is added before the application is opened for
  // the first time.
  await page.context().addInitScript(install);
  await page.goto('/');
  await logIn(page, 'helena');
  return page;
}

test(
  'whatever is pressed twice in one breath does what one press does',
  { timeout: (isWhole ? 200 : 10) * MINUTE },
  async () => {
    const random = randomOf(isWhole ? 1 : Number(PRESSES));
    const [once, twice] = await Promise.all([somebody(), somebody()]);
    // The walk ends well before the test's own limit, after 180 of 200 minutes or 0.75 of 10, so
    // that it can still report what it found.
    const until = Date.now() + (isWhole ? 180 : 0.75) * MINUTE;
    const walk = new Walk(once, twice, random, until, isWhole || FROM ? say : undefined);
    // An empty `from` splits into one empty text, which every address contains, so all screens
    // stay in.
    const places = (await screens()).filter((address) =>
      from.split(',').some((part) => address.includes(part)),
    );
    while (places.length) {
      // Taking the address out of the list keeps it from being drawn twice. The same seed gives
      // the same draws.
      const [address] = places.splice(Math.floor(random() * places.length), 1);
      await walk.from({ address: address!, steps }, isWhole ? 60 : 3, isWhole ? 4 : 1);
    }
    if (isWhole) {
      const known = await dialogs();
      say(`${walk.tried.size} controls. Not met: ${known.filter((id) => !walk.layers.has(id)).join(', ')}`);
    }
    // A walk that met no control would have no breaches either, for instance when `FROM` fits no
    // screen.
    expect(walk.tried.size).toBeGreaterThan(0);
    expect(walk.breaches).toEqual([]);
  },
);
