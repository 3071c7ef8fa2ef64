/*
 * Checks that records stored in older forms are read in today's form, and that an edit to what was
 * read goes back without touching the rest. `ofToday` reads a whole record and `valueOfToday` an
 * entry or a list of them, both by the path where it lies; `asStored` takes the path, the stored
 * record and the changed one, and gives what is to be stored. Tables drive most tests, and small
 * helpers build a list deep inside a record and find it again after reading. `console.warn` is
 * shared, so tests that silence or count it hand it back at their end.
 */
import { expect, test, vi } from 'vitest';
import { pictureBehind, pictureIn, viewOf, type RoomRecord } from '../model/room';
import { asStored, documents, ofToday, valueOfToday } from '.';

/**
 * `stored` and `today` are plain objects, as older forms don't fit the models. `today` holds just
 * the fields that a case is about, because it is compared with `toMatchObject`.
 */
type Older = [what: string, place: { path: string }, stored: object, today: object];

const { rooms, roomItems, bag, users, contacts, userSkills, companies, events, recipes } = documents;
const { userQuests, calendar, favouriteRooms, npcs } = documents;
const link = (kind: string, param: object) => ({ onClick: [{ kind, param }] });

// Where an id comes from depends on the kind of record. A room stored as `{}` at `5` gets `'5'`
// from its place, and a company's place `c` wins over its stored `former`, but the recipe at `r`
// keeps its own 1639 as `'1639'`. Decorations need ids that differ: 7 and `'7'` become `'7'` and
// `'7-1'`, and one without an id at x 6, y 1 becomes `'6-1'`. Other gaps are filled too: an
// appointment with `start: 5` and no end gets `end: 5`.
test.each<Older>([
  [
    'a thing with one action for a click and one for those who come near',
    roomItems('1').at('7'),
    { objectId: '7', action: 'text', param: { text: 'oi' }, closeAction: 'talk', triggers: {}, version: 3 },
    { triggers: { ...link('text', { text: 'oi' }), onClose: [{ kind: 'talk', param: {} }] }, version: 4 },
  ],
  [
    'a chest with things as old as itself',
    roomItems('1').at('7'),
    { action: 'container', param: { itens: [{ name: 'Placa', action: 'text', param: { text: 'oi' } }] } },
    { triggers: link('container', { itens: [{ name: 'Placa', triggers: link('text', { text: 'oi' }) }] }) },
  ],
  [
    'a thing that plays a film for whoever comes near',
    roomItems('1').at('7'),
    { closeAction: 'video', closeParam: { video: 'a.webm' } },
    { triggers: { onClose: [{ kind: 'videoShow', param: { video: 'a.webm' } }] } },
  ],
  [
    'two decorations with one id',
    rooms().at('5'),
    { roomObjects: [{ objectId: 7 }, { objectId: '7' }] },
    { roomObjects: [{ objectId: '7' }, { objectId: '7-1' }] },
  ],
  [
    'a door that names its other side in one field',
    roomItems('1').at('7'),
    { action: 'eventDoor', param: { roomToGo: '2', teleport: { x: 4, y: 5 } } },
    { triggers: link('door', { kind: 'toRoom', roomToGo: '2', x: 4, y: 5, z: 0 }) },
  ],
  [
    'a marker at which a character speaks',
    roomItems('1').at('7'),
    { kind: 'AR', action: 'npc', param: { nid: 'dora' } },
    { triggers: link('npcTalk', { nid: 'dora' }) },
  ],
  [
    'a thing whose actions have been edited since',
    roomItems('1').at('7'),
    { action: 'text', param: {}, triggers: link('embed', { link: '/b' }), version: 4 },
    { triggers: link('embed', { link: '/b' }) },
  ],
  ['a thing with another name for its id', roomItems('1').at('7'), { id: '7' }, { objectId: '7' }],
  [
    'a thing with a number for a name and texts for numbers',
    bag('ana').at('7'),
    { objectId: 7, name: 42, quantity: '3', position: { x: '1', y: '2' }, colours: null, triggers: null },
    { objectId: '7', name: '42', quantity: 3, position: { x: 1, y: 2 } },
  ],
  [
    'a file that was noted with the address of the machine it was uploaded on',
    roomItems('1').at('7'),
    { thumbnail: 'http://localhost:8000/v0/b/x/o/a.png?alt=media', src: 'http://localhost:3000/mine' },
    { thumbnail: '/v0/b/x/o/a.png?alt=media', src: 'http://localhost:3000/mine' },
  ],
  [
    'a room of numbers and texts in each other’s place',
    rooms().at('5'),
    {
      id: 5,
      event: 1,
      tileSize: '64',
      admin: null,
      collisions: [{ x: '2', y: '3', w: '2', h: '1', v: '1' }],
    },
    { id: '5', event: '1', tileSize: 64, collisions: [{ x: 2, y: 3, w: 2, h: 1, v: 1 }] },
  ],
  ['a room that doesn’t know its id', rooms().at('5'), {}, { id: '5' }],
  ['a favourite that is only an id', favouriteRooms('ana').at('5'), { id: 5 }, { id: '5' }],
  [
    'decorations with a number for what they do, with a link, and without a name',
    rooms().at('5'),
    {
      roomObjects: [
        { objectId: 1, action: 2, param: { link: '/a' } },
        { position: { x: 6, y: 1 }, link: '/b' },
      ],
    },
    {
      roomObjects: [
        { objectId: '1', triggers: link('openLink', { link: '/a' }) },
        { objectId: '6-1', triggers: link('openLink', { link: '/b' }) },
      ],
    },
  ],
  [
    'somebody in a room with a number',
    users().at('ana'),
    { uid: 'ana', event: 1, room: 5, position: { x: '7', y: '10' }, vippoints: '120' },
    { event: '1', room: '5', position: { x: 7, y: 10 }, vippoints: 120 },
  ],
  [
    'a card that is only its room’s id',
    documents.socialEntries().at('5'),
    { id: '5' },
    { name: '', views: 0, likes: 0, user: { uid: '', name: '', photo: '' } },
  ],
  ['a contact without a word', contacts('ana').at('ben'), {}, { uid: 'ben' }],
  [
    'skills that are only numbers, beside their names in other languages',
    userSkills('1').at('ana'),
    { 7: { value: '12' }, Jardim: 30, wording: [{ pt: 'x' }] },
    {
      ...{ 7: { id: '7', value: 12 }, Jardim: { id: 'Jardim', name: 'Jardim', value: 30 } },
      wording: [{ pt: 'x' }],
    },
  ],
  [
    'a quest without jobs',
    userQuests('ana').at('q'),
    { name: 'Sem lista' },
    { group: 'q', name: 'Sem lista', jobs: [] },
  ],
  [
    'a quest whose jobs are kept by number, without their ids',
    userQuests('ana').at('q'),
    { group: 'q', jobs: { 0: { kind: 'gotoRoom', nid: 5, actionPt: '10' }, 1: { kind: 'quis', id: '1' } } },
    { jobs: [{ id: 0, kind: 'gotoRoom', nid: '5', actionPt: 10 }, { id: 1 }] },
  ],
  [
    'a talk that names the job of its quest as a text',
    npcs().at('rosa'),
    { questions: [null, { question: 'Tem trabalho?', writ: { writ: 'q', job: '0' } }] },
    { id: 'rosa', questions: [{}, { writ: { writ: 'q', job: 0 } }] },
  ],
  [
    'a company with somebody who is nobody',
    companies().at('c'),
    { workers: [{ uid: 'ana', kind: '1' }, null] },
    { dbId: 'c', workers: [{ uid: 'ana', kind: 1 }] },
  ],
  [
    'a company that says of itself what looks like a number',
    companies().at('c'),
    { dbId: 'former', mission: 2019 },
    { dbId: 'c', mission: '2019' },
  ],
  ['a room with one number for how near one comes', rooms().at('5'), { zoom: '0.2' }, { zoom: [0.2, 0.2] }],
  [
    'a company that only says of one name where its site is',
    companies().at('c'),
    { dbId: 'c', site: 'https://praca.example' },
    { website: 'https://praca.example' },
  ],
  [
    'a room whose spaces all have names, with a hole before them',
    rooms().at('5'),
    { backgroundPhoto: [null, { id: 'jardim', pbig: 'a.jpg' }] },
    { defaultSpace: 'jardim' },
  ],
  [
    'an event with a number for its id',
    events().at('1'),
    { id: 1, dateStart: '5' },
    { id: '1', dateStart: 5 },
  ],
  [
    'a recipe that takes nothing',
    recipes('1').at('r'),
    { id: 1639, requisite: null, minSkill: '0' },
    { id: '1639', minSkill: 0 },
  ],
  [
    'an appointment that says nothing of itself',
    documents.agenda().at('a'),
    { start: 5, speakers: [{ uid: 7 }], rooms: [{ id: 5 }] },
    { name: '', start: 5, end: 5, speakers: [{ uid: '7' }], rooms: [{ id: '5' }] },
  ],
  [
    'a comment that says neither who nor when',
    documents.roomComments('5').at('1600'),
    { comment: 42 },
    { comment: '42', time: 1600, user: { uid: '', name: '', profile_picture: '' } },
  ],
  [
    'somebody at the wheel without a word',
    documents.roulettePlayers('1').at('ana'),
    { data: '5' },
    { uid: 'ana', name: '', data: 5 },
  ],
  ['an appointment', calendar('ana').at('a'), { start: '1600000000000' }, { id: 'a', start: 1600000000000 }],
])('%s is read as it would be written today', (_, { path }, stored, today) => {
  // Copied before reading: if `ofToday` changed `stored` in place, comparing it with itself
  // afterwards would show nothing.
  const before = structuredClone(stored);
  const read = ofToday(path, stored);
  // Fields that `today` doesn't name may be there as well, but lists must agree in length: the
  // company with a worker and a null has to come out with one worker.
  expect(read).toMatchObject(today);
  // Looks at the record's own fields, not at deeper ones. A stored `admin: null` must be gone or
  // replaced after reading.
  expect(Object.values(read)).not.toContain(null);
  expect(stored).toEqual(before);
  // And then it is one of today's, of which nothing is copied.
  expect(ofToday(path, read)).toBe(read);
});

