/*
 * Runs the platform's stores in two browser pages, signed in as different people, and checks what
 * is really stored after they act at once, lose their connection or hold old copies. Tests work
 * through `desk` inside a page and look past it from the server's side. Site and pages are shared,
 * so ids such as room 13 or thing 4 keep the tests apart, and whoever cuts a connection has to
 * restore it. Functions handed to a page see outer values only as arguments; what must outlast a
 * call is kept on its window.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { OlderThing } from '../../src/model/past';
import { DEFAULT_ROOM, DEFAULT_WORLD } from '../../src/model/platform';
import { openSite, type Site } from '../support/site';
import { wait } from '../support/visit';
import { enterRoom, openDesk } from './open-desk';
import type { Desk } from './page';

declare const desk: Desk;

let site: Site;
let helena: Page;
let tomas: Page;

beforeAll(async () => {
  // The plaza gets another name here, by which other journeys would not find it.
  site = await openSite({ untouched: true });
  [helena, tomas] = await Promise.all([openDesk(site, 'helena'), openDesk(site, 'tomas')]);
  for (const id of ['9', '55', '56', 'of-helena', 'of-tomas'])
    await site.documents.set(`rooms/${id}`, { id, event: DEFAULT_WORLD });
  // Both people are entered in rooms 9 and 55 and in a room of their own. Room 56 is left out,
  // because a later test has tomas enter it himself.
  for (const uid of ['helena', 'tomas'])
    await Promise.all(['9', '55', `of-${uid}`].map((room) => enterRoom(site, uid, room)));
});
afterAll(() => site?.close());

/**
 * Asks the server's side, so the answer doesn't depend on what a page remembers.
 */
const held = (path: string) => site.documents.get(path);

async function place(item: OlderThing): Promise<string> {
  const path = `roomObjects/${DEFAULT_ROOM}/itens/${item.objectId}`;
  // The item is spread last and wins over the defaults: a thing given with version 3 is stored
  // with 3, not 4.
  const document = { event: DEFAULT_WORLD, location: 'ground', version: 4, ...item };
  await site.documents.set(path, document as never);
  return path;
}

test('of two people who reach for a thing one gets it, and nobody brings it back', async () => {
  const path = await place({ objectId: '1', name: 'Xícara', owner: '' });
  const collect = (page: Page) =>
    page.evaluate(async (room) => {
      const { uid } = desk.state.instagramUser!;
      const ground = desk.documents.roomItems(room);
      const cup = (await desk.items.list(ground)).find(({ objectId }) => objectId === '1')!;
      const own = desk.documents.roomItems(`of-${uid}`);
      // Both pages try this at the same moment. The one that comes too late gets undefined, and
      // that is how the winner is told from the loser.
      const taken = await desk.items.move(ground, own, { objectId: '1' }, { owner: uid });
      // A page that still shows the thing moves it.
      const position = { x: 1, y: 1, z: 0 };
      // From here on old copies are written in several ways. A write that didn't check whether the
      // thing is still there would create it on the ground again, and it would exist twice.
      const saved = await desk.items.save(ground, { ...cup, position });
      await desk.service.updateRoomObject({ ...cup, position });
      if (!taken) await desk.service.updateRoomObject({ objectId: '1', position });
      return { taken: taken !== undefined, saved };
    }, DEFAULT_ROOM);
  const results = await Promise.all([helena, tomas].map(collect));
  // Either page may win, so the results are sorted: false comes before true.
  expect(results.map(({ taken }) => taken).sort()).toEqual([false, true]);
  expect(results.some(({ saved }) => saved)).toBe(false);
  expect(await held(path)).toBeUndefined();
});

test('a heap gives out as many units as it holds', async () => {
  await site.documents.set('roomObjects/9/itens/2', { objectId: '2', name: 'Bala', quantity: 3 });
  const take = (page: Page) =>
    page.evaluate(async () => {
      const one = () => desk.items.takeOne(desk.documents.roomItems('9'), { objectId: '2' });
      // Counts the calls that got a unit. With both pages that makes six calls at once for three
      // units.
      return (await Promise.all([one(), one(), one()])).filter(Boolean).length;
    });
  const [first, second] = await Promise.all([take(helena), take(tomas)]);
  // The sum is fixed and the split is not: 3 and 0 is as good as 2 and 1.
  expect(first! + second!).toBe(3);
  // The last unit takes the record with it; no heap with a quantity of 0 stays behind.
  expect(await held('roomObjects/9/itens/2')).toBeUndefined();
});

