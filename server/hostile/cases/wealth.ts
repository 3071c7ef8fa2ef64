import { expect } from 'vitest';
import { NATIVE_COIN_RECIPE } from '../../../src/model/npc';
import { platform } from '../../../src/model/platform';
import { cardTokens } from '../../standins/card-provider';
import { cases } from '../case';
import { balanceOf, finishFirstDay, signUp } from '../first-day';
import { inBag } from '../live-query';
import type { Answer, Person, Town } from '../town';

const lounge = '1644803653159';
const position = { x: 1, y: 1, z: 0 };

const reasonOf = ({ status, body }: Answer<{ reason?: string }>) => body.reason ?? status;

/** Founds a world of somebody's own. */
async function found(town: Town, as: Person, event: string): Promise<void> {
  const world = { id: event, admins: [as.uid], promoter: as.uid };
  const { status, body } = await town.write(as, `events/${event}`, world);
  expect(status, JSON.stringify(body)).toBe(200);
}

/** Writes a recipe down there, by which anybody makes one thing out of nothing. */
const invent = (town: Town, as: Person, event: string, recipe: object) =>
  town.write(as, `eventRecipes/${event}/recipes/1`, {
    ...{ id: `${event}-1`, name: event, tokenId: `${event}-token`, kind: 'craft', baseQuantity: 100 },
    ...recipe,
  });

/** Makes it, and tells the id that it has in the bag. */
async function make(town: Town, as: Person, event: string): Promise<string> {
  await found(town, as, event);
  await invent(town, as, event, {});
  expect((await town.call(as, 'craftItem', { event, recipe: '1' })).status).toBe(200);
  return inBag(town, as, `${event}-token`);
}