test.each<[string, object, string]>([
  ['a sphere', { photo: { img: 'large.jpg', simg: 'small.jpg', kind: 'sphere' } }, 'photo'],
  ['a model', { model: 'hall.glb' }, 'deep'],
  ['a flat picture', { img: 'floor.png' }, 'flat'],
])('a room whose one list of backgrounds has %s is of its kind', (_, background, view) => {
  const room = ofToday<RoomRecord>('rooms/old', { id: 'old', background: [background] });
  expect(viewOf(room)).toBe(view);
  // The list must hold exactly one picture, with the old `img` as its `pbig` and `simg` as its
  // `psma`. The other two rows have no photo to compare.
  if (view === 'photo')
    expect(room.backgroundPhoto).toMatchObject([{ pbig: 'large.jpg', psma: 'small.jpg' }]);
});

test('in the one list of older rooms ways count what is flat, and people begin where there is a picture', () => {
  // The file is named after the place that its way leads to, not the one where it lies. In the
  // list below, `2.jpg` lies at 1 and leads to 2, and `1.jpg` lies at 2 and leads back to 1.
  const to = (idx: number) => ({ img: `${idx}.jpg`, transitions: [{ idx }] });
  const background = [{ img: 'floor.png' }, { photo: to(2) }, { photo: to(1) }];
  const room = ofToday<RoomRecord>('rooms/old', { id: 'old', background } as RoomRecord);
  // Place 0 has only the flat floor, so the start is the first place with a photo, which is 1.
  expect(pictureIn(room, room.defaultSpace)?.id).toBe(1);
  // Shows that the floor keeps number 0. If photos alone were counted, 2 would find nothing, 1
  // would give `1.jpg` and 0 would give `2.jpg`.
  expect([2, 1, 0].map((idx) => pictureBehind(room, idx)?.picture.pbig)).toEqual([
    '1.jpg',
    '2.jpg',
    undefined,
  ]);
});

