/*
 * Holds sample records in old forms as data for a test that stores each one, saves it with the
 * change beside it and expects the two merged. Numbers written as text, nulls in place of lists
 * and entries of the wrong type are there on purpose: such values have to come out of a save
 * exactly as they went in. A change replaces whole top-level fields, so it has to spell out a list
 * or position completely. Paths must differ from each other, as a second record at the same path
 * would overwrite the first.
 */
import { DEFAULT_WORLD } from '../../src/model/platform';

/**
 * Shared by the fields pbig, img and i2d of the records below.
 */
const PHOTO = '/assets/rooms/plaza/fountain-2048.jpg';

/**
 * Common fields of the third room, with kinds mixed even inside one value: shift has a number for
 * x and text for y. The inner spreads just group the fields and change nothing, since no key
 * occurs twice. The company's number is also the id of a company record below, and the admin is
 * the user whose page does the saving in the test.
 */
const flat = {
  ...{ event: Number(DEFAULT_WORLD), company: 1570000000001, admin: ['helena'], tileSize: '64' },
  ...{ shift: { x: 0.5625, y: '0.2062' }, defaultPlace: { x: '7', y: '10' }, noWalk: '' },
};
/**
 * These names become fields that hold null, as in { textures: null, spaces: null }. Null is a case
 * of its own: a default such as `spaces = []` applies to undefined alone, so code that reads these
 * fields gets the null itself. After a save each of them must still be null, not an empty list.
 */
const lists = ['textures', 'spaces', 'localTalks', 'transparencies', 'packs', 'menuConfig', 'triggers'];

/** One of each kind of record as the platform's first years left them, and a change that somebody makes to it. */
export const olderRecords: [path: string, record: object, change: object][] = [
  ['rooms/1580000000001', { backgroundPhoto: [{ pbig: PHOTO, ra: '10' }] }, { roomName: 'Foto' }],
  [
    'rooms/1580000000002',
    {
      id: 1580000000002,
      background: [
        { x: 0, y: 0, photo: { img: PHOTO, ra: 5, transitions: [{ x: '-5', y: 0, idx: 1 }] } },
        { x: 20, y: 0, photo: { img: PHOTO, ra: '5' } },
      ],
    },
    { description: 'x' },
  ],
  [
    'rooms/1580000000003',
    {
      ...flat,
      ...{
        roomName: 2019,
        multiplayer: '20',
        background2d: [{ bg: '/assets/rooms/workshop/bg.webp', x: '0' }],
      },
      ...Object.fromEntries(lists.map((name) => [name, null])),
      roomObjects: [
        { position: { x: 6, y: 12 }, name: 'Sem id', link: '/landing' },
        { objectId: 1, position: { x: '2', y: 4 }, action: 2, param: { link: '/landing' } },
        null,
      ],
    },
    { collisions: [{ x: 1, y: 1, w: 2, h: 1, v: 1 }] },
  ],
  [
    'rooms/1580000000004',
    {
      backgroundPhoto: [null, { pbig: PHOTO, ra: '10', transitions: [null, { idx: 2, x: '5' }] }, 'lost'],
      packs: { 7: { icons: [null, { i2d: PHOTO }] }, 8: 'lost' },
      triggers: null,
    },
    { admin: ['helena', 'noah'] },
  ],
  [
    'roomObjects/1580000000003/itens/1',
    { id: '1', name: 42, position: { x: '1', y: 2 }, colours: null, quantity: '3', owner: 1234, version: 3 },
    { position: { x: 4, y: 4, z: 0 } },
  ],
  [
    'roomObjects/1580000000003/itens/2',
    { action: 'text', param: { text: 'Oi' }, closeAction: 'talk', closeParam: { text: 'Olá' }, reach: '3' },
    { name: 'Placa' },
  ],
  [
    'user-container/helena/itens/older',
    { name: 'Sementes', event: Number(DEFAULT_WORLD), quantity: '4', action: 'text', param: { text: 'Oi' } },
    { position: { x: 1, y: 1 } },
  ],
  [
    'users/helena-antiga',
    {
      ...{ full_name: 'Dona Antiga', room: 1644803653158, event: Number(DEFAULT_WORLD), vippoints: '120' },
      ...{ position: { x: '7', y: '10' }, birthdate: '315532800000', contactList: [], status: '0' },
    },
    { bio: 'Voltei.' },
  ],
  ['contactList/helena/contacts/noah', { uid: 'noah' }, { full_name: 'Noah' }],
  ['userCalendar/helena/calendar/older', { name: 'Reunião', start: '1600000000000' }, { name: 'Encontro' }],
  [
    `eventRecipes/${DEFAULT_WORLD}/recipes/older`,
    { id: 1639, requisite: null, dimension: null, baseQuantity: '2', skill: null },
    { name: 'Semente' },
  ],
  [
    'companies/1570000000001',
    { name: 'Firma antiga', workers: [{ uid: 'noah', kind: '1' }, { uid: 'lucia' }, null] },
    { mission: 'x' },
  ],
  [
    'events/1570000000003',
    { id: 1570000000003, room: 1580000000003, dateStart: '1570000000000' },
    { name: 'Festa' },
  ],
  [
    'npcs/older',
    { questions: [{ question: 'Tem trabalho?', answer: 'Tem.', writ: { writ: 'old', job: '0' } }] },
    { welcome: 'Bom dia.' },
  ],
  [
    'writs/older',
    { jobs: [{ name: 'Ir', kind: 'gotoRoom', nid: 7, actionPt: '10' }, { kind: 'oldKind' }] },
    { name: 'Missão' },
  ],
  [
    'writs/holes',
    { jobs: [null, { name: 'Ir', kind: 'gotoRoom', actionPt: '10' }, 'lost'], itemReq: 'lost' },
    { name: 'Missão' },
  ],
  ['eventOnApp/older', { name: 'Palestra', company: 1570000000001, start: '1' }, { description: 'x' }],
  ['social-rooms/1580000000001', { id: 1580000000001, views: '3', user: { uid: 7 } }, { description: 'x' }],
];
