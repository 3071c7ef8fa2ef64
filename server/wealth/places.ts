import { documents } from '../../src/catalogue';
import type { ItemDocument } from '../../src/model/item';
import { nameOf, person } from './money';

/** Where things can lie. */
export interface Place {
  /** Of the collection. */
  path: string;
  /** Whose it is, by the name of their wallet: what goes from one to another is in both histories. */
  owner?: string;
  /** What a thing is told when it arrives. */
  arrival: Partial<ItemDocument>;
  /** Like things lie in one record with their number. */
  stacks: boolean;
  /** What arrives gets a new id: whoever pays for it by its id gets what they have seen. */
  renumbers?: true;
}

const put = { location: 'bag', room: '', equipped: false } as const;

/** A person's bag. `event` is the world in which the thing will be seen there; its own where none is named. */
export const bagOf = (uid: string, event?: string): Place => ({
  path: documents.bag(uid).path,
  owner: nameOf(person(uid)),
  arrival: { ...put, owner: uid, ...(event && { event }) },
  stacks: true,
});

/** A room's floor. Say where the thing stands in `moveItem`'s last argument. */
export const roomOf = (room: string): Place => ({
  path: documents.roomItems(room).path,
  arrival: { location: 'ground', room, equipped: false },
  stacks: false,
});

/** `room` is where the container stands. */
export const containerOf = (id: string, room = ''): Place => ({
  path: documents.container(id).path,
  arrival: { ...put, room },
  stacks: true,
});

/** What a vendor has for sale. Lots stay apart: each has its price. */
export const stockOf = (npc: string): Place => ({
  path: documents.vendorStock(npc).path,
  arrival: put,
  stacks: false,
  renumbers: true,
});

export const companyStockOf = (company: string): Place => ({
  path: documents.companyStock(company).path,
  owner: nameOf({ kind: 'company', id: company }),
  arrival: put,
  stacks: true,
});

/** Where a container is, as its things know it: the room in which it stands, or else the bag or stock that holds it. */
export const whereabouts = ({ arrival, path }: Pick<Place, 'arrival' | 'path'>): string =>
  (arrival.location === 'ground' && arrival.room) || path;