/**
 * A way is a dotted chain of names in which `0` is the first entry of a list: `jobs.0.check` is
 * the list `check` of the first job.
 */
type Lists = [path: string, ...lists: string[]][];

/** The lists whose places are names: the record, and where in it they stand. */
const NUMBERED: Lists = [
  [
    'rooms/1',
    ...['backgroundPhoto', 'background3d', 'background2d', 'background', 'spaces', 'roomObjects', 'triggers'],
    ...['collisions', 'transparencies', 'localTalks', 'defaultPlaceVec'],
    ...[
      'backgroundPhoto.0.transitions',
      'backgroundPhoto.0.transitionsToRemove',
      'background3d.0.transitions',
      'background3d.0.transitionsToRemove',
      'background2d.0.transitions',
      'background.0.transitions',
      'background.0.photo.transitions',
    ],
    ...['icons', 'images', 'videos', 'audios', 'models', 'animation', 'files'].flatMap((list) => [
      `textures.${list}`,
      `packs.p.${list}`,
    ]),
  ],
  ['user-packs/1', 'icons', 'audios', 'files'],
  [
    'user-writs/ana/writs/1',
    ...[
      'jobs',
      'jobs.0.check',
      'jobs.0.positionItens',
      'jobs.0.recipes',
      'jobs.0.orderItens',
      'jobs.0.clicks',
      'jobs.0.move',
      'jobs.0.dialog',
    ],
  ],
  ['npcs/1', 'questions', 'questions.0.questions'],
];