/** The next step of Tomás is stored, and its answer never comes: his page is told so, or his browser asks again. */
const loseAnswer = (then: 'fails' | 'asks again') =>
  tomas.route(
    '**/documents:commit',
    async (route) => {
      // Lets the request reach the server and be stored before its answer is dropped. After that,
      // `abort` makes the request fail for the page, while `continue` sends the same request a
      // second time. The handler serves one commit, so a further try by the page goes through.
      await route.fetch({ timeout: 0 });
      await (then === 'fails' ? route.abort('connectionreset') : route.continue());
    },
    { times: 1 },
  );

test('what was stored while its answer got lost, as between two networks, is stored once', async () => {
  const path = 'roomObjects/11/itens';
  await site.documents.set(`${path}/n`, { objectId: 'n', owner: 'tomas', quantity: 1 });
  await loseAnswer('fails');
  await tomas.evaluate(() =>
    desk.records.edit(
      desk.documents.roomItems('11').at('n'),
      (bag) => bag && { ...bag, quantity: Number(bag.quantity) + 1 },
    ),
  );
  // One unit was there and one was added. If the repeated try added its unit again, 3 would be
  // stored.
  expect(await held(`${path}/n`)).toMatchObject({ quantity: 2 });
});

test.each([
  ['fails', '6'],
  ['asks again', '7'],
] as const)(
  'a view, a like and a comment count once when a browser %s without an answer',
  async (then, id) => {
    const user = { uid: 'amara', name: 'Amara', photo: '', company: false };
    await site.documents.set(`social-rooms/${id}`, { id, kind: 'link', link: '/', views: 0, likes: 0, user });
    const entry = await tomas.evaluateHandle(
      (id) => desk.records.read(desk.documents.socialEntries().at(id)),
      id,
    );
    // Two handlers wait here, each good for one commit, so two commits in a row lose their
    // answers.
    for (let step = 0; step < 2; step++) await loseAnswer(then);
    await entry.evaluate((entry) => desk.service.viewRoom(desk.state.instagramUser!, entry!));
    await loseAnswer(then);
    await entry.evaluate((entry) => desk.service.likeRoom(desk.state.instagramUser!, entry!));
    await loseAnswer(then);
    // Whoever is told that it failed tries once more.
    for (let press = 0; press < 2; press++)
      await entry.evaluate((entry) => {
        const { uid, full_name: name = '' } = desk.state.instagramUser!;
        // The time is the same at both presses, so the second is recognisable as the same comment.
        const comment = { time: 5, comment: 'Oi', uid, user: { uid, name, profile_picture: '' } };
        return desk.service.addComment(desk.state.instagramUser!, entry!, comment);
      });
    // Looks at the stored card and at the copy in the page, since a repeated try could count twice
    // in either.
    for (const card of [await held(`social-rooms/${id}`), await entry.jsonValue()])
      expect(card).toMatchObject({ views: 1, likes: 1 });
    expect(await held(`userRoomView/tomas/room/${id}`)).toMatchObject({ views: 1, comments: [{ time: 5 }] });
    // Comments are stored under their time, and a second one would show up as another key beside
    // '5'.
    expect([...(await site.documents.list(`roomComments/${id}/comments`)).keys()]).toEqual(['5']);
  },
);

/**
 * Lives on the window of tomas's page. Two tests use it, and each puts a new list there before it
 * begins.
 */
declare const told: unknown[];

