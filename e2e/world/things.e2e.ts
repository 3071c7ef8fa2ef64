/*
 * Moves things and sits on chairs in one page and checks in another that the same is seen there.
 * Each visitor comes with a hand that takes, pulls and clicks things by their names and tells
 * where they are, so places can be compared between pages. Other tests use the keyboard alone,
 * through the list of what is within reach. Since pages learn of each other's changes with a
 * delay, what others see is polled, while what must not move is measured at once.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { Hand } from '../support/hand';
import { openSite, type Site } from '../support/site';
import { visit, wait } from '../support/visit';
import { Visitor } from '../support/world';

const ROOM = '1644803653160';
const CUP = 'Xícara azul';
const CELLAR = '1644803653177';

let site: Site;
beforeAll(async () => {
  site = await openSite();
});
afterAll(() => site.close());

/** Large enough to see what one clicks. */
async function enter(room = ROOM): Promise<[Visitor, Hand]> {
  const visitor = await Visitor.enter(
    site,
    room,
    await visit(site, 'about:blank', { width: 900, height: 560 }),
  );
  await visitor.page.getByRole('button', { name: 'Só ouvir' }).click();
  return [visitor, new Hand(visitor)];
}

/**
 * The distance across the floor; height is left out.
 */
const apart = (one: { x: number; y: number }, other: { x: number; y: number }) =>
  Math.hypot(one.x - other.x, one.y - other.y);

const focused = (visitor: Visitor) => visitor.world().evaluate(() => document.activeElement?.textContent);

/** Goes through the buttons of what is near until the one that is meant, and presses it. */
async function useByKey(visitor: Visitor, name: string | RegExp): Promise<void> {
  const one = visitor.world().locator('.withinReach button', { hasText: name }).first();
  await one.waitFor();
  const isThere = () => one.evaluate((button) => button === document.activeElement);
  // Looks before each press, so a button that already has the focus needs no Tab. The limit of 20
  // keeps a button that is never reached from holding up the test for good.
  for (let press = 0; press < 20 && !(await isThere()); press++) await visitor.page.keyboard.press('Tab');
  await visitor.page.keyboard.press('Enter');
}

test('of two people who pull at one cup one has it, and both see where it is put', async () => {
  const [[, ana], [visitor, ben]] = await Promise.all([enter(), enter()]);
  await Promise.all([ana.stand(7.1, -1.9, 0), ben.stand(7.1, -5.2, Math.PI)]);
  // Taken before anybody touches the cup, as the place that the first pull is measured from.
  const begin = await ana.where(CUP);
  await ana.take(CUP);
  await ben.take(CUP);
  await ana.pull(60, 40);
  // Ben's page must have seen the cup move before he pulls, or the check would say nothing about
  // two people at one cup.
  await expect.poll(async () => apart(await ben.where(CUP), begin), wait).toBeGreaterThan(0.2);
  const held = await ana.where(CUP);
  await ben.pull(-60, 40);
  await ben.letGo();
  // Ana took it first, so Ben's pull and his letting go may not shift it in her page by more than
  // a trace.
  expect(apart(await ana.where(CUP), held)).toBeLessThan(0.02);
  await ana.letGo();
  await expect.poll(async () => apart(await ben.where(CUP), held), wait).toBeLessThan(0.05);
  // After a reload Ben's page remembers nothing of the pull, so the place has to come from what
  // was kept outside it.
  await visitor.reload();
  await expect.poll(async () => apart(await ben.where(CUP), held), wait).toBeLessThan(0.05);
});

test('somebody sits down on a chair, and others see it', async () => {
  const [[sitter, hand], [onlooker]] = await Promise.all([enter(), enter()]);
  await hand.stand(-3, 2.6, Math.PI);
  await hand.click('Cadeira baixa', 0.42);
  await expect.poll(() => sitter.plays(), wait).toBe('sit');
  const { x, y } = await hand.where('Cadeira baixa');
  // One digit means less than 0.05 apart: for a chair at 2.6, somebody seen at 2.64 sits on it and
  // at 2.66 doesn't.
  await expect
    .poll(() => onlooker.sees(sitter), wait)
    .toMatchObject({ x: expect.closeTo(x, 1), y: expect.closeTo(y, 1) });
});

test('somebody without a mouse finds a chair by key, and sits down', async () => {
  const [visitor, hand] = await enter();
  await hand.stand(-3, 2.6, Math.PI);
  await visitor.page.locator('#gameFrame').focus();
  await useByKey(visitor, 'Cadeira baixa');
  await expect.poll(() => visitor.plays(), wait).toBe('sit');
});

test('somebody without a mouse is led to a door at the other end, and comes back to it from its question', async () => {
  const [visitor] = await enter('1644803653159');
  const { page } = visitor;
  await page.locator('#gameFrame').focus();
  // The door is too far to be among the near things. This button brings up those further away,
  // where the entry has a dot after the name, and the pattern asks for that to tell it from the
  // door's own button.
  await useByKey(visitor, 'Mais longe');
  await useByKey(visitor, /^Cinema ·/);
  await expect.poll(() => focused(visitor), wait).toBe('Cinema');
  await page.keyboard.press('Enter');
  await page.getByRole('dialog').getByRole('button', { name: 'Fechar' }).waitFor();
  await page.keyboard.press('Escape');
  // Closing the question must give the focus back to the door, or somebody without a mouse would
  // have to start over.
  await expect.poll(() => focused(visitor), wait).toBe('Cinema');
});

test('who comes later finds the room as others have left it', async () => {
  const [, ana] = await enter(CELLAR);
  const begin = await ana.where('Caixa pesada');
  await ana.stand(-1.2, -0.9, 0);
  await ana.click('Caixa pesada', 0.3);
  await expect.poll(async () => apart(await ana.where('Caixa pesada'), begin), wait).toBeGreaterThan(2.5);
  // Ben enters only after the box has moved, so he can't have watched it and must be told by the
  // room's stored state.
  const [, ben] = await enter(CELLAR);
  await expect.poll(async () => apart(await ben.where('Caixa pesada'), begin), wait).toBeGreaterThan(2.5);
});
