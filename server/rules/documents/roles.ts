import type { Fields } from '../../contracts';
import { DEFAULT_WORLD } from '../../../src/model/platform';
import { idIn, type Place } from './family';
import type { Request } from './types';

const lists = (list: unknown, uid: string) =>
  Array.isArray(list) && list.some((entry) => String(entry) === uid);
/** An id from a record, if it can name a document. */
const found = (request: Request, collection: string, id: string) =>
  id && !id.includes('/') ? request.lookUp(`${collection}/${id}`) : undefined;

/** Signed in, guests included. */
export const isPresent = ({ caller }: Request) => caller !== undefined;
export const hasAccount = ({ caller }: Request) => caller !== undefined && !caller.guest;
/** The place carries the caller's own id under `{uid}`. */
export const isOwn = ({ caller, at }: Place) => caller !== undefined && caller.uid === at.uid;

/** The administrators of the default world administer the whole platform. */
export const isPlatformAdmin = (request: Request) => administers(request, DEFAULT_WORLD);

export const isEventAdmin = (request: Request, event: string) =>
  administers(request, event) || isPlatformAdmin(request);

function administers(request: Request, event: string): boolean {
  return hasAccount(request) && lists(found(request, 'events', event)?.admins, request.caller!.uid);
}

export function isCompanyAdmin(request: Request, company: string): boolean {
  if (!hasAccount(request)) return false;
  const workers = found(request, 'companies', company)?.workers;
  const own = (worker: unknown) =>
    (worker as Fields | null)?.uid === request.caller!.uid && (worker as Fields).admin === true;
  return (Array.isArray(workers) && workers.some(own)) || isPlatformAdmin(request);
}

/** The place carries a company's id under `{company}`; a query for all companies carries none. */
export const administersCompany = (request: Place) =>
  request.at.company !== undefined && isCompanyAdmin(request, request.at.company);

/** Owner or administrator of the room, its event or its company, or the holder of the plot it stands on. */
export function editsRoom(request: Request, room: Fields | undefined): boolean {
  if (!room || !hasAccount(request)) return false;
  const { uid } = request.caller!;
  if (room.user === uid || lists(room.admin, uid)) return true;
  const event = idIn(room, 'event') || DEFAULT_WORLD;
  const plot = found(request, `maps/${event}/locations`, idIn(room, 'id'));
  return (
    plot?.owner === uid || isEventAdmin(request, event) || isCompanyAdmin(request, idIn(room, 'company'))
  );
}

export const editsRoomAt = (request: Request, room: string) =>
  editsRoom(request, found(request, 'rooms', room));

/** Whoever has the room's key in the bag runs it while they stand in it. */
export function holdsKey(request: Request, room: Fields): boolean {
  const key = idIn(room, 'key');
  return (
    key !== '' &&
    hasAccount(request) &&
    request.find(`user-container/${request.caller!.uid}/itens`, 'name', key).length > 0
  );
}

export function holdsKeyAt(request: Request, room: string): boolean {
  const record = found(request, 'rooms', room);
  return record !== undefined && holdsKey(request, record);
}