test('without a connection nothing counts as gone or empty: what is asked for comes whole, and later', async () => {
  for (const id of ['a', 'b']) await site.documents.set(`roomObjects/10/itens/${id}`, { objectId: id });
  // Waits for the first news of 'a', so that the page knows this one thing before it goes offline.
  // A list answered from memory would then hold 'a' without 'b', which the test has to rule out.
  await tomas.evaluate(
    () => new Promise((known) => desk.records.watch(desk.documents.roomItems('10').at('a'), known)),
  );
  await tomas.context().setOffline(true);
  // The promise is wrapped in an object because a bare one would be awaited here, and it can't be
  // fulfilled before the connection is back.
  const asked = await tomas.evaluateHandle(() => ({ list: desk.items.list(desk.documents.roomItems('10')) }));
  await tomas.evaluate(() => {
    const { records, documents } = desk;
    const told: unknown[] = Object.assign(window, { told: [] }).told;
    const failed = () => told.push('failed');
    records.watch(documents.roomItems('10').at('b'), (thing) => told.push(thing?.objectId), failed);
    records.watch(documents.roomItems('10').at('c'), (thing) => told.push(thing?.objectId), failed);
    records.watchList(documents.roomItems('12'), (things) => told.push(things.length), { failed });
  });
  // The client tries for a while before it answers by itself.
  await tomas.waitForFunction(() => told.length === 3);
  // Taken while the page is still offline, so that news from after the return can't mix in.
  const meanwhile = await tomas.evaluate(() => told);
  await tomas.context().setOffline(false);
  // Each watch reports a failure. An undefined thing or a length of 0 here would mean that
  // something out of reach was taken for gone or empty.
  expect(meanwhile).toEqual(['failed', 'failed', 'failed']);
  // Now the promise from before is awaited: the same request, never repeated by the test, brings
  // both things.
  const found = await asked.evaluate(({ list }) => list);
  expect(found.map(({ objectId }) => objectId)).toEqual(['a', 'b']);
  // Where documents have two halves, each tells.
  await tomas.waitForFunction(() => ['b', undefined, 0].every((news) => told.includes(news)));
});

test('what is changed without a connection is stored when there is one, however long that takes', async () => {
  await site.documents.set('roomObjects/14/itens/a', { objectId: 'a', owner: 'tomas', quantity: 1 });
  await tomas.context().setOffline(true);
  // Not awaited yet, since it can't end without a connection. The edit inside follows the change,
  // so both have to get through in turn.
  const changed = tomas.evaluate(async () => {
    const place = desk.documents.roomItems('14');
    await desk.items.change(place, { objectId: 'a' }, { name: 'Jarro' });
    await desk.records.edit(place.at('a'), (jar) => jar && { ...jar, quantity: Number(jar.quantity) + 1 });
  });
  // Twenty seconds offline bring out a store that gives up after a few tries: its change would be
  // lost when the line returns.
  await new Promise((end) => setTimeout(end, 20_000));
  await tomas.context().setOffline(false);
  await changed;
  expect(await held('roomObjects/14/itens/a')).toMatchObject({ name: 'Jarro', quantity: 2 });
});

test('a place that was empty before is watched again without a false alarm, and tells what comes', async () => {
  // The place has to be empty when the watching begins, even if an earlier try left something
  // there.
  await site.documents.remove('roomObjects/13/itens/a');
  await tomas.evaluate(async () => {
    const { items, documents } = desk;
    const place = documents.roomItems('13');
    const told: unknown[] = Object.assign(window, { told: [] }).told;
    // Resolves at the first report, which for an empty place is an empty list of changes, and
    // hands out the way to end the watch.
    const watch = () =>
      new Promise<() => void>((known) => {
        const end = items.watch(
          place,
          (changes) => {
            told.push(...changes.map(({ item }) => item.objectId));
            // Wrapped in a function, so that `end` is looked up when it is called. A report given
            // before watch has returned would find it not yet set.
            known(() => end());
          },
          () => told.push('failed'),
        );
      });
    // The first watch is ended as soon as it has reported, and the second stays open for what
    // comes.
    (await watch())();
    await watch();
  });
  await site.documents.set('roomObjects/13/itens/a', { objectId: 'a' });
  await tomas.waitForFunction(() => told.includes('a'));
  // Exactly one entry: a 'failed' would be the false alarm, and a second 'a' would come from the
  // watch that was ended.
  expect(await tomas.evaluate(() => told)).toEqual(['a']);
});

