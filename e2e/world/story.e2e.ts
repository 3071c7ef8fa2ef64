/*
 * Plays a quest from its first talk to its reward, with a real account in a real browser page, and
 * then checks that two visitors on the same quest don't share their progress. A player object does
 * what somebody would do: messages go to the world inside the page, and the answers are read and
 * clicked in the shell around it. Progress is read from the tracker in the page, while the bag and
 * the points are read from the site's documents. The steps of the long story depend on each other,
 * so their order can't be changed freely.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { FromWorldKinds } from '../../src/bridge/from-world';
import { rooms } from '../../server/seed/rooms';
import { things, UMBRELLA_QUEST, UMBRELLA_RECIPE } from '../../server/seed/story/ids';
import type { Client } from '../../src/world/client/client';
import { signUp } from '../support/accounts';
import { openSite, type Site } from '../support/site';
import { PATIENCE, visit, wait } from '../support/visit';
import { Visitor } from '../support/world';

/**
 * Declared for its type alone: whatever names it runs inside the world's page through evaluate,
 * not in the process of the test.
 */
declare const worldClient: Client;

let site: Site;
beforeAll(async () => {
  site = await openSite();
});
afterAll(() => site.close());

/** Somebody with a new account, on a small screen: pictures are drawn without a graphics card. */
async function newcomer(): Promise<Page> {
  const page = await visit(site);
  await signUp(page);
  await page.waitForURL('**/game');
  // The first steps would come up in the middle, and stand where the next task is written.
  await page.evaluate(() => localStorage.setItem('tutorial', 'seen'));
  await page.setViewportSize({ width: 400, height: 520 });
  return page;
}

/** What a newcomer does in the story, as the world page tells it to the shell. */
class Player {
  constructor(readonly visitor: Visitor) {}

  get page(): Page {
    return this.visitor.page;
  }

  /**
   * Presses the answers one after another. A part of a label is enough, since a name given as a
   * string matches anywhere in it, and each click waits until its button has come.
   */
  async say(...lines: string[]): Promise<void> {
    for (const line of lines)
      await this.page.locator('#npcModal').getByRole('button', { name: line }).click();
  }

  /**
   * Tells the shell that the character was spoken to, and comes back only once the dialog is open,
   * because the answers are looked for inside it.
   */
  async meet(npcId: string): Promise<void> {
    await this.tell('npcTalk', { param: { npcId } });
    await this.page.locator('#npcModal[open]').waitFor();
  }

  /**
   * Ending a talk either closes the dialog or first asks whether a task should wait. Whichever
   * comes first ends the waiting, and the question is answered if it was that.
   */
  async leave(): Promise<void> {
    await this.page.getByRole('button', { name: 'Encerrar conversa' }).click();
    const later = this.page.getByRole('button', { name: 'Deixar para depois' });
    const closed = this.page.locator('#npcModal:not([open])');
    // Attached is enough, and needed: a closed dialog isn't visible, so waiting for something
    // visible would run out of time whenever no question comes.
    await later.or(closed).first().waitFor({ state: 'attached' });
    if (await later.isVisible()) await later.click();
  }

  /** The thing's own action, as a click on it runs it. */
  async use(item: string, job: number): Promise<void> {
    // The job is the number of the task within the quest that the thing belongs to: 0 for what
    // lies in the plaza, 2 for the bells, 5 for the umbrella.
    const param = { kind: 'test', writ: UMBRELLA_QUEST, job, triggerKind: 'onClick', equip: [] };
    await this.tell('itemWrit', { param: { ...param, entity: { kind: 'item', id: item } } });
  }

  async openPage(): Promise<void> {
    await this.tell('embed', { param: { link: '/config.json' } } as FromWorldKinds['embed']);
    await this.page.locator('youtube-component iframe').waitFor();
  }

  /**
   * The text is awaited before the button is pressed, so that a dialog with another message isn't
   * closed by mistake. The name is exact, or any label with these two letters in it would match.
   */
  async read(text: string): Promise<void> {
    await this.page.getByRole('dialog').getByText(text).waitFor();
    await this.page.getByRole('button', { name: 'OK', exact: true }).click();
  }

