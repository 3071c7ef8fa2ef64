/*
 * Seeds one ticketed event, its ticket holders, and a booth in the archive room whose click runs
 * `symplaLogin`. Event and tickets get their paths from the same two helpers and one event id.
 */
import { ticket, ticketedEvent } from '../standins/ticketing';
import type { Book } from './book';
import { action, item } from './items';
import { rooms } from './rooms';
import { drawnOnTiles } from './things';

/** The party of 2020 sold its tickets elsewhere, and its room still asks for them. */
export const PARTY = { symplaEvent: 'festa-2020', symplaToken: 'demo-organizador' };

/**
 * Keyed by ticket number, which goes into each ticket's path, while the holder becomes the
 * document itself.
 */
const sold = {
  'AURORA-1887': { name: 'Dalva Pires', email: 'dalva@mundareu.example' },
  'AURORA-1888': { name: 'Ciro Pires', email: 'ciro@mundareu.example' },
  'AURORA-1889': { name: 'Nara Luz', email: 'nara@mundareu.example', cancelled: true },
};

export function writeTickets(book: Book): void {
  const { symplaEvent, symplaToken } = PARTY;
  book.document(ticketedEvent(symplaEvent), { name: 'Festa da Fonte 2020', token: symplaToken });
  for (const [number, holder] of Object.entries(sold)) book.document(ticket(symplaEvent, number), holder);
  const booth = item(book, {
    room: rooms.archive,
    location: 'ground',
    name: 'Bilheteria',
    ...drawnOnTiles('booth'),
    triggers: { onClick: [action('symplaLogin')] },
    position: { x: 8, y: 2, z: 0 },
    static: true,
  });
  // The path needs the id that `item` returned, so the booth is built first and written after.
  book.document(`roomObjects/${rooms.archive}/itens/${booth.objectId}`, booth);
}