test('a box that is opened a second time shows all that is in it', async () => {
  for (const objectId of ['a', 'b'])
    await site.documents.set(`roomObjects/15/itens/${objectId}`, { objectId });
  const opened = () =>
    tomas.evaluate(async () => {
      const { items, documents } = desk;
      const place = documents.roomItems('15');
      return new Promise((shown) => {
        const end = items.watch(place, () => {
          // Asks for the whole content instead of gathering the changes, and goes on waiting while
          // the place isn't known yet.
          const inside = items.present(place);
          // The timer lets the report finish and `end` be set first. Ending the watch before the
          // result is given means that the second opening starts without a live one.
          if (inside) setTimeout(() => (end(), shown(inside.map(({ objectId }) => objectId))));
        });
      });
    });
  expect(await opened()).toEqual(['a', 'b']);
  // The second opening is the point of the test: what the page kept from the first must not make
  // it show a part.
  expect(await opened()).toEqual(['a', 'b']);
});

test('a save stores what its holder changed, and keeps what somebody else has just changed', async () => {
  const path = await place({
    objectId: '3',
    name: 'Cadeira',
    owner: 'tomas',
    reach: 4,
    opacity: 0.5,
    static: true,
  });
  // What tomas holds is older than what his page has heard of since.
  await tomas.evaluate(async (room) => {
    const ground = desk.documents.roomItems(room);
    // Kept on the desk because the next step in this page, a separate call, has to change this
    // same object.
    desk.held = (await desk.items.list(ground)).find(({ objectId }) => objectId === '3')!;
    desk.items.watch(ground, () => undefined);
  }, DEFAULT_ROOM);
  await helena.evaluate(
    (room) => desk.items.change(desk.documents.roomItems(room), { objectId: '3' }, { name: 'Banco' }),
    DEFAULT_ROOM,
  );
  const saved = await tomas.evaluate(async (room) => {
    const ground = desk.documents.roomItems(room);
    const name = () => desk.items.present(ground)?.find(({ objectId }) => objectId === '3')?.name;
    // Looks every 20 ms until the page has heard of the new name. Saving earlier would not test an
    // old copy against newer knowledge.
    while (name() !== 'Banco') await new Promise((resolve) => setTimeout(resolve, 20));
    desk.held!.position = { x: 4, y: 5, z: 0 };
    delete desk.held!.opacity;
    // The held copy still says 'Cadeira'. Written whole it would undo the other's change, so the
    // save has to work out what its holder changed since reading: the position and the opacity.
    return desk.items.save(ground, desk.held!);
  }, DEFAULT_ROOM);
  expect(saved).toBe(true);
  const item = await held(path);
  // The other's name, the untouched reach and the own position stand side by side, and the deleted
  // opacity is really gone.
  expect(item).toMatchObject({ name: 'Banco', reach: 4, position: { x: 4, y: 5, z: 0 } });
  expect(item).not.toHaveProperty('opacity');
});

test('whoever moves an old copy of a thing leaves its new actions alone', async () => {
  const path = await place({
    objectId: '5',
    owner: 'tomas',
    action: 'openLink',
    param: { link: '/a' },
    version: 3,
  });
  const copy = await tomas.evaluate(async (room) => {
    // The page watches the room: what the server has just written reaches it a moment later.
    for (;;) {
      const found = await desk.items.list(desk.documents.roomItems(room));
      const item = found.find(({ objectId }) => objectId === '5');
      if (item) return item;
      await new Promise((resolve) => setTimeout(resolve, 20));
    }
  }, DEFAULT_ROOM);
  const triggers = { onClick: [{ kind: 'embed', param: { link: '/b' } }] };
  // The thing gets today's lists and version 4 behind the back of the copy, which still has its
  // single action and version 3.
  await site.documents.set(path, { ...copy, action: null, version: 4, triggers } as never);
  // As copies come back from the world page.
  await tomas.evaluate(
    ([item, room]) => {
      const ground = desk.documents.roomItems(room);
      // The copy has left the page and come back, so it is a new plain object and not the one the
      // store handed out. It is taken in again before it is saved.
      const own = desk.items.adopt(ground, item);
      return desk.items.save(ground, { ...own, position: { x: 2, y: 2, z: 0 } });
    },
    [copy, DEFAULT_ROOM] as const,
  );
  expect(await held(path)).toMatchObject({ triggers, version: 4, position: { x: 2, y: 2, z: 0 } });
});

/**
 * Mixes old kinds of values: a number as name, text as quantity, a null for colours, and actions
 * in single fields. It has an `id` and no `objectId`.
 */
