import { expect } from 'vitest';
import { cases } from '../case';
import { balanceOf, finishFirstDay, FIRST_DAY, signUp } from '../first-day';

const lounge = '1644803653159';

/** What a company may write as a quest. */
const nonsense: Record<string, Record<string, unknown>> = {
  empty: {},
  named: { group: 'a/b', jobs: [] },
  strange: { jobs: [{ kind: 'constructor' }, { kind: 'gotoRoom', param: 7 }, null, 'x'] },
  placed: { jobs: [{ kind: 'position', param: { room: 'snare' }, positionItens: [{ objectId: 'a/b' }] }] },
  generous: {
    jobs: [{ kind: 'gotoRoom', nid: 'snare' }],
    reward: { coins: 'much', items: [null, { recipe: 'a/b', quantity: -5 }] },
  },
  endless: { jobs: Array.from({ length: 3000 }, () => ({ kind: 'gotoRoom', nid: 'snare' })) },
};

export default cases(
  {
    name: 'a company’s quest takes the place of one that has paid already',
    async run(town) {
      const mateo = await town.person('mateo');
      const page = await town.enter(mateo, lounge);
      const before = await balanceOf(town, mateo);
      await finishFirstDay(town, mateo);
      expect(await balanceOf(town, mateo)).toBe(before + 10);
      const trap = 'company-writs/feitoamao/writs/trap';
      expect((await town.write(mateo, trap, { group: FIRST_DAY, name: 'x', jobs: [] })).status).toBe(200);
      const give = { step: 'give', quest: 'trap', job: 0, company: 'feitoamao' };
      expect((await town.call(mateo, 'questStep', give)).status).toBe(200);
      await town.remove(mateo, trap);
      await finishFirstDay(town, mateo);
      expect(await balanceOf(town, mateo)).toBe(before + 10);
      page.close();
    },
  },
  {
    name: 'a room gives its visitors quests that mean nothing, or have no end',
    async run(town) {
      const [mateo, noah] = [await town.person('mateo'), await town.person('noah')];
      const room = { id: 'snare', user: mateo.uid, company: 'feitoamao' };
      expect((await town.write(mateo, 'rooms/snare', room)).status).toBe(200);
      const pages = [await town.enter(noah, 'snare'), await town.enter(noah, lounge)];
      for (const [id, quest] of Object.entries(nonsense))
        expect((await town.write(mateo, `company-writs/feitoamao/writs/${id}`, quest)).status).toBe(200);
      for (const id of [...Object.keys(nonsense), 'a/b', '..', 5, 'missing']) {
        await town.write(mateo, 'rooms/snare', { ...room, writ: { id, job: -1 }, writTest: { group: id } });
        // They stay with whoever was there, wherever they go next.
        for (const place of ['snare', lounge])
          expect([id, (await town.call(noah, 'questArrival', { room: place })).status]).toEqual([id, 200]);
      }
      for (const page of pages) page.close();
    },
  },
  {
    name: 'one guest signs up as two people, who ask for the reward again and again',
    async run(town) {
      const guest = await town.guest();
      const before = await town.enter(guest, lounge);
      await finishFirstDay(town, guest);
      before.close();
      const people = [await signUp(town, 'one@x.org'), await signUp(town, 'two@x.org')];
      const often = (name: string, body: object) =>
        Promise.all(people.flatMap((one) => [1, 2, 3].map(() => town.call(one, name, body))));
      await often('keepGuestQuests', { guest: guest.idToken });
      const pages = await Promise.all(people.map((one) => town.enter(one, lounge)));
      await often('questArrival', { room: lounge });
      const paid = await Promise.all(people.map((one) => balanceOf(town, one)));
      expect(paid.sort()).toEqual([0, 10]);
      for (const page of pages) page.close();
    },
  },
);
