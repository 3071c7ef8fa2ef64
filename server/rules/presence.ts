import { isId } from '../../src/catalogue';
import { roomsIn } from '../../src/model/chat';
import { whyKeptOut } from '../../src/model/entry';
import { roomOfTable } from '../../src/model/rights';
import { editsRoomAt } from './documents/roles';
import type { Request } from './documents/types';
import { ComesIn, ComesToDoor } from './entry';

/** Whether somebody has any of these pages open in a room. */
export const isOpen = (pages: unknown): boolean =>
  typeof pages === 'object' && pages !== null && Object.values(pages).includes(true);

/** Whether somebody has a page open in a room. */
export const attends = ({ read }: Pick<Request, 'read'>, uid: string, room: string): boolean =>
  isOpen(read(['attendance', room, uid]));

/** Whether nobody has. */
export const isDeserted = ({ read }: Pick<Request, 'read'>, room: string): boolean =>
  !Object.values(read(['attendance', room]) ?? {}).some(isOpen);

/** Whether somebody may take part in what goes on in a room: all its ways in ask this. */
export const mayTakePart = (request: Request, room: string): boolean =>
  request.caller !== undefined && doorsOf(request, room).every((id) => !whyKeptOut(new ComesIn(request, id)));

/** Whether somebody may stand in a room, or before its door while that is locked. */
export const mayCome = (request: Request, room: string): boolean =>
  !whyKeptOut(new ComesToDoor(request, room));

/** The same for what is only done there. */
export const takesPart = (request: Request, room: string): boolean =>
  mayTakePart(request, room) && attends(request, request.caller!.uid, room);

/** The rooms whose doors lead there: a table at which people sit is locked with the room around it. */
export function doorsOf({ lookUp }: Pick<Request, 'lookUp'>, room: string): string[] {
  const around = roomOfTable(lookUp(`rooms/${room}`) ?? {});
  return [room, ...(around && isId(around) ? [around] : [])];
}

/** Whether somebody gets through a door while it is locked. */
export function isLetInto(request: Request, room: string): boolean {
  const comer = new ComesIn(request, room);
  return comer.passesLock || comer.runsIt;
}

/** The room whose conversation that is, or one apart in it: such a one has more behind the room's id. */
export const roomOfTalk = ({ lookUp }: Pick<Request, 'lookUp'>, name: string): string =>
  [name, ...roomsIn(name)].find((id) => lookUp(`rooms/${id}`)) ?? name;

/**
 * Whether a room's id would be the name of a conversation apart in another one, which the caller doesn't edit: whoever
 * founds it would have the key to that.
 */
export const isTalkOfOthers = (request: Request, id: string): boolean =>
  roomsIn(id).some((room) => room !== id && request.lookUp(`rooms/${room}`) && !editsRoomAt(request, room));