/** All others: nobody who reads them meets a hole. */
const WHOLE: Lists = [
  [
    'rooms/1',
    ...[
      'backgroundPhoto.0.triggers.onEnter',
      'background3d.0.triggers.onLeave',
      'roomObjects.0.triggers.onClick',
    ],
  ],
  [
    'roomObjects/1/itens/7',
    ...['colours', 'triggers.onGrab.0.triggers.onSuccess'],
    ...['onClick', 'onClose', 'onGrab', 'onHandClick', 'onOver', 'onDualWield', 'onFailed'].map(
      (trigger) => `triggers.${trigger}`,
    ),
  ],
  ['user-writs/ana/writs/1', 'reward.items'],
  ['companies/1', 'workers', 'npcs', 'writs'],
  ['events/1', 'skills'],
  ['eventRecipes/1/recipes/1', 'requisite', 'colours'],
  [
    'company-landing/c/websites/1',
    ...['sections', 'sections.0.videos', 'sections.0.sections', 'gallery', 'questions', 'voices'],
  ],
  ['userRoomView/ana/room/1', 'comments'],
  ['roleta/1', 'options'],
  ['eventOnApp/1', 'speakers', 'organizers', 'speaker', 'organizer', 'rooms'],
];

/** A record with a list where the way leads, and the entries that a record has there. */
const within = (way: string, list: unknown[]): object =>
  way
    .split('.')
    .reduceRight<unknown>(
      (value, name) => (name === '0' ? [{ kind: 'text', ...(value as object) }] : { [name]: value }),
      list,
    ) as object;
/**
 * Gives the list inside the record, not a copy, so the tests edit the record through it. If
 * reading has dropped a step before the last, the lookup throws and the test fails.
 */
const at = (record: object, way: string) =>
  way.split('.').reduce<unknown>((value, name) => (value as Record<string, unknown>)[name], record) as Record<
    string,
    unknown
  >[];

/**
 * Makes one test of each list, so that a failure names its path and way. `as const` keeps a row a
 * tuple, which gives the test's three arguments their own types.
 */