  /** The first task: what lies about in the plaza and doesn't belong there. */
  async findAll(): Promise<void> {
    await this.use(things.cup, 0);
    await this.read('ainda morno');
    await this.use(things.postcard, 0);
    await this.read('Horizonte');
    await this.use(things.splinter, 0);
    await this.read('lasca de cedro');
  }

  /**
   * The tracker's text is the sign that the quest has moved on, so this also holds back the next
   * action until then.
   */
  async next(step: string): Promise<void> {
    await this.page.locator('quest-tracker').getByText(step).waitFor();
  }

  /**
   * The address names the new room before anything is asked of the world in it, and then the
   * visitor still has to arrive there.
   */
  async arriveIn(room: string): Promise<void> {
    await this.page.waitForURL(`**room=${room}`);
    await this.visitor.arrive();
  }

  /**
   * The kind decides which fields are allowed, so a wrong message fails when types are checked.
   * Name and fields travel as one pair because evaluate takes a single argument; inside the page
   * the tie between their types is lost, hence the cast.
   */
  private async tell<Kind extends 'npcTalk' | 'itemWrit' | 'embed'>(
    kind: Kind,
    fields: FromWorldKinds[Kind],
  ): Promise<void> {
    const message = [kind, fields] as const;
    await this.visitor
      .world()
      .evaluate(([name, said]) => worldClient.postMessage(name, said as never), message);
  }
}

