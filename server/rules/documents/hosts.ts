import type { Request } from './types';
import { editsRoomAt } from './roles';

/** What stands or is said in these is first of all a room's. */
const OF_ROOMS = ['roomObjects', 'roomComments'];

/** Whether the caller is at home in a list to which others add as well: they come first there, however full it is. */
export function isHost(request: Request, list: string): boolean {
  const [family, place] = list.split('/') as [string, string];
  return place === request.caller?.uid || (OF_ROOMS.includes(family) && editsRoomAt(request, place));
}
