/*
 * Drives screens and stores on pages that pageOf builds, then compares what lies in the document
 * store, read through world.api and so past the client's own copy. One world serves the whole
 * file, so the order of the tests counts: pageOf needs room 1, which tests that rewrite it put
 * back, and the cup is gone for good once the test that removes it has run. Each page has an SDK
 * app and state of its own, so two pages act as two people or two devices.
 */
import '@angular/compiler';
import { DestroyRef, ElementRef, Injector, runInInjectionContext, type Type } from '@angular/core';
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { smallWorld } from '../../server/rules/testing';
import type * as Client from '../../server/documents/testing/client';
import type { Backend } from '../../src/backend/connect';
import { openStores } from '../../src/backend/stores';
import { forOtherWindow } from '../../src/bridge/other-window';
import { documents, ofToday } from '../../src/catalogue';
import type { EventDocument } from '../../src/model/event';
import type { ItemDocument } from '../../src/model/item';
import type { Grounds } from '../../src/model/rights';
import { picturesToSee, viewOf } from '../../src/model/room';
import { CurrentWorld } from '../../src/shell/host/core/current-world';
import type { Host } from '../../src/shell/host/core/host';
import { deliveredRoom } from '../../src/shell/host/core/room-load';
import { editors } from '../../src/shell/host/core/steps';
import { editLook, undoLook } from '../../src/shell/editing/rooms/edits';
import { ImportLayoutComponent } from '../../src/shell/editing/rooms/grids/import-layout.component';
import { RoomDataComponent } from '../../src/shell/editing/rooms/data/room-data.component';
import { RoomDesk } from '../../src/shell/editing/rooms/room-desk';
import { ItemDesk } from '../../src/shell/editing/things/item-desk';
import { newDevice } from '../../src/shell/kit/forms/testing';
import { Office } from '../../src/shell/office/office';
import { CompanyScreenComponent } from '../../src/shell/office/company/company-screen.component';
import { PeopleScreenComponent } from '../../src/shell/office/people/people-screen.component';
import { assign } from '../../src/shell/office/people/staff';
import { CompanyRooms } from '../../src/shell/office/rooms/company-rooms';
import { AppDataService } from '../../src/shell/services/app-data.service';
import { ACCOUNTS_BACKEND, AccountService } from '../../src/shell/services/account.service';
import { ExcelService } from '../../src/shell/services/excel.service';
import { Page } from '../../src/shell/services/page';
import { SiteLanguage } from '../../src/shell/services/site-language';
import { WalletService } from '../../src/shell/services/wallet.service';
import { ProfileFormComponent } from '../../src/shell/profile/profile-form.component';
import { TranslationService } from '../../src/shell/texts/translation.service';

/*
 * Forms that save, in the framework's injector and on the real stores: the SDK as browsers get it, our own document store,
 * and its access rules.
 */

type Sdk = Awaited<ReturnType<typeof Client.loadClient>>;

// Vitest lifts this above the imports, so the stores imported at the top already get this client.
// For the same reason the factory loads its helper itself instead of using an imported name. The
// later import of firebase/firestore gives the same mocked module, so the tests and the stores
// work with one set of SDK classes.
vi.mock('firebase/firestore', async () => {
  const { loadClient } = await vi.importActual<typeof Client>('../../server/documents/testing/client');
  return { ...(await loadClient()) };
});

let sdk: Sdk;
let world: Awaited<ReturnType<typeof smallWorld>>;
const CUP_ID = { objectId: 'loose' };
const [ROOM, CUP] = [documents.rooms().at('1'), documents.roomItems('1').at(CUP_ID.objectId)];

beforeAll(async () => {
  sdk = (await import('firebase/firestore')) as unknown as Sdk;
  // Some tests provoke refused writes, which the SDK would otherwise report in the output.
  sdk.setLogLevel('silent');
  world = await smallWorld();
});
afterAll(() => world.close());

