import { DEFAULT_WORLD } from '../../src/model/platform';
import { tableRoom, type RoomRecord } from '../../src/model/room';
import { fileAddress } from '../../src/catalogue';
import { storageRoot } from '../files';
import type { Book } from './book';
import { action, putInto, standing, type Put } from './items';
import { place3D, rooms } from './rooms';
import { characterSpot, placeFiles, type PlaceName } from './places';
import { mat, npcItem, wayTo } from './room-items';
import { modelOf, pictureOf } from './things';

const meetingTable = fileAddress(
  { storage: storageRoot },
  `events/${DEFAULT_WORLD}/roomBackground/meeting.jpg`,
);

/** What the companies keep beside the rooms that everybody knows: a classroom, templates, and tables to meet at. */
export function writeOfficeRooms(book: Book): void {
  const made: RoomRecord[] = [
    room('1644803653890', 'Sala de aula', 'school', 'feitoamao', 'Uma lousa, cinco mesas e lugar para dez.'),
    {
      ...room('1644803653891', 'Salão vazio', 'bare-hall', 'praca', 'Paredes prontas para a próxima festa.'),
      template: true,
    },
    {
      ...room(
        ...(['1644803653892', 'Oficina vazia', 'bare-shed', 'feitoamao'] as const),
        'Para começar um curso novo sem desarrumar o outro.',
      ),
      template: true,
    },
    { ...tableRoom(rooms.plaza, meetingTable), id: '1644803653893', roomName: 'Mesa da organização' },
    {
      ...tableRoom(rooms.workshop, placeFiles('workshop').thumbnail),
      id: '1644803653894',
      roomName: 'Mesa do Mateo',
    },
  ];
  for (const one of made) book.document(`rooms/${one.id}`, one);
  furnishClassroom(putInto(book, made[0]!.id!));
}

/** Somebody who teaches, a bell that ends it, and the way out. */
function furnishClassroom(put: Put): void {
  put(
    npcItem('lia', characterSpot('school', 'teacher'), {
      pt: 'Tem lugar na frente.\nSempre tem.',
      es: 'Hay sitio delante.\nSiempre lo hay.',
      en: 'There’s room in front.\nThere always is.',
    }),
  );
  const ring = { url: '/assets/sounds/bell-yellow.mp3' };
  put({
    ...standing({ x: -3.8, y: -3.1, z: 0.74, yaw: 0 }, 0.3),
    name: 'Sino da aula',
    model: modelOf('bell-yellow'),
    thumbnail: pictureOf('bell'),
    triggers: { onClick: [action('audioShow', ring)], onOver: [action('tooltip')] },
  });
  put({ ...mat({ x: 0, y: 4.5, z: 0, yaw: 0 }), ...wayTo('Feito à mão', rooms.workshop, 'workshop') });
}

function room(
  id: string,
  roomName: string,
  place: PlaceName,
  company: string,
  description: string,
): RoomRecord {
  const user = company === 'praca' ? 'helena' : 'mateo';
  const father = company === 'praca' ? rooms.plaza : rooms.workshop;
  return {
    ...place3D(place),
    id,
    roomName,
    name: 'empty',
    company,
    user,
    admin: [user],
    father,
    description,
    textures: {},
  };
}
