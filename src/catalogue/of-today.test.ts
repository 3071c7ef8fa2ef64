import { expect, test, vi } from 'vitest';
import { viewOf, type RoomRecord } from '../model/room';
import { documents, ofToday } from '.';

type Older = [what: string, place: { path: string }, stored: object, today: object];

const { rooms, roomItems, bag, users, contacts, userSkills, companies, events, recipes } = documents;
const { userQuests, calendar, favouriteRooms, npcs } = documents;
const link = (kind: string, param: object) => ({ onClick: [{ kind, param }] });

test.each<Older>([
  [
    'a thing with one action for a click and one for those who come near',
    roomItems('1').at('7'),
    { objectId: '7', action: 'text', param: { text: 'oi' }, closeAction: 'talk', triggers: {}, version: 3 },
    { triggers: { ...link('text', { text: 'oi' }), onClose: [{ kind: 'talk', param: {} }] }, version: 4 },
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
    { id: 'rosa', questions: [{ writ: { writ: 'q', job: 0 } }] },
  ],
  [
    'a company with somebody who is nobody',
    companies().at('c'),
    { workers: [{ uid: 'ana', kind: '1' }, null] },
    { dbId: 'c', workers: [{ uid: 'ana', kind: 1 }] },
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
  ['an appointment', calendar('ana').at('a'), { start: '1600000000000' }, { id: 'a', start: 1600000000000 }],
])('%s is read as it would be written today', (_, { path }, stored, today) => {
  const before = structuredClone(stored);
  const read = ofToday(path, stored);
  expect(read).toMatchObject(today);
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
  if (view === 'photo')
    expect(room.backgroundPhoto).toMatchObject([{ pbig: 'large.jpg', psma: 'small.jpg' }]);
});

test('what nobody can read is left out and told once; the rest of the record serves', () => {
  const told = vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  const stored = { id: '6', roomName: { pt: 'Sala' }, collisions: ['wall', { x: 1, y: 1 }], tileSize: 'big' };
  const read = () => ofToday('rooms/6', stored);
  expect(read()).toEqual({ id: '6', collisions: [{ x: 1, y: 1 }] });
  read();
  expect(told).toHaveBeenCalledTimes(3);
  told.mockRestore();
});