test(
  'a newcomer follows the yellow umbrella through four rooms, and is rewarded',
  async () => {
    const visitor = await Visitor.enter(site, rooms.plaza, await newcomer());
    const player = new Player(visitor);
    await player.meet('cida');
    await player.say('Precisa de ajuda');
    await player.next('Três coisas fora do lugar');
    // Claims the find before anything has been found, to see that it is turned down.
    await player.say('Perguntas anteriores', 'Sobre o guarda-chuva', 'Achei.');
    await player.page.getByText('Ainda não, meu bem.').waitFor();
    await player.leave();
    await player.use(things.cup, 0);
    await player.read('ainda morno');
    await player.use(things.postcard, 0);
    await player.read('Horizonte');

    // Whoever comes back later goes on where they were.
    await visitor.reload();
    // Only the third thing is used after the reload, so the next step can come only if the first
    // two have been kept.
    await player.use(things.splinter, 0);
    await player.read('lasca de cedro');
    await player.next('Siga o postal');

    await player.meet('cida');
    await player.say('O que tem para fazer', 'Me leva ao Horizonte');
    await player.arriveIn(rooms.lounge);
    await player.next('Os três sinos');
    // The red bell comes last in the right order, so ringing it first must be refused. The order
    // yellow, green, red has to work after that mistake.
    await player.use(things.redBell, 2);
    await player.read('Não era esse');
    for (const bell of [things.yellowBell, things.greenBell, things.redBell]) await player.use(bell, 2);
    await player.read('cheira a chuva');
    // A page that was opened by hand ends with its window, or with the room.
    const played = player.page.locator('youtube-component');
    await player.openPage();
    await played.getByRole('button', { name: 'Fechar' }).click();
    await expect.poll(() => played.getByRole('button').count(), wait).toBe(0);
    // Opened once more and left open on purpose: this time leaving the room has to end it, which
    // is checked on arrival in the workshop.
    await player.openPage();
    await player.meet('sol');
    await player.say('Você conhece o Amaro', 'E o guarda-chuva', 'Quero.');

    await player.arriveIn(rooms.workshop);
    // Asked once and without patience, since nothing of the page may be left by the time the
    // visitor has arrived.
    expect(await played.getByRole('button').count()).toBe(0);
    await player.meet('julian');
    await player.say(
      'Vim pelo guarda-chuva',
      'Não tenho tábua',
      'Aqui está o cedro',
      'Me ajuda a pôr',
      'Me leva lá',
    );

    await player.arriveIn(rooms.board);
    await player.use(things.umbrella, 5);
    await player.next('Conversa de malandro');
    await player.meet('ventania');
    await player.say(
      'Esse guarda-chuva não é seu',
      'Guarda-chuva não tem nome',
      'Se a sua avó fez',
      'Me leva de volta',
    );

    await player.arriveIn(rooms.plaza);
    await player.meet('gigi');
    await player.say('Vai chover', 'Me empresta um boné', 'E como ficou');
    await player.page.getByText('Deixa eu ajeitar').waitFor();
    await player.leave();
    await player.page.locator('quest-tracker button').click();
    const log = player.page.locator('#questLog');
    // What is done while the line is away counts as soon as that is back.
    await player.page.context().setOffline(true);
    // Both answers are ticked and handed in without a line. The tracker may only move on after the
    // line is back, so its next step is awaited below that.
    await log.getByLabel('Quem chega perto é ouvido').check();
    await log.getByLabel('Sinos se tocam na ordem').check();
    await log.getByRole('button', { name: 'Conferir' }).click();
    await player.page.context().setOffline(false);
    await player.next('Devolva à Dona Cida');
    await log.getByRole('button', { name: 'Fechar' }).click();

    await player.meet('cida');
    await player.say('Sobre o guarda-chuva', 'Achei.');
    await player.page.getByText('eu nunca perdi nada').waitFor();
    await player.leave();
    await player.read('Guarda-chuva amarelo');
    // Reads the bag from the documents and not from the page, and keeps only umbrellas made by
    // this quest's recipe, whatever else a newcomer owns.
    const mine = async () => {
      const bag = await site.documents.list(`user-container/${visitor.uid}/itens`);
      return [...bag.values()].filter(({ recipeId }) => recipeId === UMBRELLA_RECIPE);
    };
    // Exactly one: a reward that was given twice would show here.
    expect(await mine()).toHaveLength(1);
    await expect
      .poll(() => site.documents.get(`company-writ/${UMBRELLA_QUEST}/users/${visitor.uid}`), wait)
      .toMatchObject({ points: 120, totalPoints: 120 });

    // Held in the hand, it isn't left behind in the square.
    await player.page.getByRole('button', { name: 'Mais', exact: true }).click();
    await player.page.getByText('Bolsa', { exact: true }).last().click();
    await player.page.getByRole('button', { name: 'Guarda-chuva amarelo' }).click();
    await player.page.getByRole('button', { name: 'Segurar' }).click();
    const inHand = visitor.world().locator('.handsBar').getByText('Guarda-chuva amarelo');
    await inHand.waitFor();
    // What is held has left the bag, and that must be stored by the time the hand shows it.
    expect(await mine()).toEqual([]);
    // Nor is it where one has put it down and picked it up again.
    // In so small a window the question about the microphone lies over the button.
    await inHand.dispatchEvent('click');
    // The click on the hand puts the umbrella down. Only when the hand is empty can the button
    // within reach be the one that picks it up.
    await expect.poll(() => inHand.count(), wait).toBe(0);
    await visitor
      .world()
      .locator('.withinReach')
      .getByRole('button', { name: 'Guarda-chuva amarelo' })
      .dispatchEvent('click');
    await inHand.waitFor();
    // Leaves the square with the umbrella in hand. It has to be back in the bag afterwards, once
    // and not twice.
    await player.meet('cida');
    await player.say('O que tem para fazer', 'Me leva ao Horizonte');
    await expect.poll(mine, wait).toHaveLength(1);
  },
  8 * PATIENCE,
);

test(
  'two on the same quest go on each for themselves',
  async () => {
    const [ana, rui] = await Promise.all([seeker(), seeker()]);
    await ana.findAll();
    await ana.next('Siga o postal');
    // Ana has finished the first task and Rui hasn't touched a thing, so his tracker must still
    // show the first step.
    await rui.next('Três coisas fora do lugar');
    await rui.findAll();
    await rui.next('Siga o postal');
  },
  8 * PATIENCE,
);

/** Somebody new who has just been asked to look for the umbrella. */
async function seeker(): Promise<Player> {
  // The task is taken on and the talk ended, so each seeker starts at the first step with no
  // dialog in the way.
  const player = new Player(await Visitor.enter(site, rooms.plaza, await newcomer()));
  await player.meet('cida');
  await player.say('Precisa de ajuda');
  await player.next('Três coisas fora do lugar');
  await player.leave();
  return player;
}
