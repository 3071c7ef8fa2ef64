import { idText } from '../../../src/model/ids';
import * as rights from '../../../src/model/rights';
import { DEFAULT_WORLD } from '../../../src/model/platform';
import type { Fields } from '../../contracts';
import { idIn, type Place } from './family';
import type { Request } from './types';

/** An id from a record, if it can name a document. */
const found = (request: Request, collection: string, id: string) =>
  idText(id) && !id.includes('/') ? request.lookUp(`${collection}/${id}`) : undefined;

/** Signed in, guests included. */
export const isPresent = ({ caller }: Request) => caller !== undefined;
export const hasAccount = ({ caller }: Request) => caller !== undefined && !caller.guest;
/** The place carries the caller's own id under `{uid}`. */
export const isOwn = ({ caller, at }: Place) => caller !== undefined && caller.uid === at.uid;

/** Looked up only when a right hangs on them. */
class Stored {
  constructor(
    private readonly request: Request,
    private readonly place: { event?: string; company?: string; room?: Fields },
  ) {}

  get home() {
    return found(this.request, 'events', DEFAULT_WORLD) as rights.Grounds['home'];
  }
  get event() {
    return found(this.request, 'events', this.place.event ?? '') as rights.Grounds['event'];
  }
  get company() {
    return found(this.request, 'companies', this.place.company ?? '') as rights.Grounds['company'];
  }
  get room() {
    return this.place.room as rights.Grounds['room'];
  }
  get plot() {
    const { event, room } = this.place;
    return found(this.request, `maps/${event}/locations`, idIn(room, 'id')) as rights.Grounds['plot'];
  }
}

export const isPlatformAdmin = (request: Request) =>
  rights.runsPlatform(request.caller, new Stored(request, {}));

export const isEventAdmin = (request: Request, event: string) =>
  rights.runsEvent(request.caller, new Stored(request, { event }));

export const isSentAway = (request: Request, event: string) =>
  rights.isBanned(request.caller, new Stored(request, { event }));

export const isCompanyAdmin = (request: Request, company: string) =>
  rights.runsCompany(request.caller, new Stored(request, { company }));

export const isOfCompany = (request: Request, company: string) =>
  rights.worksFor(request.caller, new Stored(request, { company }));

/** Whether a company's administrator may make this list of its people. */
export const mayStaffCompany = (request: Request, company: string, after: Fields) => {
  const { home, company: before } = new Stored(request, { company });
  return rights.mayStaff(
    request.caller,
    { home, company: before },
    after as rights.Grounds['company'] & object,
  );
};

/** The place carries a company's id under `{company}`; a query for all companies carries none. */
export const administersCompany = (request: Place) =>
  request.at.company !== undefined && isCompanyAdmin(request, request.at.company);

export function editsRoom(request: Request, room: Fields | undefined): boolean {
  const around = rights.roomOfTable(room ?? {});
  return (
    editsItself(request, room) || (around ? editsItself(request, found(request, 'rooms', around)) : false)
  );
}

const editsItself = (request: Request, room: Fields | undefined): boolean =>
  rights.editsRoom(request.caller, groundsOf(request, room));

/** The records that decide who may do what in a room. */
export const groundsOf = (request: Request, room: Fields | undefined): rights.Grounds =>
  new Stored(request, { room, event: rights.worldOf(room), company: idIn(room, 'company') });

export const editsRoomAt = (request: Request, room: string) =>
  editsRoom(request, found(request, 'rooms', room));

/** A character belongs to who runs its company, or its event where it has none. */
export const runsCharacter = (request: Request, npc: Fields): boolean =>
  isCompanyAdmin(request, idIn(npc, 'company')) ||
  (!idIn(npc, 'company') && isEventAdmin(request, rights.worldOf(npc)));

/** The caller carries the room's key. */
export function holdsKey(request: Request, room: Fields): boolean {
  const lock = { id: idIn(room, 'id'), key: idIn(room, 'key') };
  if (!lock.key || !hasAccount(request)) return false;
  const bag = `user-container/${request.caller!.uid}/itens`;
  const keys = rights.signsOfKey(lock).flatMap(([field, value]) => request.find(bag, field, value));
  return rights.opensRoom(request.caller, lock, keys as rights.Bag);
}

export function holdsKeyAt(request: Request, room: string): boolean {
  const record = found(request, 'rooms', room);
  return record !== undefined && holdsKey(request, { ...record, id: room });
}

/** Looks after the room: edits it, or has its key. */
export const runsRoomAt = (request: Request, room: string): boolean =>
  editsRoomAt(request, room) || holdsKeyAt(request, room);