beforeEach(() => {
  // Just enough of a window for code that registers a listener; whatever else is asked of it is
  // undefined.
  vi.stubGlobal('window', { addEventListener: () => {} });
  // Once for each test, not for each page: pages opened within one test share the device, and with
  // it the drafts that forms leave there.
  newDevice();
});

/**
 * With useValue the injector hands out this very object and constructs nothing, so a test can look
 * at the same mocks that the screen uses.
 */
const provide = (token: unknown, useValue: unknown) => ({ provide: token as Type<unknown>, useValue });

/** Somebody's page in the room, with what its screens are given. */
async function pageOf(uid: string) {
  // The random part keeps app names apart. Two pages of the same person would otherwise get one
  // app between them, and the two devices in the profile test would be one.
  const app = sdk.initializeApp({ projectId: 'demo', apiKey: 'local' }, `${uid} ${Math.random()}`);
  const store = sdk.initializeFirestore(app, { ignoreUndefinedProperties: true });
  // A string is sent as the token itself, so the requests of a page carry the uid of its person.
  // This has to come before the store is first used.
  sdk.connectFirestoreEmulator(store, '127.0.0.1', world.port, { mockUserToken: uid });
  const handles = { documents: store, config: {} } as unknown as Backend;
  const stores = openStores(handles);
  // Read once, here: a test that wants other contents in the room must write them before it calls
  // pageOf.
  const room = (await stores.rooms.load('1'))!;
  const state = Object.assign(new AppDataService(), {
    ...{ room, admin: true, event: { id: '7' } as EventDocument, grounds: { room } as Grounds },
  });
  // The order of the spread decides: space 0 holds only where the record has none, and uid comes
  // last so that nothing in the record can replace it.
  state.instagramUser = { space: 0, ...(await stores.records.read(documents.users().at(uid))), uid } as never;
  // A question is answered with an empty object, which confirms nothing. Tests that mean yes set
  // confirmed themselves.
  const dialogs = { ask: vi.fn(async () => ({})), fail: vi.fn(async () => undefined) };
  const toasts = { show: vi.fn() };
  const open = { register: () => () => undefined };
  // The account service gets a backend that reads and patches user records through this page's own
  // stores, so a saved profile really reaches the document store. Address and watch do nothing
  // here.
  const accounts = Injector.create({
    providers: [
      provide(AppDataService, state),
      provide(ACCOUNTS_BACKEND, async () => ({
        patch: (id: string, fields: object) => stores.records.patch(documents.users().at(id), fields),
        read: (id: string) => stores.records.read(documents.users().at(id)),
        address: async () => undefined,
        watch: () => undefined,
      })),
      { provide: AccountService, deps: [] },
    ],
  }).get(AccountService);
  // Because text is String, a text key comes back as itself. That is why the tests expect keys
  // such as ITEM_GONE in toasts and dialogs, and not sentences in some language.
  const page = {
    state,
    backend: stores,
    accounts,
    dialogs,
    toasts,
    open,
    text: String,
    language: () => 'pt',
  };
  const host = { ...page, world: { send: vi.fn() }, view: { showRoom: vi.fn() } };
  // RoomDesk and Office are built by the injector, once for each page, so two screens made on the
  // same page share one Office. The company test relies on this.
  const injector = Injector.create({
    providers: [
      ...[provide(Page, page), provide(AppDataService, state), provide(CurrentWorld, { host })],
      provide(ElementRef, { nativeElement: { querySelector: () => null } }),
      provide(WalletService, { refresh: async () => 0 }),
      ...[ExcelService, SiteLanguage, TranslationService].map((token) => provide(token, {})),
      provide(DestroyRef, { onDestroy: () => {} }),
      ...[RoomDesk, Office].map((service) => ({ provide: service as Type<unknown>, deps: [] })),
    ],
  });
  // Gives constructors and field initialisers a context in which inject() works. Nothing is
  // rendered and the framework calls no lifecycle hooks, so the tests call load or ngOnDestroy
  // themselves.
  const make = <T>(type: Type<T>) => runInInjectionContext(injector, () => new type());
  return {
    ...page,
    host: host as unknown as Host,
    // Bound to this page's store, as the SDK refuses references that belong to another one.
    reference: (path: string) => sdk.doc(store, path),
    make,
    follow: () =>
      stores.rooms.follow(
        '1',
        () => state.room!,
        () => {},
      ),
  };
}