const olderThing = {
  ...{ id: '8', name: 42, action: 'text', param: { text: 'oi' }, closeAction: 'talk', quantity: '3' },
  ...{ position: { x: '1', y: 2 }, colours: null, owner: 'helena', version: 3 },
};
const lists = { onClick: [{ kind: 'embed', param: { link: '/b' } }] };

test.each<[what: string, change: object, differs: object]>([
  ['its place', { position: { x: 5, y: 5 } }, { position: { x: 5, y: 5 } }],
  [
    'what it does, which takes the place of its single actions',
    { triggers: lists },
    { triggers: lists, version: 4, action: undefined, param: undefined, closeAction: undefined },
  ],
])('a save changes nothing of an older thing but %s', async (_, change, differs) => {
  const path = `roomObjects/${DEFAULT_ROOM}/itens/8`;
  await site.documents.set(path, olderThing as never);
  const stored = await helena.evaluate(
    async ([room, fields]) => {
      const ground = desk.documents.roomItems(room);
      const thing = (await desk.items.list(ground)).find(({ objectId }) => objectId === '8')!;
      await desk.items.save(ground, { ...thing, ...fields });
      return desk.stored(ground.at('8'));
    },
    [DEFAULT_ROOM, change] as const,
  );
  // toEqual treats undefined like a field that isn't there, so `action: undefined` says that the
  // action has to be gone. In the first case only the position differs; in the second the lists
  // replace the single actions and the version goes from 3 to 4.
  expect(stored).toEqual({ ...olderThing, ...differs });
  await site.documents.remove(path);
});

test('an older thing that is opened does what it did, by today’s lists, and is stored as before else', async () => {
  const path = `roomObjects/${DEFAULT_ROOM}/itens/9`;
  await site.documents.set(path, { name: 42, src: { odd: true }, action: 'text', param: {}, version: 3 });
  const stored = await helena.evaluate(async (room) => {
    const place = desk.documents.roomItems(room).at('9');
    // Converts the stored record without any edit: action 'text' with its param becomes one entry
    // under onClick, and the version becomes 4.
    await desk.records.renew(place);
    return desk.stored(place);
  }, DEFAULT_ROOM);
  const triggers = { onClick: [{ kind: 'text', param: {} }] };
  // The odd name and src are compared too, because the conversion has no business with them.
  expect(stored).toEqual({ name: 42, src: { odd: true }, triggers, version: 4 });
  await site.documents.remove(path);
});

test('a visitor pushes a loose thing that stands for no token', async () => {
  const path = await place({ objectId: '4', name: 'Bola', owner: 'tomas', tokenId: '', quantity: 1 });
  // A third person, who doesn't own the ball. The save is expected to succeed all the same and to
  // change its position.
  const caio = await openDesk(site, 'caio');
  const saved = await caio.evaluate(async (room) => {
    const ground = desk.documents.roomItems(room);
    const ball = (await desk.items.list(ground)).find(({ objectId }) => objectId === '4')!;
    return desk.items.save(ground, { ...ball, position: { x: 3, y: 3, z: 0 } });
  }, DEFAULT_ROOM);
  expect(saved).toBe(true);
  expect(await held(path)).toMatchObject({ position: { x: 3, y: 3, z: 0 }, tokenId: '' });
});

test('links that lead outside share one window', async () => {
  // The same server under another host name. For the browser that is a different origin, so the
  // link counts as outside although nothing leaves the computer.
  const outside = site.address.replace('127.0.0.1', 'localhost');
  const pages = () =>
    helena
      .context()
      .pages()
      .map((page) => page.url());
  for (const link of [`${outside}/config.json?1`, `${outside}/config.json?2`]) {
    await helena.evaluate((address) => desk.service.openExternalLink(address), link);
    // Two windows after either link: the second address has to replace the first, not open a third
    // window.
    await expect.poll(pages).toEqual([`${site.address}/config.json`, link]);
  }
});

