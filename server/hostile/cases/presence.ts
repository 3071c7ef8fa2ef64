/*
 * Checks what people may do depending on whether they are in a room, look after it, are locked out
 * of it or were banned. Being there means having a page open through town.enter, and closing it
 * means leaving. Things and positions are documents written with town.write, while talk,
 * attendance and things in hand go over the page with ask. Most refusals stand beside an accepted
 * attempt of the same kind, which shows that the rule and not the request was the cause.
 */
import { expect } from 'vitest';
import { cases } from '../case';
import type { Person, Town } from '../town';

const plaza = '1644803653158';
const held = (uid: string) => ({ uid, x: 1, y: 2, z: 0, rx: 0, ry: 0, rz: 0, space: 0 });
const line = (uid: string) => ({ text: 'x', user: { _id: uid } });

/** A room of Kenji's with a loose cup in it. */
async function furnish(town: Town, id: string, more = {}): Promise<Person> {
  // The room is founded before the cup is put in it. Fields in more come last and replace the
  // defaults.
  const owner = await town.person('kenji');
  await town.write(owner, `rooms/${id}`, { id, user: owner.uid, ...more });
  await town.write(owner, `roomObjects/${id}/itens/cup`, { objectId: 'cup', position: { x: 1, y: 1, z: 0 } });
  return owner;
}