test('two people change a thing at the same time, and each sees what the other did', async () => {
  const desks = await Promise.all(
    ['rita', 'otto'].map(async (uid) => {
      const { make, backend } = await pageOf(uid);
      const desk = make(ItemDesk);
      desk.open((await backend.records.read(CUP))!);
      return desk;
    }),
  );
  const [rita, otto] = desks as [ItemDesk, ItemDesk];
  rita.change({ name: 'Caneca' });
  otto.change({ size: 2 });
  // Both desks start from the same record, so a write of the whole thing by either would undo the
  // other's field. Name and size must both survive, beside a quantity that neither has touched.
  const both = { name: 'Caneca', size: 2, quantity: 3 };
  await vi.waitFor(async () => {
    expect(await world.api.get(CUP.path)).toMatchObject(both);
    for (const desk of desks) expect(desk.item()).toMatchObject(both);
  });
  // An open desk goes on reacting to changes of its thing, so it is closed before the next test
  // changes the cup.
  for (const desk of desks) desk.ngOnDestroy();
});

test('whoever takes a step back takes back only what nobody has changed since', async () => {
  const { make, backend, host } = await pageOf('rita');
  const { items, rooms } = (await pageOf('otto')).backend;
  editors.push(() => undefined);
  const desk = make(ItemDesk);
  const opened = (await backend.records.read(CUP))!;
  const { rotation } = opened;
  desk.open(opened);
  // Gives hers as 1, 1, 0, his as 2, 2, 0 and turned as 3, 3, 0, so that each value found later
  // shows who wrote it.
  const [hers, his, turned] = [1, 2, 3].map((x) => ({ x, y: x, z: 0 }));
  desk.move({ position: { ...hers, x: 5 } });
  // What is typed on is the same step.
  desk.change({ position: hers });
  desk.move({ rotation: turned });
  await editLook(host, () => ({ characterScale: 2, tileSize: 2 }));
  // Otto has to write after Rita. Without this wait her last change could arrive after his and
  // overwrite it.
  await desk.stored();

  await items.change(documents.roomItems('1'), CUP_ID, { position: his });
  await rooms.edit((await rooms.load('1'))!, () => ({ characterScale: 3 }));
  // Three steps were taken: the position, the rotation and the look. The position stays at 2, 2, 0
  // and characterScale at 3, because Otto has changed them since. The rotation returns to what it
  // was when the desk opened, and tileSize, which the room did not have before, disappears again.
  for (let step = 0; step < 3; step++) await undoLook(host);
  const cup = (await world.api.get(CUP.path))!;
  expect([cup['position'], cup['rotation']]).toEqual([his, rotation]);
  const room = (await world.api.get(ROOM.path))!;
  expect([room['characterScale'], room['tileSize']]).toEqual([3, undefined]);

  // The counterpart: nobody changes the position after this step, so taking it back restores his
  // 2, 2, 0, the value it had just before.
  desk.move({ position: hers });
  await undoLook(host);
  expect(await world.api.get(CUP.path)).toMatchObject({ position: his });
  desk.ngOnDestroy();
  // The list belongs to the module and outlives the test, so the entry pushed above is taken off
  // again.
  editors.pop();
});

