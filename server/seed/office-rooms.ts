import { DEFAULT_WORLD } from '../../src/model/platform';
import { tableRoom, type RoomRecord } from '../../src/model/room';
import { fileAddress } from '../../src/catalogue';
import { storageRoot } from '../files';
import type { Book } from './book';
import { place3D, rooms } from './rooms';
import type { PlaceName } from './places';

const meetingTable = fileAddress(
  { storage: storageRoot },
  `events/${DEFAULT_WORLD}/roomBackground/meeting.jpg`,
);

/** What the companies keep beside the rooms that everybody knows: a classroom, templates, and tables to meet at. */
export function writeOfficeRooms(book: Book): void {
  const made: RoomRecord[] = [
    room('1644803653890', 'Sala de aula', 'workshop', 'feitoamao', 'Bancada livre e lugar para dez.'),
    {
      ...room('1644803653891', 'Salão vazio', 'lounge', 'praca', 'Paredes prontas para a próxima festa.'),
      template: true,
    },
    {
      ...room(
        ...(['1644803653892', 'Oficina vazia', 'workshop', 'feitoamao'] as const),
        'Para começar um curso novo sem desarrumar o outro.',
      ),
      template: true,
    },
    { ...tableRoom(rooms.plaza, meetingTable), id: '1644803653893', roomName: 'Mesa da organização' },
    { ...tableRoom(rooms.workshop, meetingTable), id: '1644803653894', roomName: 'Mesa do Mateo' },
  ];
  for (const one of made) book.document(`rooms/${one.id}`, one);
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