export default cases(
  {
    name: 'a world’s number is written as a number, so that rules and functions read two worlds in it',
    async run(town) {
      const kai = await town.person('kenji');
      await found(town, kai, '70');
      const wage = { id: 7, param: { item: NATIVE_COIN_RECIPE, quantity: 1e15, periodicity: 0 } };
      const npc = { id: 'midas', welcome: 'x', questions: [{ id: 1, question: 'x', action: wage }] };
      // Nothing is called 0: that is the platform's own world.
      for (const event of [70, 0, '0', NaN, { toString: 'x' }])
        expect([event, (await town.write(kai, 'npcs/midas', { ...npc, event })).status]).toEqual([
          event,
          403,
        ]);
      expect((await town.write(kai, 'npcs/midas', { ...npc, event: '70' })).status).toBe(200);
      const page = await town.enter(kai, lounge);
      const asked = { npc: 'midas', node: 'questions.0', room: lounge };
      expect((await town.call(kai, 'npcChoice', asked)).body).toMatchObject({ news: [{ what: 'empty' }] });
      page.close();
      expect((await town.write(kai, 'rooms/zero', { id: 'zero', user: kai.uid, event: 70 })).status).toBe(
        403,
      );
    },
  },
  {
    name: 'a world of somebody’s own sells the platform’s land, and works turn up in the wallets of others',
    async run(town) {
      const kai = await town.person('kenji');
      await found(town, kai, 'atlantis');
      const lay = { event: 'atlantis', name: 'x', latitude: 1, longitude: 1, price: 5 };
      const { body } = await town.call<{ room: string }>(kai, 'layOutPlot', lay);
      const plot = await town.read(kai, `maps/atlantis/locations/${body.room}`);
      expect(plot?.token).toMatch(/./);
      expect(plot?.token).not.toBe(platform.terrainToken);

      // Land is what lies on the map, whatever a room says of itself.
      expect((await town.write(kai, 'rooms/estate', { id: 'estate', user: kai.uid, block: 1 })).status).toBe(
        200,
      );
      const title = await town.call<{ tokenId: string }>(kai, 'takeTitle', { room: 'estate' });
      expect(title.body.tokenId).toBe(platform.buildingToken);

      const own = { walletKind: 'user', walletId: kai.uid };
      const make = (work: object) =>
        town.ask('/functions/wallet/createNFT', {
          as: kai,
          body: { img: 'x', id: '1', url: 'x', name: 'x', token: 'fresh', ...work },
        });
      expect((await make(own)).status).toBe(200);
      for (const work of [
        { props: { father: 'estate' } },
        { walletKind: 'user', walletId: 'noah' },
        { ...own, token: platform.terrainToken },
        { ...own, props: { room: lounge } },
        { walletKind: 'event', walletId: 'atlantis', props: { room: lounge } },
      ])
        expect([work, (await make(work)).status]).toEqual([work, 403]);
    },
  },
  {
    name: 'a stranger’s room stands in the office of a company, and they among its people as its head',
    async run(town) {
      const noah = await town.person('noah');
      const room = { id: 'annex', user: noah.uid };
      for (const more of [{ company: 'feitoamao' }, { father: lounge }, { father: lounge, noWalk: true }])
        expect([more, (await town.write(noah, 'rooms/annex', { ...room, ...more })).status]).toEqual([
          more,
          403,
        ]);
      const card = (full_name: unknown) =>
        town.write(noah, `company-workers/feitoamao/workers/${noah.uid}`, { uid: noah.uid, full_name });
      expect((await card('Mateo')).status).toBe(403);
      expect((await card((await town.read(noah, `users/${noah.uid}`))?.full_name)).status).toBe(200);
    },
  },
  {
    name: 'somebody offers a thing, and swaps it for a stone of the same id',
    async run(town) {
      const [kai, noah] = [await town.person('kenji'), await town.person('noah')];
      const item = await make(town, kai, 'luthier');
      const offered = await town.call<{ id: string }>(kai, 'offerTrade', {
        ...{ to: noah.uid, things: [{ item, quantity: 1 }], price: 0 },
      });
      expect(offered.status).toBe(200);
      expect((await town.write(kai, 'rooms/swap', { id: 'swap', user: kai.uid })).status).toBe(200);
      const page = await town.enter(kai, 'swap');
      expect((await town.call(kai, 'dropItem', { item, room: 'swap', position })).status).toBe(200);
      const place = `roomObjects/swap/itens/${item}`;
      expect((await town.remove(kai, place)).status).toBe(200);
      const stone = {
        objectId: item,
        name: 'luthier',
        owner: kai.uid,
        tokenId: '1',
        quantity: 1,
        version: 4,
      };
      expect((await town.write(kai, place, stone)).status).toBe(200);
      expect((await town.call(kai, 'collectItem', { room: 'swap', item })).status).toBe(200);
      page.close();
      const answer = await town.call(noah, 'answerTrade', { trade: offered.body.id, accept: true });
      expect(reasonOf(answer)).toBe('changed');
    },
  },
  {
    name: 'somebody takes a thing out of another’s hand, who then has it in the bag once',
    async run(town) {
      const [kai, noah] = [await town.person('kenji'), await town.person('noah')];
      const item = await make(town, noah, 'umbrellas');
      const pages = [await town.enter(kai, lounge), await town.enter(noah, lounge)];
      const { body: thing } = await town.call(noah, 'dropItem', { item, room: lounge, position });
      const here = { room: lounge, item: thing.objectId };
      const hold = { uid: noah.uid, ...position, rx: 0, ry: 0, rz: 0, space: 0 };
      expect((await pages[1]!.ask('p', { p: `inHand/${lounge}/${here.item}`, d: hold })).s).toBe('ok');
      expect(reasonOf(await town.call(kai, 'collectItem', here))).toBe('gone');
      const back = await Promise.all([1, 2, 3, 4].map(() => town.call(noah, 'collectItem', here)));
      expect(back.filter(({ status }) => status === 200)).toHaveLength(1);
      for (const page of pages) page.close();
    },
  },
  {
    name: 'a plank is called a mirror ball',
    async run(town) {
      const kai = await town.person('kenji');
      const item = await make(town, kai, 'sawmill');
      expect(reasonOf(await town.call(kai, 'labelItem', { item, name: 'Globo de espelhos' }))).toBe('unique');
    },
  },
  {
    name: 'a chest holds itself, another one names somebody else’s, and hands reach in from afar',
    async run(town) {
      const [kai, noah] = [await town.person('kenji'), await town.person('noah')];
      const chest = (objectId: string, owner: Person, param: object = {}) => ({
        ...{ objectId, name: 'x', owner: owner.uid, tokenId: '1', quantity: 1, version: 4 },
        triggers: { onClick: [{ kind: 'container', param: { isDB: true, ...param } }] },
      });
      for (const [as, room] of [[kai, 'lair'] as const, [noah, 'home'] as const])
        expect((await town.write(as, `rooms/${room}`, { id: room, user: as.uid })).status).toBe(200);
      const pages = [await town.enter(kai, 'lair'), await town.enter(noah, 'home')];

      const self = { room: 'lair', container: 'self' };
      const place = 'roomObjects/lair/itens/self';
      await town.write(kai, place, chest('self', kai, { itens: [{ objectId: 'self' }] }));
      expect((await town.call(kai, 'openContainer', self)).status).toBe(200);
      expect((await town.call(kai, 'takeStoredItem', { ...self, item: 'self' })).status).toBe(409);

      await town.write(noah, 'roomObjects/home/itens/trunk', chest('trunk', noah));
      const item = await make(town, noah, 'jeweller');
      const trunk = { room: 'home', container: 'trunk' };
      const { body: ring } = await town.call(noah, 'storeItem', { ...trunk, item });
      const take = { item: ring.objectId, room: 'home', container: 'trunk' };
      expect(reasonOf(await town.call(kai, 'takeStoredItem', take))).toBe('away');
      expect(reasonOf(await town.call(kai, 'collectItem', { room: 'home', item: 'trunk' }))).toBe('away');

      expect((await town.call(noah, 'collectItem', { room: 'home', item: 'trunk' })).status).toBe(200);
      await town.write(kai, 'roomObjects/lair/itens/trunk', chest('trunk', kai));
      expect((await town.call(kai, 'collectItem', { room: 'lair', item: 'trunk' })).status).toBe(200);
      expect((await town.call(kai, 'dropItem', { room: 'lair', item: 'trunk', position })).status).toBe(200);
      const stolen = await town.call(kai, 'takeStoredItem', { ...take, room: 'lair' });
      expect(reasonOf(stolen)).toBe('notYours');
      for (const page of pages) page.close();
    },
  },
  {
    name: 'new accounts finish the first day’s quest without ever coming in',
    async run(town) {
      const coin = await signUp(town, 'mint@x.org');
      const finish = async () => {
        await finishFirstDay(town, coin);
        return balanceOf(town, coin);
      };
      expect(await finish()).toBe(0);
      // Whoever does the same in the world gets what was promised.
      const page = await town.enter(coin, lounge);
      expect(await finish()).toBe(10);
      page.close();
    },
  },
  {
    name: 'somebody copies a neighbour’s recipe, and is the first to make a piece',
    async run(town) {
      const [kai, noah] = [await town.person('kenji'), await town.person('noah')];
      await found(town, noah, 'potter');
      await found(town, kai, 'forger');
      expect((await invent(town, noah, 'potter', { tokenId: 'clay' })).status).toBe(200);
      expect((await invent(town, kai, 'forger', { tokenId: 'clay' })).status).toBe(200);
      const craft = async (as: Person, event: string) =>
        reasonOf(await town.call(as, 'craftItem', { event, recipe: '1' }));
      expect([await craft(kai, 'forger'), await craft(noah, 'potter')]).toEqual(['notYours', 200]);
    },
  },
  {
    name: 'a room of somebody’s own moves the platform company’s tasks',
    async run(town) {
      const [kai, helena] = [await town.person('kenji'), await town.person('helena')];
      const company = 'praca';
      const card = `task-boards/${company}/cards/secret`;
      expect((await town.write(helena, card, { name: 'x', list: 'fazer' })).status).toBe(200);
      const room = { id: 'office', user: kai.uid };
      expect((await town.write(kai, 'rooms/office', { ...room, trello: { list: 'fazer' } })).status).toBe(
        403,
      );
      expect((await town.write(kai, 'rooms/office', room)).status).toBe(200);
      await town.write(kai, 'roomObjects/office/itens/secret', { objectId: 'secret', owner: kai.uid });
      const move = { companyId: company, toListId: 'feito', cardsToMove: ['secret'], room: 'office' };
      const page = await town.enter(kai, 'office');
      expect((await town.call(kai, 'moveCardsToList', move)).status).toBe(403);
      page.close();
      expect(await town.read(helena, card)).toMatchObject({ list: 'fazer' });
    },
  },
  {
    name: 'somebody presses “pay” again and again, since the money has not come',
    async run(town) {
      const samira = await town.person('samira');
      const wallet = { kind: 'user', id: samira.uid };
      const ask = <T>(name: string, body?: object) =>
        town.ask<T>(`/functions/wallet/${name}`, { as: samira, body });
      const pay = async (quantity: number) => {
        const card = { number: '4111111111111111', expiration: '12/2099', cvv: '123' };
        const { token } = (await town.ask<{ token: string }>(cardTokens, { body: card })).body;
        const payment = { ...wallet, token, holder: 'x', brand: 'x', quantity, request: 'one' };
        return ask<{ result: { id: string }; reason?: string }>('buyZintels', payment);
      };
      const before = await balanceOf(town, samira);
      const paid = await Promise.all([50, 50, 50, 50].map(pay));
      expect(reasonOf(await pay(500))).toBe('otherRequest');
      const settle = paid.map(({ body }) =>
        ask('transactionToZintel', { transaction: body.result, kind: 'user' }),
      );
      await Promise.all(settle);
      expect(await balanceOf(town, samira)).toBe(before + 50);
      const { body: history } = await ask<{ reason: string }[]>('getTransactions', wallet);
      expect(history.filter(({ reason }) => reason === 'card')).toHaveLength(1);
    },
  },
);