test('whoever may no longer change a room keeps what they have typed, and saves it once they may again', async () => {
  const { make, dialogs, follow, state } = await pageOf('rita');
  const end = follow();
  const form = make(RoomDataComponent);
  form['write']('roomName', 'Jardim');
  // Two things happen behind the open form: Rita loses her right to the room, and url changes. The
  // first makes the save fail; the second shows later whether the form writes more than what was
  // typed.
  await world.api.update(ROOM.path, { admin: [], url: 'https://example.com' });
  await form['updateData']();
  expect(dialogs.fail).toHaveBeenCalledOnce();
  expect(form['typed'].changes()).toEqual({ roomName: 'Jardim' });
  expect(await world.api.get(ROOM.path)).not.toHaveProperty('roomName');

  await world.api.update(ROOM.path, { admin: ['rita'] });
  await form['updateData']();
  // Still one call, the one from the first attempt, so the second save went through without a
  // complaint.
  expect(dialogs.fail).toHaveBeenCalledOnce();
  expect(form['typed'].changes()).toEqual({});
  // The form was opened before url changed. That url is still there after the save means that only
  // the typed roomName was written, not the room as the form first saw it.
  expect(await world.api.get(ROOM.path)).toMatchObject({ roomName: 'Jardim', url: 'https://example.com' });
  await vi.waitFor(() => expect(state.room).toMatchObject({ url: 'https://example.com' }));
  end();
});

test('a room whose change is refused goes on as it is stored, on this page too', async () => {
  const { backend, state } = await pageOf('rita');
  await world.api.update(ROOM.path, { admin: [] });
  // The same call is made twice, with nothing but the admin list changed in between, so the
  // refusal can only come from the missing right.
  const lock = () => backend.rooms.change(state.room!, { locked: true });
  await expect(lock()).rejects.toThrow();
  // The change is given to the page's own room object. After a refusal that object must not claim
  // a lock which the store does not have.
  expect(state.room).not.toHaveProperty('locked', true);
  await world.api.update(ROOM.path, { admin: ['rita'] });
  await lock();
  expect(state.room).toHaveProperty('locked', true);
  expect(await world.api.get(ROOM.path)).toMatchObject({ locked: true });
});

const picture = { id: 'a', pbig: '/a.jpg' };
const wall = { x: 9, y: 9, w: 1, h: 1, v: 1 };
/**
 * The looks a room can have, each as the fields that make it so. Several kinds appear twice, in
 * today's fields and in the older form that keeps everything in background, since an import has to
 * cope with both.
 */
const ROOMS: [what: string, looks: object][] = [
  ['an empty floor', {}],
  [
    'tiles with pictures',
    { background2d: [{ bg: '/floor.png' }], collisions: [wall], scale: { x: 1, y: 1 } },
  ],
  ['tiles of earlier years', { background: [{ x: 0, y: 0, x0: 0, y0: 0, x1: 9, y1: 9, img: '/floor.png' }] }],
  ['360° pictures', { backgroundPhoto: [picture], defaultSpace: 'a', background: [] }],
  ['360° pictures of earlier years', { background: [{ x: 0, y: 0, photo: { img: '/a.jpg', ry: 1 } }] }],
  ['360° pictures seen from above', { backgroundPhoto: [picture], view: '2D' }],
  ['a 3D scene', { background3d: [{ id: 'hall', modelM: '/hall.glb' }], defaultSpace: 'hall' }],
  [
    'a 3D scene of earlier years',
    {
      background: [
        { x: 0, y: 0 },
        { x: 1, y: 0, model: '/hall.glb' },
      ],
    },
  ],
];
/**
 * The head of each sheet. A line may stop early: one that ends in -1 after the picture fills csx
 * and leaves csy, csw and csh without a value.
 */
const COLUMNS = 'x,y,x0,y0,x1,y1,img,csx,csy,csw,csh';
/**
 * The second sheet leaves img empty in its first line only, the third in its single line, and the
 * last consists of the head alone.
 */
