import { isId } from '../../src/catalogue';
import { isAdHoc } from '../../src/model/ad-hoc-room';
import { roomsIn } from '../../src/model/chat';
import { roomOfTable } from '../../src/model/rights';
import { editsRoomAt, isBannedAt, runsRoomAt } from './documents/roles';
import type { Request } from './documents/types';

/** Whether somebody has any of these pages open in a room. */
export const isOpen = (pages: unknown): boolean =>
  typeof pages === 'object' && pages !== null && Object.values(pages).includes(true);

/** Whether somebody has a page open in a room. */
export const attends = ({ read }: Pick<Request, 'read'>, uid: string, room: string): boolean =>
  isOpen(read(['attendance', room, uid]));

/** Whether nobody has. */
export const isDeserted = ({ read }: Pick<Request, 'read'>, room: string): boolean =>
  !Object.values(read(['attendance', room]) ?? {}).some(isOpen);

/**
 * Whether somebody may take part in what goes on in a room: all its ways in ask this. Whoever was sent away from its event
 * may not, nor who stands before a locked door.
 */
export const mayTakePart = (request: Request, room: string): boolean =>
  request.caller !== undefined && !isBannedAt(request, room) && isLetIn(request, room);

/** The same for what is only done there. */
export const takesPart = (request: Request, room: string): boolean =>
  mayTakePart(request, room) && attends(request, request.caller!.uid, room);

const isLetIn = (request: Request, room: string): boolean =>
  doorsOf(request, room).every((id) => isOpenTo(request, id));

/** The rooms whose doors lead there: a table at which people sit is locked with the room around it. */
export function doorsOf({ lookUp }: Pick<Request, 'lookUp'>, room: string): string[] {
  const around = roomOfTable(lookUp(`rooms/${room}`) ?? {});
  return [room, ...(around && isId(around) ? [around] : [])];
}

/** What was said in a room stays behind its door when it is no more: one that is missing isn't open. */
function isOpenTo(request: Request, room: string): boolean {
  const record = request.lookUp(`rooms/${room}`);
  return record ? !record.locked || isLetInto(request, room) : isAdHoc(room);
}

/** Whether somebody gets through a door while it is locked. */
export const isLetInto = (request: Request, room: string): boolean =>
  Number(request.read(['letIn', room, request.caller!.uid])) > Date.now() || runsRoomAt(request, room);

/** The room whose conversation that is, or one apart in it: such a one has more behind the room's id. */
export const roomOfTalk = ({ lookUp }: Pick<Request, 'lookUp'>, name: string): string =>
  [name, ...roomsIn(name)].find((id) => lookUp(`rooms/${id}`)) ?? name;

/**
 * Whether a room's id would be the name of a conversation apart in another one, which the caller doesn't edit: whoever
 * founds it would have the key to that.
 */
export const isTalkOfOthers = (request: Request, id: string): boolean =>
  roomsIn(id).some((room) => room !== id && request.lookUp(`rooms/${room}`) && !editsRoomAt(request, room));