const each = (lists: Lists, signs: string[]) =>
  lists.flatMap(([path, ...ways]) => ways.map((way) => [path, way, signs] as const));

// Five stored entries, three of them broken, are read in two manners. Numbered lists keep all five
// places, the broken ones without a sign; the others keep just `a` and `b`. Numbers matter where
// something else points at an entry, as a way between pictures does with `idx`: closing a gap
// would make it point at a different one.
test.each([...each(NUMBERED, ['', '', 'a', 'b', '']), ...each(WHOLE, ['a', 'b'])])(
  'in %s "%s" keeps the place of what is empty or can’t be read, and an edit changes one entry alone',
  (path, way, signs) => {
    const told = vi.spyOn(console, 'warn').mockImplementation(() => undefined);
    // One entry serves lists of very different things, so it has fields for several of them. The
    // number as `name`, the null within `param` and the text as `x` are there to show that an edit
    // elsewhere in the entry leaves them as they were stored.
    const entry = { uid: 'ana', kind: 'text', name: 7, param: { odd: [null, 1] }, x: 'far' };
    const stored = {
      version: 4,
      ...within(way, [null, 'odd', { ...entry, sign: 'a' }, { ...entry, sign: 'b' }, null]),
    };
    // `ofToday` hands back the same object when nothing in it is old, so editing without a copy
    // could change `stored` too.
    const changed = structuredClone(ofToday(path, stored));
    // The default stands for an entry without a sign. A null left in the list would throw here, so
    // holes must have been read as something else.
    expect(at(changed, way).map(({ sign = '' }) => sign)).toEqual(signs);
    // Entry `a` is at 2 in a numbered list but at 0 in one whose holes are gone. In `stored` it is
    // at 2 either way, so `asStored` has to find its way back from 0 to 2.
    at(changed, way)[signs.indexOf('a')]!['edited'] = true;
    // Starts from `stored` and not from what was read: the nulls, the unreadable text and the
    // number 7 must all still be there after the edit.
    const expected = structuredClone(stored);
    at(expected, way)[2]!['edited'] = true;
    expect(asStored(path, stored, changed)).toEqual(expected);
    told.mockRestore();
  },
);

// Lists of names close their gaps when read: null and the record go, and 7 becomes `'7'`. Adding
// `ben` to the two names left must add one entry at the end of the stored four, with 7 still a
// number.
test.each([
  ['rooms/1', 'admin'],
  ['rooms/1', 'microphone'],
  ['rooms/1', 'mic'],
  ['rooms/1', 'jitsiTalkers'],
  ['events/1', 'admins'],
  ['events/1', 'banned'],
  ['eventOnApp/1', 'people'],
  ['users/ana', 'oneTimeTriggers'],
  ['companies/1', 'thumbnails'],
  ['roomObjects/1/itens/7', 'admin'],
])('in %s "%s" has names, and what is none stays where it is stored', (path, way) => {
  const told = vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  const stored = { [way]: [null, 7, { odd: 1 }, 'ana'] };
  const read = ofToday<Record<string, unknown>>(path, stored);
  expect(read[way]).toEqual(['7', 'ana']);
  expect(asStored(path, stored, { ...read, [way]: ['7', 'ana', 'ben'] })).toEqual({
    [way]: [null, 7, { odd: 1 }, 'ana', 'ben'],
  });
  told.mockRestore();
});

// Here a broken entry holds its place, either as it is or, in `zoom`, as 0. Those zeros are for
// reading alone: after something is added, null and `'far'` must be stored as before, not
// overwritten by 0.
test.each<[way: string, stored: unknown[], read: unknown[]]>([
  ['spaces.0.spa', [null, 7, { odd: 1 }, 'ana'], [null, 7, { odd: 1 }, 'ana']],
  ['backgroundPhoto.0.spa', [null, 0], [null, 0]],
  ['zoom', [null, 'far'], [0, 0]],
])('in a room "%s" keeps its places too', (way, list, read) => {
  const told = vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  const stored = within(way, list);
  const changed = structuredClone(ofToday('rooms/1', stored));
  expect(at(changed, way)).toEqual(read);
  (at(changed, way) as unknown[]).push('new');
  expect(asStored('rooms/1', stored, changed)).toEqual(within(way, [...list, 'new']));
  told.mockRestore();
});