const SHEETS: [what: string, lines: string[]][] = [
  ['with 360° pictures', ['0,0,0,0,9,9,https://x.org/1.jpg,0,0,3,1', '9,0,9,0,18,9,https://x.org/2.jpg,-1']],
  ['whose first cell has no picture', ['0,0,0,0,9,9,,-1', '9,0,9,0,18,9,https://x.org/2.jpg,-1']],
  ['of walls alone', ['0,0,0,0,9,9,,0,0,3,1']],
  ['without lines', []],
];
/**
 * Each room with each sheet: 8 rooms times 4 sheets gives 32 cases, and the names fill the
 * placeholders in the title.
 */
const imports = ROOMS.flatMap(([room, looks]) =>
  SHEETS.map(([sheet, lines]) => ({ sheet, room, looks, lines })),
);
test.each(imports)('a sheet $sheet, brought into $room, is taken back whole', async ({ looks, lines }) => {
  const there = (await world.api.get(ROOM.path))!;
  // Comes before pageOf, which loads the room as it finds it. Rita is made admin because the
  // import is written in her name.
  await world.api.set(ROOM.path, { id: '1', event: '7', admin: ['rita'], ...looks });
  // What is written in an older form may come back in that of today.
  const stored = async () => ofToday(ROOM.path, (await world.api.get(ROOM.path))!);
  const before = await stored();
  const { make, dialogs, host, state } = await pageOf('rita');
  dialogs.ask.mockResolvedValue({ confirmed: true });
  const form = make(ImportLayoutComponent);
  // Does what choosing a file does: the rows become a CSV file in a made-up change event, the form
  // reads it into a plan, and the plan is applied. An empty fault is expected each time, even for
  // a sheet without lines.
  const bring = async (sheet: string[]) => {
    const files = [new File([[COLUMNS, ...sheet].join('\n')], 'room.csv')];
    await form['uploadExcel']({ target: { files } } as unknown as Event);
    await form['apply'](form['plan']()!);
    expect(form['fault']()).toBe('');
  };
  await bring(lines);
  const once = await stored();
  // Whoever has put something right brings the sheet in again.
  await bring(['0,0,0,0,9,9,https://x.org/3.jpg,-1']);
  // Only in rooms that now show photos: the picture of the second sheet must be the only one left,
  // so a new import replaces the pictures of the one before instead of adding to them.
  if (viewOf(state.room!) === 'photo')
    expect(picturesToSee(state.room!).map((one) => one.picture.pbig)).toEqual(['https://x.org/3.jpg']);
  // One step back for each import, however many fields it wrote: the first returns to the state
  // after the first sheet, the second to the room before any. Both are compared in today's form.
  await undoLook(host);
  expect(await stored()).toEqual(once);
  await undoLook(host);
  expect(await stored()).toEqual(before);
  await world.api.set(ROOM.path, there);
});

test('a room whose older record names another document arrives in the world with its things', async () => {
  const { backend, reference } = await pageOf('rita');
  const there = (await world.api.get(ROOM.path))!;
  // An SDK object tied to its store, not plain data like the other fields of a room. Records that
  // hold one must still load, with its path intact, and be handed on to the other window.
  const owner = reference('users/ana');
  await backend.records.patch(ROOM, { promoter: owner, keyWords: 'a' } as object);
  const room = (await backend.rooms.load('1'))!;
  expect(room).toMatchObject({ promoter: { path: owner.path } });
  // The things come with the room as userItens and are looked at apart. The cup must be among
  // them, so this test has to run before the one that removes it.
  const { userItens, ...delivered } = forOtherWindow(await deliveredRoom(room, backend as never));
  expect(userItens).toContainEqual(expect.objectContaining(CUP_ID));
  expect(delivered).toMatchObject({ id: '1', keyWords: 'a' });
  await world.api.set(ROOM.path, there);
});

