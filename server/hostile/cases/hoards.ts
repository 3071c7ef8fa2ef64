/*
 * Fills each kind of store up to its limit and checks that the refusal comes in time, hits only
 * the one who caused it and leaves the lists readable. The cases mostly write in a loop until an
 * answer is no longer ok, then look at what others can still do. Realtime values go through
 * line.ask, documents through town.commit, and shownTo reads a list back as a newcomer sees it.
 * Several cases restart the server midway, so sums and unfinished work must survive that.
 */
import { setTimeout as pause } from 'node:timers/promises';
import { expect } from 'vitest';
import { refusals } from '../../../src/model/refusals';
import { cases } from '../case';
import { LiveQueryLine } from '../live-query';
import { nameOf, type Person, type Town } from '../town';
import { encodeFields } from '../wire';

const PLAZA = '1644803653158';
const THINGS = `roomObjects/${PLAZA}/itens`;

/** The ids that a page is shown of a list, whole. */
async function shownTo(town: Town, as: Person, list: string): Promise<string[]> {
  const line = await LiveQueryLine.open(town, as, list);
  const heard = await line.hearAll();
  await line.close();
  // A refused query would otherwise pass for an empty list.
  expect(heard).not.toContain('"cause"');
  // The part before the last slash is matched greedily, so a name ending in itens/cup gives cup.
  return [...heard.matchAll(/"documentChange":\{"document":\{"name":"[^"]*\/([^"/]+)"/g)].map(
    ([, id]) => id!,
  );
}

export default cases(
  {
    name: 'a guest stores value after value, all of which lie in memory',
    ownServer: true,
    async run(town) {
      const guest = await town.guest();
      // Stores values under 0, 1, 2 and so on until one is refused, and returns how many were
      // accepted: if number 3 is the first refused, 0 to 2 are stored and the result is 3.
      const fill = async () => {
        const line = await town.realtime(guest);
        for (let n = 0; ; n++) {
          const { s, d } = await line.ask('p', { p: `userGallery/${guest.uid}/${n}`, d: 'x'.repeat(31_000) });
          if (s === 'ok') continue;
          line.close();
          expect(d).toBe(refusals.storage);
          return n;
        }
      };
      const stored = await fill();
      expect(stored).toBeLessThan(100);
      await town.restart();
      // The second round writes over the same names. Were they counted on top of the old ones, it
      // would stop sooner, and were the sum lost in the restart, it would get further.
      expect(await fill()).toBe(stored);
      const line = await town.realtime(guest);
      // Writing null removes the whole gallery, and with it what counts against the guest.
      await line.ask('p', { p: `userGallery/${guest.uid}`, d: null });
      expect((await line.ask('p', { p: `userGallery/${guest.uid}/0`, d: 'x'.repeat(31_000) })).s).toBe('ok');
      line.close();
    },
  },
  {
    name: 'somebody who keeps all that they may gives something away, and writes to everybody for the platform',
    ownServer: true,
    logged: /not told what was done/,
    async run(town) {
      const [helena, kai] = [await town.person('helena'), await town.person('kenji')];
      const line = await town.realtime(helena);
      const gallery = `userGallery/${helena.uid}`;
      // From coarse to fine: 3,100,000 characters in a message, then 31,000, then an empty value.
      // Each size goes on until it is refused, so in the end not even an empty entry fits.
      const heaps = [
        [100, 31_000],
        [1, 31_000],
        [1, 0],
      ] as const;
      for (const [many, size] of heaps)
        for (let n = 0, s = 'ok'; s === 'ok'; n++) {
          // Names such as 100x31000x0x7 hold the heap, the round and the place, so the merge adds
          // entries and never replaces one.
          const names = Array.from({ length: many }, (_, at) => `${many}x${size}x${n}x${at}`);
          const photos = Object.fromEntries(names.map((name) => [name, 'x'.repeat(size)]));
          ({ s } = await line.ask('m', { p: gallery, d: photos }));
        }
      const bag = ({ uid }: Person) => `user-container/${uid}/itens/cup`;
      await town.write(helena, bag(helena), { objectId: 'cup', name: 'x', quantity: 1, version: 4 });
      // It is done, though nobody can be told.
      expect((await town.call(helena, 'giveItem', { item: 'cup', to: kai.uid })).status).toBe(200);
      expect(await town.read(kai, bag(kai))).toBeDefined();
      const words = '/functions/main/sendUsersNotification?title=x&kind=all';
      expect((await town.ask(words, { as: helena })).status).toBe(200);
      // What she works out of a room's log is the room's.
      const figures = { '1-0-2026': { average: 5, minimum: 5, maximum: 5, relogs: 0, users: 1 } };
      // Her gallery is still full here, so this would be refused if it counted as hers.
      expect((await line.ask('p', { p: `roomReport/${PLAZA}`, d: figures })).s).toBe('ok');
      await line.ask('p', { p: gallery, d: null });
      line.close();
    },
  },
  {
    name: 'somebody founds room after room, and has figures of each kept',
    ownServer: true,
    async run(town) {
      const noah = await town.person('noah');
      const line = await town.realtime(noah);
      const rooms = Array.from({ length: 24 }, (_, n) => `shed${n}`);
      for (const id of rooms) await town.write(noah, `rooms/${id}`, { id, user: noah.uid });
      const answers: string[] = [];
      for (const id of rooms) {
        // 24 rooms with 3,900,000 characters each would come to 93,600,000. The limit counts over
        // all rooms of one founder, so founding another doesn't start a new sum.
        const { s, d } = await line.ask('p', { p: `roomReport/${id}`, d: { day: 'x'.repeat(3_900_000) } });
        answers.push(s === 'ok' ? s : String(d));
        if (s !== 'ok') break;
      }
      // Had no room been refused, the last answer would be ok and the case would fail.
      expect(answers.at(-1)).toBe(refusals.storage);
      for (const id of rooms) await line.ask('p', { p: `roomReport/${id}`, d: null });
      line.close();
    },
  },
  {
    name: 'strangers write letters to the platform, and a guest has pictures of a figure kept',
    ownServer: true,
    async run(town) {
      // Commits a number of letters at once with no person signed in, so the forwarded address is
      // all that tells the senders apart.
      const write = async (from: string, letters: number) => {
        const fields = encodeFields({ text: 'x'.repeat(19_000) });
        const writes = Array.from({ length: letters }, (_, n) => ({
          update: { name: nameOf(`contact-message/${from} ${Date.now()} ${n}`), fields },
        }));
        const headers = { 'X-Forwarded-For': from };
        return (await town.ask(`/v1/${nameOf('').slice(0, -1)}:commit`, { body: { writes }, headers }))
          .status;
      };
      const statuses: number[] = [];
      // 150 commits of four letters with 19,000 characters each are 11,400,000 characters. They go
      // one by one, so the first must be accepted and the last refused.
      for (let n = 0; n < 150; n++) statuses.push(await write('10.8.0.2', 4));
      expect([statuses[0], statuses.at(-1)]).toEqual([200, 400]);
      expect(await write('10.8.0.3', 1)).toBe(200);

      const guest = await town.guest();
      const png = new Uint8Array(24_000_000);
      png.set([0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a]);
      const halves = ['avatar', 'avatar2s', 'avatar4s', 'avatar8s', 'portrait'].map((half) => {
        const form = new FormData();
        form.set('uid', guest.uid);
        form.set('half', half);
        form.set('file', new Blob([png], { type: 'image/png' }), 'a.png');
        return town.ask('/functions/main/uploadAvatarImages', { as: guest, body: form });
      });
      const kept = (await Promise.all(halves)).map(({ status }) => status);
      // Five files of 24,000,000 bytes arrive together and four fit. Sorting makes it unimportant
      // which one was refused.
      expect(kept.sort()).toEqual([200, 200, 200, 200, 413]);
    },
  },
  {
    name: 'strangers fill somebody’s home, who has a lot of furniture already',
    ownServer: true,
    async run(town) {
      const [owner, noah, bia] = await Promise.all(
        ['kenji', 'noah', 'beatriz'].map((uid) => town.person(uid)),
      );
      const things = 'roomObjects/manor/itens';
      // Puts all the ids into a single commit, so one status stands for the whole batch.
      const put = (as: Person, ids: string[], size: number) =>
        town.commit(
          as,
          ids.map((objectId) => {
            const thing = { objectId, owner: as.uid, description: 'x'.repeat(size) };
            return { update: { name: nameOf(`${things}/${objectId}`), fields: encodeFields(thing) } };
          }),
        );
      await town.write(owner!, 'rooms/manor', { id: 'manor', user: owner!.uid });
      const own = Array.from({ length: 20 }, (_, n) => `own${n}`);
      expect((await put(owner!, own, 60_000)).status).toBe(200);
      // Both visitors stay in the room while they lay things down, and leave only at the end.
      const lines = [await town.enter(noah!, 'manor'), await town.enter(bia!, 'manor')];
      // Noah lays ten things at a time until a batch is refused, which can leave room for up to
      // nine. Beatriz then fills that gap one by one.
      for (const [one, many] of [[noah!, 10] as const, [bia!, 1] as const]) {
        const some = (from: number) => Array.from({ length: many }, (_, n) => `${one.uid}${from + n}`);
        // n moves on only after an accepted batch: noah0 to noah9 first, then noah10 to noah19.
        for (let n = 0; (await put(one, some(n), 95_000)).status === 200;) n += many;
      }

      // The owner's things grow from 20 * 60,000 to 21 * 80,000 characters. That must work
      // although the visitors have just been refused, so their things can't use up the owner's
      // share.
      expect((await put(owner!, [...own, 'more'], 80_000)).status).toBe(200);
      // Whatever was accepted must also still be shown: a list too heavy to send would be of no
      // use to anybody.
      expect(await shownTo(town, bia!, things)).toEqual(expect.arrayContaining([...own, 'more']));
      // The owner can clear away what a visitor has laid down.
      expect((await town.remove(owner!, `${things}/noah0`)).status).toBe(200);
      for (const line of lines) line.close();
    },
  },
  {
    name: 'somebody covers the plaza with the heaviest things there can be',
    ownServer: true,
    async run(town) {
      const [noah, bia] = [await town.person('noah'), await town.person('beatriz')];
      // Taken before anything is laid, to prove later that nothing which stood there has dropped
      // out.
      const there = await shownTo(town, bia, THINGS);
      const lay = (ids: string[], size: number) =>
        town.commit(
          noah,
          ids.map((objectId) => {
            const thing = { objectId, name: 'x', owner: noah.uid, position: { x: 1, y: 1, z: 0 } };
            const fields = encodeFields({ ...thing, description: 'x'.repeat(size) });
            return { update: { name: nameOf(`${THINGS}/${objectId}`), fields } };
          }),
        );
      const line = await town.enter(noah, PLAZA);
      // A single thing can be too heavy by itself, long before the list is full.
      expect((await lay(['heavy'], 900_000)).status).toBe(400);
      const ids = Array.from({ length: 150 }, (_, n) => `heavy${n}`);
      // Whoever is there already keeps the list in memory: those who come see what it has become.
      const watching = await LiveQueryLine.open(town, bia, THINGS);
      // They hear of it when no more can be shown: nothing is missing then, of theirs neither.
      const laid: string[] = [];
      let answer;
      // The answer is kept outside the loop because the refused one is checked below. laid grows
      // only after a commit was accepted, so it lists exactly what must be shown.
      for (let n = 0; (answer = await lay(ids.slice(n, n + 10), 95_000)).status === 200; n += 10)
        laid.push(...ids.slice(n, n + 10));
      expect(JSON.stringify(answer.body)).toContain(refusals.storage);
      const all = expect.arrayContaining([...there, ...laid]) as string[];
      expect(await shownTo(town, bia, THINGS)).toEqual(all);
      // The list was asked for once while this line still watched it, and is asked for again after
      // it closed. Both answers have to be whole.
      await watching.close();
      expect(await shownTo(town, bia, THINGS)).toEqual(all);
      // Deletes all 150 ids, also those that were never laid, so that the plaza is left without
      // them.
      await town.commit(
        noah,
        ids.map((id) => ({ delete: nameOf(`${THINGS}/${id}`) })),
      );
      line.close();
    },
  },
  {
    name: 'somebody deletes several rooms full of crumbs at once, and the server is killed over it',
    ownServer: true,
    async run(town) {
      const noah = await town.person('noah');
      const [rooms, crumbs] = [['mill', 'silo', 'oven'], Array.from({ length: 500 }, (_, n) => n)];
      // Makes 500 things with the ids from to from + 499. Four calls per room give 2,000, so 6,000
      // in the three rooms.
      const lie = (room: string, from: number) =>
        crumbs.map((n) => ({
          update: { name: nameOf(`roomObjects/${room}/itens/${from + n}`), fields: encodeFields({ a: 1 }) },
        }));
      for (const room of rooms) {
        await town.write(noah, `rooms/${room}`, { id: room, user: noah.uid });
        for (let n = 0; n < 2000; n += crumbs.length)
          expect((await town.commit(noah, lie(room, n))).status).toBe(200);
      }
      const asked = performance.now();
      const answer = await town.commit(
        noah,
        rooms.map((room) => ({ delete: nameOf(`rooms/${room}`) })),
      );
      expect(answer.status).toBe(200);
      // The commit names three rooms, but 6,000 things hang on them. The answer must not wait
      // until they are all gone.
      expect(performance.now() - asked).toBeLessThan(1000);
      // The restart comes right after the answer, so the clearing has to go on in the new process.
      await town.restart();
      // Until nothing is left there nobody founds it anew, but its owner then.
      const anew = () => town.write(noah, 'rooms/mill', { id: 'mill', user: noah.uid });
      expect((await anew()).status).toBe(403);
      // The refusal lasts only as long as something is left of the old room, hence asking again
      // every 100 milliseconds.
      while ((await anew()).status === 403) await pause(100);
      // Were the room given out too early, crumbs of the old one would turn up in it.
      expect(await shownTo(town, noah, 'roomObjects/mill/itens')).toEqual([]);
      await town.remove(noah, 'rooms/mill');
    },
  },
);
