/*
 * Follows visitors of an event from its programme into a talk, a room or a house on the map, then
 * to a calendar and a bag of things bought at a talk. What is on now depends on the clock, so the
 * tests read the talk's title from the page or store an event with times around the present. Some
 * steps change documents while a page is open and expect it to follow without a reload. The site
 * is shared by all tests.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { ItemDocument } from '../../src/model/item';
import { DEFAULT_WORLD } from '../../src/model/platform';
import { logIn } from '../support/accounts';
import { openSite, type Site } from '../support/site';
import { PATIENCE, visit, wait } from '../support/visit';

let site: Site;
beforeAll(async () => void (site = await openSite()));
// If the site never opened, `site` is undefined, and the `?.` keeps a second error from covering
// the first.
afterAll(() => site?.close());

test('from the open day one comes to the talk that is on, and from the map into a house', async () => {
  const page = await visit(site, `/eventdashboard/${DEFAULT_WORLD}?evt=dia-aberto`);
  const now = page.getByRole('region', { name: 'Agora' });
  // Remembered before the click, so that the room can be checked against the very talk that was
  // offered.
  const talk = await now.getByRole('heading', { level: 3 }).first().textContent();
  await now.getByRole('button', { name: 'Assistir' }).first().click();
  await page.waitForURL('**/speakerroom/**');
  await page.getByRole('heading', { level: 1, name: talk! }).waitFor();
  // A film element may be there without playing. A time above zero shows that it runs.
  const plays = () => page.locator('video').evaluate((film: HTMLVideoElement) => film.currentTime);
  await expect.poll(plays, wait).toBeGreaterThan(0);
  // Whoever comes late sees what the stage shows by now.
  await site.documents.update('rooms/1644803653195', { video: '/assets/films/places.webm' });
  // The page stays open: the new film has to reach it through the changed room.
  await expect.poll(() => page.locator('video').getAttribute('src'), wait).toContain('places.webm');

  await page.goto(`/map/${DEFAULT_WORLD}?lat=-22.9176&lng=-43.1822`);
  await page.getByRole('button', { name: 'Casa da Bia' }).press('Enter');
  await page.getByRole('dialog').getByRole('button', { name: 'Sim' }).click();
  await page.waitForURL('**/welcome?*room=1709330000000', { timeout: PATIENCE });
});

test('an event without activities has a way into its room while it is on', async () => {
  // Began a minute ago and ends in an hour, so it counts as being on for the whole test.
  const [start, end] = [Date.now() - 60_000, Date.now() + 3_600_000];
  const room = { id: '1644803653160', roomName: 'Feito à mão' };
  const event = { id: 'barro', name: 'Barro', company: 'feitoamao', start, end, rooms: [room] };
  await site.documents.set('eventOnApp/barro', event);
  // An image at the site's address gives a page without starting the application. That leaves time
  // to set up the route before the first session is requested.
  const page = await visit(site, '/favicon.svg', { width: 390, height: 844 });
  // Whoever presses at once is nobody yet.
  let isPressed = () => {};
  // The promise hands out its own `resolve`. Until `isPressed` is called, each request for a guest
  // session is held back, so the click falls into the time when the visitor has no session yet. It
  // must be remembered and lead into the room once the session arrives.
  const pressed = new Promise<void>((resolve) => (isPressed = resolve));
  await page.route('**/guestSession*', (route) => pressed.then(() => route.continue()));
  await page.goto(`/eventdashboard/${DEFAULT_WORLD}?evt=barro`);
  await page
    .getByRole('region', { name: 'Agora' })
    .getByRole('button', { name: 'Entrar na sala Barro' })
    .click();
  isPressed();
  await page.waitForURL(`**/welcome?*room=${room.id}`, { timeout: PATIENCE });
  await site.documents.remove('eventOnApp/barro');
});

test('a date that somebody has noted moves along with the talk', async () => {
  const page = await visit(site);
  await logIn(page, 'noah');
  await page.goto(`/eventdashboard/${DEFAULT_WORLD}?evt=dia-aberto`);
  await page
    .getByRole('button', { name: /^Add to my agenda/ })
    .first()
    .click();
  await page.getByRole('dialog').getByRole('button', { name: 'OK' }).click();
  // What companies plan with somebody stands there, too, and can't be removed.
  const date = page
    .locator('calendar-screen li')
    .filter({ has: page.getByLabel(/^Remove from your agenda/) });
  await date.waitFor();
  // The key of the calendar entry is the event's id as well, which is how the test finds the talk
  // that was noted.
  const [id] = [...(await site.documents.list('userCalendar/noah/calendar')).keys()];
  // Hour 47 runs over into the next day: on the 3rd it gives 23:35 on the 4th. The date therefore
  // always lies ahead, and only the minutes are compared below, as the hour depends on how the
  // page writes it.
  const start = new Date().setHours(47, 35, 0, 0);
  await site.documents.update(`eventOnApp/${id}`, { start, end: start + 60_000 });
  await expect.poll(() => date.textContent(), wait).toContain(':35');
});

test('at a talk one buys post-its for links and a book for notes, and writes in it', async () => {
  const page = await visit(site);
  await logIn(page, 'beatriz');
  await page.goto(`/speakerroom/${DEFAULT_WORLD}?evt=dia-aberto&speaker=dia-aberto-1`);
  // Presses the buttons strictly one after another, each click waiting until its button is there.
  // `exact` only affects plain strings, so the expression for `Bilhete` still matches any number
  // behind the name.
  const press = async (...names: (string | RegExp)[]) => {
    for (const name of names) await page.getByRole('button', { name, exact: true }).click();
  };
  await press('Mais', 'Loja de escritório', 'Bilhete', 'Sim', 'OK', 'Bolsa', /^Bilhete \d+/, 'Abrir');
  await page.getByLabel('Nome do item').fill('Pauta');
  await page.getByLabel('Link do item').fill('example.org/pauta');
  await press('Salvar', 'Pauta', 'Fechar');

  await press('Mais', 'Loja de escritório', 'Texto', 'Sim');
  await page.getByLabel('Texto', { exact: true }).fill('Notas da conversa');
  await page.getByRole('button', { name: 'Salvar' }).click();
  await page.getByText('Seu item foi criado').waitFor();
  const bag = [...(await site.documents.list('user-container/beatriz/itens')).values()];
  expect(bag).toContainEqual(
    expect.objectContaining({ param: { name: 'Pauta', link: 'https://example.org/pauta' } }),
  );
  const book = bag.find(({ name }) => name === 'Notas da conversa') as ItemDocument;
  await page.goto(String(book.param!['link']));
  await page.getByRole('textbox').fill('Torrar devagar.');
  // Searches all shared documents as one text. Reloading is only meaningful after the words are
  // stored, because then the field can't get them from the page's memory.
  const kept = async () => JSON.stringify([...(await site.documents.list('shared-documents')).values()]);
  await expect.poll(kept, wait).toContain('Torrar devagar.');
  await page.reload();
  await expect.poll(() => page.getByRole('textbox').inputValue(), wait).toBe('Torrar devagar.');
});