test('two people edit a room at the same time and both changes stay', async () => {
  await Promise.all([
    helena.evaluate(async () => {
      await desk.rooms.save({ ...desk.state.room!, roomName: 'Praça Nova' });
    }),
    tomas.evaluate(async () => {
      // Changes the page's own room without storing it. The change below names collisions alone,
      // so this text must not travel along with them.
      desk.state.room!.description = 'preview';
      await desk.rooms.change(desk.state.room!, { collisions: [{ x: 1, y: 1, w: 2, h: 1, v: 1 }] });
    }),
  ]);
  const room = await held(`rooms/${DEFAULT_ROOM}`);
  expect(room).toMatchObject({ roomName: 'Praça Nova', collisions: [{ x: 1, y: 1, w: 2, h: 1, v: 1 }] });
  expect(room?.description).not.toBe('preview');
  const seen = await helena.evaluate(async () => {
    const { room } = desk.state;
    await desk.rooms.change(room!, { keyWords: 'praça' });
    // Gives the number of collisions if the page still holds the same room object, and false if it
    // was exchanged. The expected 1 thus shows that the change of tomas arrived in that very
    // object.
    return desk.state.room === room && room!.collisions!.length;
  });
  expect(seen).toBe(1);
  // A round trip through JSON gives a room that the store never handed out, and saving it is
  // refused. The spread copy saved further up was accepted.
  const refused = await tomas.evaluate(() =>
    desk.rooms.save(JSON.parse(JSON.stringify(desk.state.room))).then(
      () => undefined,
      (error: Error) => error.message,
    ),
  );
  expect(refused).toMatch(/not read from the store/);
});

test('two people add to a room at the same moment, and one takes the own part back', async () => {
  const room = { id: '987', event: DEFAULT_WORLD, admin: ['helena', 'tomas'] };
  await site.documents.set('rooms/987', room);
  const add = (page: Page, idx: number) =>
    page.evaluate(async (idx) => {
      const room = (await desk.rooms.load('987'))!;
      const told: unknown[] = [];
      // Keeps the loaded room up to date and notes the names of the fields that others change.
      desk.rooms.follow(
        '987',
        () => room,
        (fields) => told.push(...Object.keys(fields)),
      );
      const area = { idx, x0: 0, y0: 0, x1: 4, y1: 4 };
      // The new list is built from the argument and not from the room loaded above, which may lack
      // what the other person has just added.
      const edit = await desk.rooms.edit(room, ({ spaces = [] }) => ({ spaces: [...spaces, area] }));
      // The room and the edit stay in the page, because undoing needs both in a later call.
      Object.assign(globalThis, { room, edit, told });
    }, idx);
  await Promise.all([add(helena, 1), add(tomas, 2)]);
  const areas = async () => ((await held('rooms/987'))!['spaces'] as { idx: number }[]).map(({ idx }) => idx);
  expect((await areas()).sort()).toEqual([1, 2]);

  await helena.evaluate(async () => {
    const { room, edit } = globalThis as unknown as Record<'room' | 'edit', never>;
    // Takes back area 1 and leaves area 2. Putting back the list from before the edit would lose
    // the other's area as well.
    await desk.rooms.undo(room, edit);
  });
  expect(await areas()).toEqual([2]);
  const known = () =>
    tomas.evaluate(() => {
      const { room, told } = globalThis as unknown as { room: { spaces: unknown[] }; told: string[] };
      return [room.spaces.length, told.includes('spaces')];
    });
  // The page of tomas has to drop the area too, and to be told that `spaces` changed.
  await expect.poll(known).toEqual([1, true]);
});

