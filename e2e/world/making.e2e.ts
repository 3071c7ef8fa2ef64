/*
 * Somebody signs up and builds three things through the editing panel, in a room that was written
 * straight to the store; then a second newcomer sets each of them off. `Maker` drives the panel in
 * the first half and `Hand` moves and clicks in the second. Between the halves the test waits for
 * the store to hold the last thing and closes the maker's browser context, so the guest depends on
 * what was saved.
 */
import type { Locator, Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { DEFAULT_ROOM } from '../../src/model/platform';
import type { Client } from '../../src/world/client/client';
import { signUp } from '../support/accounts';
import { Hand } from '../support/hand';
import { openSite, type Site } from '../support/site';
import { PATIENCE, visit, wait } from '../support/visit';
import { Visitor } from '../support/world';

declare const worldClient: Client;

/** A room to copy the walls of. */
const CELLAR = '1644803653177';

let site: Site;
beforeAll(async () => void (site = await openSite()));
// When `openSite` fails there is no site, and the `?.` keeps this hook from adding an error of its
// own.
afterAll(() => site?.close());

/** Somebody with an account of their own, on the way into the plaza. */
async function newcomer(screen: { width: number; height: number }): Promise<{ page: Page; uid: string }> {
  // The new uid is the one that is in the list after signing up and was not there before. Two
  // newcomers signing up at the same time could be taken for each other, so the calls have to
  // follow one another.
  const before = await site.documents.list('users');
  const page = await visit(site, '/', screen);
  await signUp(page);
  await page.waitForURL('**/game');
  const uid = [...(await site.documents.list('users')).keys()].find((id) => !before.has(id))!;
  return { page, uid };
}

/**
 * Copies only the event, the walls and the place of arrival, and none of the cellar's things. The
 * id is the current time in milliseconds, and `user` gets the newcomer's uid, as the same person
 * edits the room afterwards.
 */
async function emptyRoom(user: string): Promise<string> {
  const id = String(Date.now());
  const { event, background3d, defaultPlace } = (await site.documents.get(`rooms/${CELLAR}`))!;
  // For one person: nobody is asked for a microphone.
  const room = { id, roomName: 'Sala da Rosa', user, event, background3d, defaultPlace, multiplayer: 0 };
  await site.documents.set(`rooms/${id}`, room as never);
  return id;
}

/** Whoever runs the room, with the panel of its things open. */
class Maker {
  readonly panel: Locator;
  readonly library: Locator;

  constructor(private readonly page: Page) {
    this.panel = page.locator('#itemManipulationModal');
    this.library = page.locator('#editCardMediaModal');
  }

  /** A new thing that looks like something from the catalogue, and does something. */
  async make(model: string, trigger: string, action: RegExp, set?: () => Promise<void>): Promise<void> {
    // Starts from the list of the room's things and returns to it at the end, so that one call can
    // follow another.
    const { panel, library, page } = this;
    await panel.getByRole('button', { name: 'Fazer uma coisa do zero' }).click();
    await panel.getByRole('button', { name: 'Trazer ou procurar' }).first().click();
    const search = library.getByRole('button', { name: 'Procurar' });
    // `count` below does not wait. Asked before the library is drawn, it would give 0 even where
    // the catalogue is about to show.
    await search.waitFor();
    // A room without models shows the catalogue at once.
    if ((await library.getByLabel('O que você procura?').count()) === 0) await search.click();
    await this.take(model);
    await panel.getByRole('tab', { name: 'Faz' }).click();
    // Keeps the next two clicks inside the section of this trigger, so that the action is not
    // given to another one.
    const list = panel.locator('section', { has: page.getByText(trigger, { exact: true }) });
    await list.getByRole('button', { name: 'Fazer alguma coisa…' }).click();
    await list.getByRole('button', { name: action }).click();
    // Runs while the settings of the chosen action are open, before they are confirmed. The lamp
    // needs none and passes nothing.
    await set?.();
    await panel.getByRole('button', { name: 'Pronto' }).click();
    await panel.getByText('Salvo', { exact: true }).waitFor();
    await panel.getByRole('button', { name: 'Coisas da sala' }).click();
  }

  /**
   * Expects the library to be open already. Besides `make`, the film's settings use it to pick the
   * video.
   */
  async take(medium: string): Promise<void> {
    await this.library.getByRole('button', { name: medium }).click();
    await this.library.getByRole('button', { name: 'Usar' }).click();
  }
}

test('a newcomer makes a lamp, a film and a locked door, and a visitor uses them', async () => {
  const { page, uid } = await newcomer({ width: 900, height: 600 });
  const room = await emptyRoom(uid);
  await Visitor.enter(site, room, page);
  const maker = new Maker(page);
  const { panel } = maker;
  await page.getByRole('button', { name: 'Editar', exact: true }).click();
  await maker.make('Lanterna', 'Quando alguém chega perto', /^Acender uma luz/);
  await maker.make('Painel', 'Quando alguém clica', /^Passar um vídeo/, async () => {
    await panel.getByRole('button', { name: 'Trazer ou procurar' }).click();
    await maker.take('Um passeio');
    // `make` presses the button that finishes the thing right after this callback, so the film has
    // to be the checked choice by then.
    await panel.getByRole('radio', { name: 'Um passeio' }).and(panel.locator(':checked')).waitFor();
  });
  await maker.make('Casinha azul', 'Quando alguém clica', /^Abrir uma porta/, async () => {
    const square = panel.getByRole('radio', { name: 'Praça da Fonte' });
    await square.focus();
    await square.press(' ');
    await panel.getByLabel('Senha').fill('abre');
  });
  // All things of the room as one text. The door is made last and leads to the default room, so
  // finding that room's id here means that the door is stored along with its destination.
  const things = async () =>
    JSON.stringify([...(await site.documents.list(`roomObjects/${room}/itens`)).values()]);
  await expect.poll(things, wait).toContain(DEFAULT_ROOM);
  await page.context().close();

  const { page: guest } = await newcomer({ width: 600, height: 400 });
  const visitor = await Visitor.enter(site, room, guest);
  const hand = new Hand(visitor);
  // Stands 1.6 further along y than the thing and half a unit to one side: a thing at (2, 3) gives
  // (2.5, 4.6), and with `beside` at -0.5 it gives (1.5, 4.6).
  const standBefore = async (name: string, beside = 0.5) => {
    const { x, y } = await hand.where(name);
    await hand.stand(x + beside, y + 1.6, 0);
  };
  // The intensity of the strongest spot light in the scene. It is 0 both when no spot light exists
  // and when those that exist are dark.
  const light = () =>
    visitor.world().evaluate(() => {
      let strongest = 0;
      worldClient.mainScene.model()!.traverse((node) => {
        const { isSpotLight, intensity } = node as unknown as { isSpotLight?: boolean; intensity: number };
        if (isSpotLight) strongest = Math.max(strongest, intensity);
      });
      return strongest;
    });
  // Far from the lamp first: without a reading of 0 here, light seen later would not prove that
  // coming near switched it on.
  await hand.stand(-3, -4, 0);
  await expect.poll(light, wait).toBe(0);
  await standBefore('Lanterna');
  await expect.poll(light, wait).toBeGreaterThan(0);

  await standBefore('Painel');
  // The wait begins before the click, since a request that goes out at once would otherwise be
  // missed.
  const film = guest.waitForRequest((request) => request.resourceType() === 'media');
  await hand.click('Painel', 1.3);
  await film;
  // The film has to be gone before the walk to the door, so the test waits until the world has no
  // panel open.
  await guest.keyboard.press('Escape');
  await expect.poll(() => visitor.world().evaluate(() => worldClient.panels.open), wait).toBeUndefined();

  // On its other side, a barrel of the cellar would hide it.
  await standBefore('Casinha azul', -0.5);
  await hand.click('Casinha azul', 1.5);
  const question = visitor.world().getByRole('status').getByText('Esta porta pede uma senha');
  // `attached` asks only that the text is in the document, not that it can be seen.
  await question.waitFor({ state: 'attached' });
  // Goes to whatever has the focus, which is why the question has to be there first.
  await guest.keyboard.type('abre');
  await guest.keyboard.press('Enter');
  await guest.waitForURL(`**room=${DEFAULT_ROOM}`, { timeout: PATIENCE });
});
