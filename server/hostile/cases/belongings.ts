import { expect } from 'vitest';
import { KEY_RECIPE } from '../../../src/model/platform';
import { cases } from '../case';
import { isHosted, nameOf, type Person } from '../town';
import { encodeFields } from '../wire';

const world = '1592880902713';
const plaza = '1644803653158';

export default cases(
  {
    name: 'people help themselves to what they would have to earn',
    async run(town) {
      const thief = await town.person('kenji');
      const wishes: [path: string, fields: Record<string, unknown>, mask?: string[]][] = [
        [`user-container/${thief.uid}/itens/crown`, { objectId: 'crown', name: 'Coroa' }],
        ['container/box/itens/crown', { objectId: 'crown' }],
        [`users/${thief.uid}`, { popularity: 1e6 }, ['popularity']],
        [`users/${thief.uid}`, { vippoints: 1e6 }, ['vippoints']],
        [`userSkills/${world}/users/${thief.uid}`, { 1: { kind: 'hpdmg', value: 1e6 } }],
        [`maps/${world}/locations/new`, { owner: thief.uid, signature: 's' }],
      ];
      for (const [path, fields, mask] of wishes)
        expect([path, (await town.write(thief, path, fields, mask)).status]).toEqual([path, 403]);
      const line = await town.realtime(thief);
      expect((await line.ask('p', { p: 'nfts/77', d: { name: 'other' } })).s).toBe('permission_denied');
      line.close();
    },
  },
  {
    name: 'somebody founds a world to make the keys and things of others, and finds riches at home',
    async run(town) {
      const kai = await town.person('kenji');
      await town.write(kai, 'events/den', { id: 'den', admins: [kai.uid], promoter: kai.uid });
      const make = async (recipe: object) => {
        const made = { id: '5', name: 'x', kind: 'craft', baseQuantity: 100, tokenId: 'own', ...recipe };
        expect((await town.write(kai, 'eventRecipes/den/recipes/5', made)).status).toBe(200);
        return (await town.ask('/functions/main/craftItem', { as: kai, body: { event: 'den', recipe: '5' } }))
          .status;
      };
      const [guitar, berries] = ['1709290000008', '1709290000012'];
      const { tokenId: token } = (await town.read(kai, `eventRecipes/${world}/recipes/${guitar}`))!;
      expect(await make({})).toBe(200);
      expect(await make({ id: KEY_RECIPE, param: { room: plaza } })).toBe(409);
      expect(await make({ id: guitar })).toBe(409);
      expect(await make({ tokenId: token })).toBe(409);
      const gift = { idFrom: 'den', kindFrom: 'event', idTo: kai.uid, kindTo: 'user', token, quantity: 1 };
      const nowhere = { item: null, dbIdFrom: null, dbKindFrom: null, dbIdTo: null, dbKindTo: null };
      const body = { ...gift, ...nowhere };
      expect((await town.ask('/functions/wallet/transferToken', { as: kai, body })).status).toBe(409);

      expect((await town.write(kai, 'rooms/den', { id: 'den', user: kai.uid })).status).toBe(200);
      const bush = (recipe: string) => ({
        objectId: 'bush',
        triggers: { onClick: [{ kind: 'recipe', param: { recipe } }] },
      });
      const path = 'roomObjects/den/itens/bush';
      expect((await town.write(kai, path, bush(berries))).status).toBe(403);
      // What takes one's own things can be worked anywhere.
      expect((await town.write(kai, path, bush('1709290000103'))).status).toBe(200);
    },
  },
  {
    name: 'somebody founds a world that copies a neighbour’s, and plants the plaza’s bushes at home',
    async run(town) {
      const [noah, kai] = [await town.person('noah'), await town.person('kenji')];
      const craft = async (as: Person, event: string, recipe: string, at?: object) =>
        (await town.ask('/functions/main/craftItem', { as, body: { event, recipe, at } })).status;
      const found = async (as: Person, event: string, recipe: object) => {
        await town.write(as, `events/${event}`, { id: event, admins: [as.uid], promoter: as.uid });
        const made = { id: 'loaf', name: 'x', kind: 'craft', baseQuantity: 100, tokenId: 'crumb', ...recipe };
        expect((await town.write(as, `eventRecipes/${event}/recipes/1`, made)).status).toBe(200);
        return craft(as, event, '1');
      };
      expect(await found(noah, 'bakery', {})).toBe(200);
      expect(await found(kai, 'copy', { tokenId: 'other' })).toBe(409);
      expect(await found(kai, 'copy', { id: 'other' })).toBe(409);
      expect(await found(kai, 'copy', { id: 'other', tokenId: 'other' })).toBe(200);

      const berries = '1709290000012';
      const garden = { id: 'garden', user: kai.uid, event: 'copy' };
      const harvest = { kind: 'craft', param: { recipe: berries } };
      const bush = { objectId: 'bush', version: 4, triggers: { onClick: [harvest] } };
      expect((await town.write(kai, 'rooms/garden', garden)).status).toBe(200);
      expect((await town.write(kai, 'roomObjects/garden/itens/bush', bush)).status).toBe(200);
      const page = await town.enter(kai, 'garden');
      expect(await craft(kai, world, berries, { room: 'garden', item: 'bush' })).toBe(404);
      page.close();
      expect((await town.write(kai, 'rooms/garden', { event: world }, ['event'])).status).toBe(403);
      // All in one go, so that each change could rest on what is stored before the others.
      const grove = { id: 'grove', user: kai.uid };
      expect((await town.write(kai, 'rooms/grove', { ...grove, event: 'copy' })).status).toBe(200);
      const set = (path: string, fields: Record<string, unknown>) => ({
        update: { name: nameOf(path), fields: encodeFields(fields) },
      });
      const planted = set('roomObjects/grove/itens/bush', bush);
      const anew = [{ delete: nameOf('rooms/grove') }, set('rooms/grove', grove)];
      expect((await town.commit(kai, [planted, ...anew])).status).toBe(403);
      expect((await town.remove(kai, 'rooms/garden')).status).toBe(200);
      // The bush has gone with the room: nobody finds it where they lay out another one.
      expect((await town.write(kai, 'rooms/garden', { ...garden, event: world })).status).toBe(200);
      const again = await town.enter(kai, 'garden');
      expect(await craft(kai, world, berries, { room: 'garden', item: 'bush' })).toBe(404);
      again.close();
    },
  },
  {
    name: 'somebody files the key of their own room until it fits the plaza',
    async run(town) {
      const kai = await town.person('kenji');
      const ask = (name: string, body: object) =>
        town.ask<{ objectId: string }>(`/functions/main/${name}`, { as: kai, body });
      await town.write(kai, 'rooms/forge', { id: 'forge', user: kai.uid });
      const page = await town.enter(kai, 'forge');
      const { body: key } = await ask('makeRoomKey', { room: 'forge', name: 'x' });
      const position = { x: 1, y: 1, z: 0 };
      const { body: lying } = await ask('dropItem', { item: key.objectId, room: 'forge', position });
      const filed = { param: { room: plaza }, owner: 'helena' };
      await town.write(kai, `roomObjects/forge/itens/${lying.objectId}`, filed, ['param', 'owner']);
      await ask('collectItem', { room: 'forge', item: lying.objectId });
      page.close();
      expect((await town.write(kai, `rooms/${plaza}`, { locked: true }, ['locked'])).status).toBe(403);
    },
  },
  {
    name: 'somebody names what no record can be called',
    async run(town) {
      const kai = await town.person('kenji');
      const ask = async (name: string, body?: object) =>
        (await town.ask(`/functions/main/${name}`, { as: kai, body })).status;
      for (const room of ['\ud800', '€'.repeat(500)]) expect(await ask('questArrival', { room })).toBe(400);
      for (const room of ['%00', 'nowhere'])
        expect(await ask(`userLoggedOff?uid=1&roomId=${room}`)).toBe(400);
      expect(await ask('getAdminAssets?term=&kind=__proto__')).toBe(200);
    },
  },
  {
    name: 'who runs a company invents its stock, and writes quests that clear out the plaza',
    async run(town) {
      const mateo = await town.person('mateo');
      const key = { objectId: 'key', recipeId: KEY_RECIPE, param: { room: plaza } };
      expect((await town.write(mateo, 'company-container/feitoamao/itens/key', key)).status).toBe(403);

      const bench = { objectId: 'bench', position: { x: 1, y: 1, z: 0 }, static: true };
      const place = `roomObjects/${plaza}/itens/bench`;
      expect((await town.write(await town.person('helena'), place, bench)).status).toBe(200);
      const far = { objectId: 'bench', x0: 99, y0: 99, x1: 99, y1: 99, z1: 0 };
      const job = { id: 0, kind: 'position', name: 'x', param: { room: plaza }, positionItens: [far] };
      const quest = { group: 'broom', name: 'x', jobs: [job] };
      expect((await town.write(mateo, 'company-writs/feitoamao/writs/broom', quest)).status).toBe(200);
      const body = { step: 'give', quest: 'broom', job: 0, company: 'feitoamao' };
      expect((await town.ask('/functions/main/questStep', { as: mateo, body })).status).toBe(200);
      expect(await town.read(mateo, place)).toMatchObject({ position: bench.position });
    },
  },
  {
    name: 'somebody guesses birthdays and the passwords of doors',
    async run(town) {
      const [owner, guest] = [await town.person('helena'), await town.guest()];
      const ask = (fieldPath: string, value: object, collectionId = 'users') =>
        town.ask('/v1/projects/virtual-worlds/databases/(default)/documents:runAggregationQuery', {
          as: guest,
          body: {
            structuredAggregationQuery: {
              structuredQuery: {
                from: [{ collectionId }],
                where: { fieldFilter: { field: { fieldPath }, op: 'EQUAL', value } },
              },
              aggregations: [{ alias: 'n', count: {} }],
            },
          },
        });
      const search = (field: string, value: string) =>
        town.ask('/door', { as: guest, body: { search: ['users', field, value] } });
      const born = { integerValue: '0' };
      if (isHosted) {
        await town.write(owner, `users/${owner.uid}`, { birthdate: 0 }, ['birthdate']);
        const nobody = [{ result: { aggregateFields: { n: { integerValue: '0' } } } }];
        expect((await ask('birthdate', born)).body).toMatchObject(nobody);
        expect((await ask('birthdate', born, 'users-rest')).status).toBe(403);
        expect((await search('birthdate', '0')).status).toBe(403);
        expect((await search('email', 'helena@mundareu.example')).body).toEqual([owner.uid]);
      } else {
        expect((await ask('birthdate', born)).status).toBe(403);
        expect((await ask('email', { stringValue: 'x@x.org' })).status).toBe(200);
      }

      const door = { kind: 'door', param: { kind: 'toRoom', roomToGo: plaza, password: 'sésamo' } };
      const item = { objectId: 'door', owner: owner.uid, triggers: { onClick: [door] } };
      const path = `roomObjects/${plaza}/itens/door`;
      expect((await town.write(owner, path, item)).status).toBe(200);
      expect(JSON.stringify(await town.read(owner, path))).toContain('sésamo');
      expect(JSON.stringify(await town.read(guest, path))).not.toContain('sésamo');

      const knock = (password: string) =>
        town.ask('/functions/main/checkDoorPassword', {
          as: guest,
          body: { room: plaza, item: 'door', password },
        });
      expect((await knock('abre-te')).body).toEqual({ open: false });
      expect((await knock('sésamo')).body).toEqual({ open: true });
      const statuses = [];
      for (let n = 0; n < 11; n++) statuses.push((await knock(`guess ${n}`)).status);
      expect(statuses.at(-1)).toBe(429);
    },
  },
);