test('whoever looks, likes and comments at the same moment counts, and a double click once', async () => {
  const user = { uid: 'amara', name: 'Amara', photo: '', company: false };
  const card = { id: '5', kind: 'link', link: '/', name: 'Aqui', views: 0, likes: 0, user };
  await site.documents.set('social-rooms/5', card);
  const visits = (page: Page) =>
    page.evaluate(async (time) => {
      const { service, state, records } = desk;
      const user = state.instagramUser!;
      const { uid, full_name: name = '' } = user;
      const entry = (await records.read(desk.documents.socialEntries().at('5')))!;
      await service.likeRoom(user, entry);
      // Three views at once from each of two pages make the 6 expected below; a count that was
      // read first and written later would lose some.
      await Promise.all([1, 2, 3].map(() => service.viewRoom(user, entry)));
      // Together with the like above these are three from one person, and they still add just one
      // to the card.
      await Promise.all([service.likeRoom(user, entry), service.likeRoom(user, entry)]);
      // As long as they may be: the user's own record of the card holds them too.
      const comment = { time, comment: 'é'.repeat(2000), uid, user: { uid, name, profile_picture: '' } };
      await Promise.all([1, 2].map(() => service.addComment(user, entry, comment)));
    }, 1_700_000_000_000);
  await Promise.all([helena, tomas].map(visits));
  expect(await held('social-rooms/5')).toEqual({ ...card, views: 6, likes: 2 });
  // The four comments all come with the same time and must not overwrite each other: they are
  // expected under four ids in a row, from that time up to three more.
  const times = [0, 1, 2, 3].map((later) => held(`roomComments/5/comments/${1_700_000_000_000 + later}`));
  expect(await Promise.all(times)).not.toContain(undefined);
  // What somebody did with a card is kept twice, under the person and under the card, and the two
  // have to agree.
  expect(await held('userRoomView/tomas/room/5')).toMatchObject({ views: 3, likes: true });
  expect(await held('roomView/5/user/helena')).toMatchObject({ views: 3, likes: true });
});

test('however many are asked for by their ids, those that are there come', async () => {
  const ids = Array.from({ length: 70 }, (_, place) => `crowd${place}`);
  // Keeps the odd places, so 35 of the 70 ids exist. Seventy are more than the 30 values that one
  // `in` query of Firestore takes.
  const there = ids.filter((_, place) => place % 2);
  await Promise.all(
    there.map((uid) => site.documents.set(`loveOnEvent/9/users/${uid}`, { uid, full_name: `Ana ${uid}` })),
  );
  const found = await helena.evaluate(
    async (ids) => [...(await desk.records.named(desk.documents.eventMembers('9'), ids))],
    ids,
  );
  // Sorted on both sides, because no order is promised; ids without a record are simply left out.
  expect(found.map(([id]) => id).sort()).toEqual(there.sort());
  expect(found[0]![1]).toMatchObject({ full_name: `Ana ${found[0]![0]}` });
});

test('notices, chats and reports are written by who may, in their order', async () => {
  const room = { id: '55', event: DEFAULT_WORLD, user: 'tomas' };
  // Room 55 belongs to tomas and room 56 to amara, so the same steps are allowed in one and
  // refused in the other.
  await site.documents.set('rooms/55', room);
  await site.documents.set('rooms/56', { ...room, id: '56', user: 'amara' });
  const stay = { logoff: Date.UTC(2026, 0, 2, 12), duration: 60_000 };
  // A stay that is over, from which the daily report has to find amara.
  await site.realtime.push('roomLog/55/amara', stay);
  const seen = await tomas.evaluate(async () => {
    const { service, feeds, realtimePaths, state } = desk;
    // Turns success and refusal into words, so that an expected refusal doesn't end the whole
    // call.
    const outcome = (doing: Promise<unknown>) =>
      doing.then(
        () => 'done',
        () => 'refused',
      );
    const announce = (id: string, subject: string) =>
      outcome(service.addRoomNotification({ id }, { kind: 'text', subject } as never));
    const say = (name?: string) =>
      outcome(feeds.add<unknown>(realtimePaths.roomChat('55'), { text: 'Oi', user: { _id: 'tomas', name } }));
    const heard: unknown[] = [];
    feeds.follow(realtimePaths.roomNotifications('55'), ({ subject }) => heard.push(subject), 1);
    // All are sent without waiting for one another, and still a, b and c have to be heard in this
    // order.
    const announced = await Promise.all([
      ...['a', 'b', 'c'].map((one) => announce('55', one)),
      announce('56', 'd'),
    ]);
    // Said one after the other, first under the own name and then under somebody else's, which has
    // to be refused.
    const said = [await say(state.instagramUser!.full_name), await say('Helena')];
    // Skips a first answer without days and resolves when there is a report. The watch begins
    // before the report is made.
    const report = new Promise<string[]>((resolve) =>
      feeds.watch(realtimePaths.dailyPresence('55'), (days) => days && resolve(Object.keys(days))),
    );
    const reported = await Promise.all(['55', '56'].map((id) => outcome(service.roomUserDailyPresence(id))));
    // Notices may still arrive after this call has returned, so the list stays in the page and is
    // polled from outside.
    Object.assign(globalThis, { heard });
    return { announced, said, reported, present: await report };
  });
  expect(seen).toEqual({
    announced: ['done', 'done', 'done', 'refused'],
    said: ['done', 'refused'],
    reported: ['done', 'refused'],
    // Others have been there too, as soon as their line is cut.
    present: expect.arrayContaining(['amara']),
  });
  await expect.poll(() => tomas.evaluate('heard')).toEqual(['a', 'b', 'c']);
});