const nobody = { _id: '', avatar: '', name: '' };
/**
 * An older line with `_id: '5'` and no time is expected to match this one's `createdAt: 5`, so the
 * time is taken from the id.
 */
const message = { _id: 5, createdAt: 5, text: 'Oi', user: { ...nobody, _id: 'ana' } };

test.each<[list: string, entry: object, today: object]>([
  ...['userChat/a_b', 'talk/room/1', 'eventQuestions/1', 'chatOnRoom/1/table'].map(
    (list): [string, object, object] => [
      list,
      { _id: '5', text: 42 },
      { ...message, text: '42', user: nobody },
    ],
  ),
  [
    'user_notifications/ana',
    { kind: 'text', time: '5' },
    { kind: 'text', time: 5, subject: '', message: '' },
  ],
  ['room_notifications/1', { kind: 'text', subject: 7 }, { kind: 'text', subject: '7' }],
  ['event_notifications/1', { kind: 'text', date: 5 }, { kind: 'text', date: 5 }],
  ['event_emojis/1', { thumbnail: 4, timestamp: '5' }, { thumbnail: '4', timestamp: 5 }],
  [
    'userGallery/ana',
    { url: 'http://localhost:8080/v0/b/a.png', date: '5' },
    { url: '/v0/b/a.png', date: 5 },
  ],
  ['eventImages/1/mural', { uid: 7 }, { uid: '7' }],
  ['roomLog/1/ana', { logoff: '5', duration: '6' }, { logoff: 5, duration: 6 }],
])('an older entry of %s is read in its place, whichever way it is asked for', (list, entry, today) => {
  const told = vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  expect(valueOfToday(`${list}/k`, entry)).toMatchObject(today);
  // Asked for by its own path, an unreadable entry is null. Within its list, as the next check
  // shows, it is left out altogether, while the readable one equals what its own path gives.
  expect(valueOfToday(`${list}/k`, 'odd')).toBeNull();
  expect(valueOfToday(list, { a: 'odd', k: entry })).toEqual({ k: valueOfToday(`${list}/k`, entry) });
  // The store tells entries with small numbers as a list.
  expect(Object.keys(valueOfToday<object>(list, [null, entry])!)).toEqual(['1']);
  told.mockRestore();
});

test('a line of a chat without text is none', () => {
  // Text that is empty and text that is absent count alike: both lines go, and the good one stays
  // under its own key.
  expect(valueOfToday('userChat/a_b', { a: { ...message, text: '' }, b: { _id: 5 }, k: message })).toEqual({
    k: message,
  });
});

test('a message of today comes back itself', () => {
  const stored = { a: message };
  // Compares identity, not content: a list with nothing old in it must not be copied.
  expect(valueOfToday('userChat/a_b', stored)).toBe(stored);
});

// @alone: nobody is told of the thousand-and-first.
test('what nobody can read is left out and told once; the rest of the record serves', () => {
  const told = vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  const stored = { id: '6', roomName: { pt: 'Sala' }, collisions: ['wall', { x: 1, y: 1 }], tileSize: 'big' };
  const read = () => ofToday('rooms/6', stored);
  // `'wall'` leaves an empty record so that the second collision stays at 1, while the unreadable
  // name and tile size are simply absent.
  expect(read()).toEqual({ id: '6', collisions: [{}, { x: 1, y: 1 }] });
  read();
  // One warning each for `roomName`, the first collision and `tileSize`. The second reading adds
  // none; without that rule there would be six.
  expect(told).toHaveBeenCalledTimes(3);
  told.mockRestore();
});