test('a thing that somebody else has taken away meanwhile is not brought back by an open form', async () => {
  const { make, backend, toasts } = await pageOf('rita');
  const desk = make(ItemDesk);
  desk.open((await backend.records.read(CUP)) as ItemDocument);
  desk.change({ name: 'Xícara' });
  // The new name may be written already or still be waiting. Either way the cup must be gone in
  // the end.
  await world.api.remove(CUP.path);
  await vi.waitFor(() => expect(toasts.show).toHaveBeenCalledWith('ITEM_GONE', 'warning'));
  desk.ngOnDestroy();
  // Waits for whatever the closed desk still had to write. Without it, a late write that brings
  // the cup back could come after the check.
  await desk.stored();
  expect(await world.api.get(CUP.path)).toBeUndefined();
});

test('what others own outlasts the chest and the room in which it lies', async () => {
  const { items, records } = (await pageOf('ben')).backend;
  const floor = documents.roomItems('6');
  const opens = { triggers: { onClick: [{ kind: 'container', param: { isDB: true } }] } };
  // Everything belongs to ana unless the second argument says otherwise, as it does for the bench,
  // which has no owner.
  const thing = (objectId: string, more: object) => ({ objectId, tokenId: '', owner: 'ana', ...more });
  await world.api.set('rooms/6', { id: '6', event: '6', user: 'ben', company: 'ACME' });
  // The chest opens as a container and holds the scarf and the pearl, while the bench stands on
  // the floor beside it. Of the two in the chest only the pearl has a recipeId.
  for (const [path, fields] of [
    [floor.at('chest').path, { ...opens, objectId: 'chest', position: { x: 4, y: 3, z: 0 } }],
    [documents.container('chest').at('scarf').path, thing('scarf', { room: '6' })],
    [documents.container('chest').at('pearl').path, thing('pearl', { room: '6', recipeId: 'pearl' })],
    [floor.at('bench').path, thing('bench', { owner: '', recipeId: 'bench' })],
  ] as const)
    await world.api.set(path, fields as object as Parameters<typeof world.api.set>[1]);

  await items.remove(floor, { objectId: 'chest' });
  expect((await world.api.list(documents.container('chest').path)).size).toBe(0);
  const lying = await world.api.list(floor.path);
  expect([...lying.keys()].sort()).toEqual(['bench', 'pearl', 'scarf']);
  // The pearl now lies where the chest stood: its y of 3 is that of the chest at 4, 3, 0.
  expect(lying.get('pearl')).toMatchObject({ location: 'ground', position: { y: 3 } });

  await records.remove(documents.rooms().at('6'));
  expect((await world.api.list(floor.path)).size).toBe(0);
  // With the room gone, the pearl goes to the bag of its owner, and the bench, which has none, to
  // the stock of the company that the room belonged to.
  expect([...(await world.api.list(documents.bag('ana').path)).keys()]).toContain('pearl');
  expect([...(await world.api.list(documents.companyStock('ACME').path)).keys()]).toContain('bench');
});

test('a company copies its room that stands in somebody else’s, and the copy stands by itself', async () => {
  const { dialogs, ...page } = await pageOf('carla');
  dialogs.ask.mockResolvedValue({ confirmed: true });
  const room = { id: '8', event: '7', company: 'ACME', father: '6' };
  const table = { id: '9', event: '7', father: '1', noWalk: true };
  await world.api.set('rooms/6', { id: '6', event: '6', user: 'ben' });
  const office = {
    ...{ page: { ...page, dialogs }, rooms: () => [{ id: '1' }, room], superCanEdit: false },
    attempt: async (work: () => Promise<unknown>) => work(),
  };
  const injector = Injector.create({ providers: [provide(Office, office)] });
  const rooms = runInInjectionContext(injector, () => new CompanyRooms());
  const copied = async (from: object) => world.api.get(`rooms/${(await rooms.copyRoom(from as never))!.id}`);
  // Room 8 has father 6, which is not among the company's rooms, so its copy has no father. The
  // table has father 1, which is, so its copy stays there and keeps noWalk.
  expect(await copied(room)).not.toHaveProperty('father');
  expect(await copied(table)).toMatchObject({ father: '1', noWalk: true });
});