test('what is said of a thing in somebody’s hand arrives in its order, however long the line', async () => {
  await site.documents.set('roomObjects/55/itens/cup', { objectId: 'cup' });
  const last = await tomas.evaluate(async () => {
    const { feeds, realtimePaths, state } = desk;
    const { uid } = state.instagramUser!;
    const cup = { path: `${realtimePaths.inHand('55').path}/cup` };
    const place = { uid, x: 1, y: 2, z: 0, rx: 0, ry: 0, rz: 0, space: 0 };
    // The second step starts before the first is answered. If they arrived the other way round,
    // the cup would stay in the hand for good.
    await Promise.all([feeds.putWhileHere(cup, place), feeds.takeBack(cup)]);
    return feeds.read(cup);
  });
  expect(last).toBeNull();
});

test('what ends with a lost line is there again when the line is: who is in the room, and then what they hold', async () => {
  await site.documents.set('roomObjects/56/itens/cup', { objectId: 'cup' });
  const places = await tomas.evaluate(async () => {
    const { feeds, realtimePaths, state } = desk;
    const { uid } = state.instagramUser!;
    const page = { path: `${realtimePaths.attendance('56').path}/${uid}/held` };
    const cup = { path: `${realtimePaths.inHand('56').path}/cup` };
    feeds.hold(page, true, false);
    // Asks until the presence is stored, because what is in the hand is put down after who is in
    // the room.
    while (!(await feeds.read(page)));
    await feeds.putWhileHere(cup, { uid, x: 1, y: 2, z: 0, rx: 0, ry: 0, rz: 0, space: 0 });
    return [page.path, cup.path];
  });
  const there = async () => (await Promise.all(places.map((path) => site.realtime.get(path)))).map(Boolean);
  // Both entries are there, vanish when the line is cut, and come back with it. The test makes no
  // call to the feeds after the first time, so the page has to restore them itself.
  for (const isCut of [false, true, false]) {
    await tomas.context().setOffline(isCut);
    await expect.poll(there, wait).toEqual([!isCut, !isCut]);
  }
});

test('who looks after a room replaces and removes the files of others there, and nowhere else', async () => {
  await site.documents.set('rooms/57', { id: '57', event: DEFAULT_WORLD, user: 'tomas' });
  // Two folders alike but for the room: tomas looks after 57, and nothing here gives him 58.
  const [own, other] = ['57', '58'].map((room) => `events/${DEFAULT_WORLD}/rooms/${room}`) as [
    string,
    string,
  ];
  // A refused upload gives the word 'refused' in place of an address, so both outcomes can be
  // compared as text.
  const store = (page: Page, folder: string, text: string) =>
    page.evaluate(([folder, text]) => desk.storeFile(folder, 'a.txt', text).catch(() => 'refused'), [
      folder,
      text,
    ] as const);
  const remove = (folder: string) =>
    tomas.evaluate((path) => desk.removeFile(path).catch(() => 'refused'), `${folder}/a.txt`);
  const textAt = async (address: string) => (await fetch(site.address + address)).text();
  // Files of helena lie in both rooms first, so what tomas does next concerns somebody else's
  // files.
  const [, kept] = await Promise.all([store(helena, own, 'old'), store(helena, other, 'old')]);
  const address = await store(tomas, own, 'new');
  expect(address).toContain(encodeURIComponent(own));
  expect(await textAt(address)).toBe('new');
  expect([await store(tomas, other, 'new'), await remove(other)]).toEqual(['refused', 'refused']);
  // After both refusals the file in the other room still has its old text.
  expect(await textAt(kept)).toBe('old');

  const again = await store(helena, own, 'again');
  await remove(own);
  // The file has to be gone from its latest address, not just unlisted.
  expect((await fetch(site.address + again)).status).toBe(404);
});
