/*
 * Adds a classroom, two empty rooms marked as templates and two tables, then furnishes the
 * classroom alone. Records come from two builders, `room` for 3D places and `table` for pictures
 * seen from above; the list adds or replaces fields on top, and one loop stores them all by id.
 */
import { tableRoom, type RoomRecord } from '../../src/model/room';
import type { Book } from './book';
import { action, putInto, standing, type Put } from './items';
import { place3D, rooms } from './rooms';
import { characterSpot, type PlaceName } from './places';
import { mat, npcItem, wayTo } from './room-items';
import { modelOf, pictureOf } from './things';

/** What the companies keep beside the rooms that everybody knows: a classroom, templates, and tables to meet at. */
export function writeOfficeRooms(book: Book): void {
  // Fields after a spread win, so a table gets its own id and name here; the loop below needs an
  // id on each record for its path. `as const` keeps the four arguments a tuple with literal
  // types: a plain string array could not be spread into fixed parameters, nor pass as a
  // `PlaceName`.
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
    {
      ...table(rooms.plaza, 'organisers', 'haze'),
      id: '1644803653893',
      roomName: 'Mesa da organização',
      description: 'Quatro toldos, um mapa e um bolo: aqui a praça se decide.',
    },
    {
      ...table(rooms.workshop, 'workbench', 'floorboards'),
      id: '1644803653894',
      roomName: 'Mesa do Mateo',
      description: 'A próxima cadeira ainda é um desenho. Sente e dê um palpite.',
    },
  ];
  for (const one of made) book.document(`rooms/${one.id}`, one);
  // Relies on the classroom being first in the list; a record put before it would receive the
  // furniture instead.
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

/** Seen from above as one sits there, on a floor that goes on all around. */
function table(father: string, top: string, floor: string): RoomRecord {
  // Serves both as the picture for `tableRoom` and as the room's photo.
  const picture = `/assets/rooms/desk/${top}.svg`;
  return {
    ...tableRoom(father, picture),
    photo: picture,
    photoBackground: `/assets/rooms/around/${floor}.svg`,
    menuConfig: { noAvatar: true },
  };
}

function room(
  id: string,
  roomName: string,
  place: PlaceName,
  company: string,
  description: string,
): RoomRecord {
  // Any company other than `praca` falls to Mateo and the workshop, so a third company would need
  // its own case in both lines.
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