test('what is written about a company is stored by whoever means to, and over nobody’s newer words', async () => {
  const visit = async () => {
    const page = await pageOf('carla');
    // Both screens come from one page and so share one office. Adding a worker on the first can
    // therefore take along what was typed on the second.
    const [people, form] = [page.make(PeopleScreenComponent), page.make(CompanyScreenComponent)];
    const office = people['office'];
    office.open('ACME');
    await vi.waitFor(() => expect(office.company()).toBeDefined());
    const add = (uid: string) => people['addWorker']({ uid, full_name: uid } as never);
    return { ...page, office, form, add };
  };
  const stored = () => world.api.get('companies/ACME');
  await world.api.update('companies/ACME', { name: 'Café', mission: 'Servir' });
  // Typed and left without saving. The draft stays on the device: the second visit never types
  // Vender, yet its form stores it at the end.
  (await visit()).form['type']('mission', 'Vender');

  const { office, form, add, dialogs, toasts } = await visit();
  form['type']('attractions', 'Bolo');
  // Goes to the office directly, so only the worker is stored: the typed attractions stay behind
  // in the form.
  await office.saveCompany(assign('walter', { kind: 2 }));
  expect(await stored()).toMatchObject({ mission: 'Servir', workers: [{}, { uid: 'walter', kind: 2 }] });
  expect(await stored()).not.toHaveProperty('attractions');
  // Adding through the screen also stores what was typed during this visit, the attractions. The
  // mission left over from the first visit is not slipped in with it and stays Servir.
  await add('ana');
  expect(await stored()).toMatchObject({ mission: 'Servir', attractions: 'Bolo', workers: { length: 3 } });
  // A blank name holds back the company's texts but not the worker: otto becomes the fourth, the
  // stored name stays, and a warning says what is waiting.
  form['type']('name', ' ');
  await add('otto');
  expect(toasts.show).toHaveBeenLastCalledWith('COMPANY_WAITS COMPANY_NAME_MISSING', 'warning', 8000);
  expect(await stored()).toMatchObject({ name: 'Café', workers: { length: 4 } });
  form['type']('name', 'Café');

  await world.api.update('companies/ACME', { mission: 'Acolher' });
  // The office must have seen the newer mission before the form saves, since that is what the
  // question is about.
  await vi.waitFor(() => expect(office.company()).toMatchObject({ mission: 'Acolher' }));
  // The draft says Vender while the store has moved on to Acolher, so the form asks and shows the
  // newer text. The default answer confirms nothing, and Acolher stays; after a yes, the same call
  // writes Vender.
  await form['saveCompany']();
  expect(dialogs.ask).toHaveBeenLastCalledWith(
    expect.objectContaining({ title: 'COMPANY_NEWER', text: 'COMPANY_MISSION: Acolher' }),
  );
  expect(await stored()).toMatchObject({ mission: 'Acolher' });
  dialogs.ask.mockResolvedValue({ confirmed: true });
  await form['saveCompany']();
  expect(await stored()).toMatchObject({ mission: 'Vender' });
});

test('a profile that is open on two devices keeps what was typed on each', async () => {
  const [desk, phone] = await Promise.all(
    [0, 1].map(async () => {
      const form = (await pageOf('ana')).make(ProfileFormComponent);
      await form.load();
      return form;
    }),
  );
  desk!['values'].full_name = 'Ana Rosa';
  phone!['values'].bio = 'Pintora';
  // Each device names the one field it saves, and both save at once. If either sent all its
  // values, it would put the other's old text back.
  await Promise.all([desk!['save']('full_name'), phone!['save']('bio')]);
  const both = { full_name: 'Ana Rosa', bio: 'Pintora', email: 'a@x' };
  expect(await world.api.get('users/ana')).toMatchObject(both);
  // The desk's form still holds the bio it loaded at first; loading again brings in what the phone
  // has saved.
  await desk!.load();
  expect(desk!['values']).toMatchObject({ full_name: 'Ana Rosa', bio: 'Pintora' });
});