export default cases(
  {
    name: 'a guest holds all that lies in a room, and is gone without a word',
    ownServer: true,
    async run(town) {
      const [guest, keeper] = [await town.guest(), await town.person('helena')];
      const things = ['cup', 'hat'].map((id) => `roomObjects/${plaza}/itens/${id}`);
      for (const thing of things) expect((await town.write(keeper, thing, {})).status).toBe(200);
      const page = await town.realtime(guest);
      const seat = `attendance/${plaza}/${guest.uid}/page`;
      expect((await page.ask('p', { p: seat, d: true })).s).toBe('ok');
      // Nobody stays for ever by saying so.
      expect((await page.ask('o', { p: seat, d: true })).s).toBe('invalid_data');
      for (const thing of ['cup', 'hat'])
        expect((await page.ask('p', { p: `inHand/${plaza}/${thing}`, d: held(guest.uid) })).s).toBe('ok');
      // Whoever looks after the room takes a thing out of any hand.
      const helena = await town.enter(keeper, plaza);
      // Only the cup is freed here. The hat stays in the guest's hand for the next step.
      expect((await helena.ask('p', { p: `inHand/${plaza}/cup`, d: null })).s).toBe('ok');
      // The guest closes the page without putting the hat back, so the server has to let go of it.
      page.close();
      const noah = await town.enter(await town.person('noah'), plaza);
      const take = async () => (await noah.ask('p', { p: `inHand/${plaza}/hat`, d: held('noah') })).s;
      // Asks again until it works, because the server may notice the closed page a moment later.
      await expect.poll(take).toBe('ok');
      for (const one of [helena, noah]) one.close();
      // The plaza isn't this case's own room, so its things are taken out again.
      for (const thing of things) await town.remove(keeper, thing);
    },
  },
  {
    name: 'somebody moves and clears things and people of a room where they are not',
    async run(town) {
      const owner = await furnish(town, 'parlour');
      const [noah, cup] = [await town.person('noah'), 'roomObjects/parlour/itens/cup'];
      const push = async (x: number) =>
        (await town.write(noah, cup, { position: { x, y: 1, z: 0 } }, ['position'])).status;
      // Noah has no page in the room yet, so both attempts fail. The same push(2) succeeds once he
      // has entered.
      expect([await push(2), (await town.remove(noah, cup)).status]).toEqual([403, 403]);
      const pages = [await town.enter(noah, 'parlour'), await town.enter(owner, 'parlour')];
      // Being there isn't enough for every move: x = 2 is fine, x = 1,000,000 is not.
      expect([await push(2), await push(1e6)]).toEqual([200, 403]);
      const place = `userPosition/parlour/position/${owner.uid}`;
      await town.write(owner, place, { uid: owner.uid, x: 1, a: 0 });
      // Both are in the room now, so what stops him is that the position belongs to somebody else.
      expect((await town.write(noah, place, { a: -1 }, ['a'])).status).toBe(403);
      expect((await town.remove(noah, place)).status).toBe(403);
      for (const page of pages) page.close();
    },
  },
  {
    name: 'a guest reads, writes and tidies up behind a locked door',
    ownServer: true,
    async run(town) {
      const owner = await furnish(town, 'locked');
      const guest = await town.guest();
      // Both enter while the door is still open, so the guest already has a page there when it
      // gets locked.
      const [outside, inside] = [await town.enter(guest, 'locked'), await town.enter(owner, 'locked')];
      const chats = ['talk/room/locked', 'talk/room/locked-table', 'chatOnRoom/locked'];
      const hears = (p: string) => outside.ask('q', { p, h: '' });
      // This chat is listened to before the door is locked, the other two only afterwards. That
      // covers both a listener to be cut off and listeners to be turned away.
      expect((await hears(chats[0]!)).s).toBe('ok');
      await town.write(owner, 'rooms/locked', { locked: true }, ['locked']);
      // The path stands beside the answer so that a failure tells which chat it was.
      for (const p of chats.slice(1)) expect([p, (await hears(p)).s]).toEqual([p, 'permission_denied']);
      for (const [page, uid, s] of [
        [outside, guest.uid, 'permission_denied'],
        [inside, owner.uid, 'ok'],
      ] as const)
        expect((await page.ask('p', { p: `${chats[0]}/-${uid.length}`, d: line(uid) })).s).toBe(s);
      const cup = 'roomObjects/locked/itens/cup';
      expect((await town.write(guest, cup, { position: { x: 2 } }, ['position'])).status).toBe(403);
      // Nor does whoever waits there put themselves among those who take part.
      const list = 'conferenceUsers/locked';
      // The guest adds nobody but themselves and is still refused, while the owner may do the
      // same.
      expect((await town.write(guest, list, { [guest.uid]: { uid: guest.uid } })).status).toBe(403);
      expect((await town.write(owner, list, { [owner.uid]: { uid: owner.uid } })).status).toBe(200);
      // Whoever listened before the door was locked hears no more.
      await expect.poll(() => outside.heard.some(({ a }) => a === 'c'), { timeout: 20_000 }).toBe(true);
      for (const page of [outside, inside]) page.close();
    },
  },
  {
    name: 'somebody who was sent away goes on talking, reacting and laying things down',
    ownServer: true,
    async run(town) {
      const [helena, noah] = [await town.person('helena'), await town.person('noah')];
      const event = String((await town.read(helena, `rooms/${plaza}`))!.event);
      const ban = (banned: boolean) => town.call(helena, 'banFromEvent', { event, uid: 'noah', banned });
      const page = await town.enter(noah, plaza);
      // Tries five things in a fixed order: talking, reacting, laying a vase, taking it in hand
      // and moving. The time in the first two paths gives each round new entries.
      const tries = async () => [
        (await page.ask('p', { p: `talk/room/${plaza}/${Date.now() % 1e6}`, d: line('noah') })).s,
        (await page.ask('p', { p: `event_emojis/${event}/${Date.now()}`, d: { thumbnail: 'e' } })).s,
        (await town.write(noah, `roomObjects/${plaza}/itens/vase`, { objectId: 'vase', owner: 'noah' }))
          .status,
        (await page.ask('p', { p: `inHand/${plaza}/vase`, d: held('noah') })).s,
        (await town.write(noah, `userPosition/${plaza}/position/noah`, { uid: 'noah', x: 1 })).status,
      ];
      // All five work before the ban, so the refusals afterwards can only come from it.
      expect(await tries()).toEqual(['ok', 'ok', 200, 'ok', 200]);
      // Without the vase the second round has to lay it anew, as the first did, and doesn't just
      // change one that stands there.
      await town.remove(helena, `roomObjects/${plaza}/itens/vase`);
      await ban(true);
      const no = 'permission_denied';
      expect(await tries()).toEqual([no, no, 403, no, 403]);
      // Lifts the ban, so that noah can enter the event again after this case.
      await ban(false);
      page.close();
    },
  },
);
