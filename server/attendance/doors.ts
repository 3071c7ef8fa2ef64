import type { Platform } from '../contracts';
import type { Request } from '../rules/documents/types';
import { doorsOf, isLetInto } from '../rules/presence';

export interface Hours {
  from: number;
  until: number;
}

/** When rooms were last locked and opened, as far as this server has seen it. */
const turned = new Map<string, { locked: number; opened: number }>();

/** Notes from now on when doors are locked and opened, until the returned function is called. */
export function watchDoors({ documents }: Pick<Platform, 'documents'>): () => void {
  let started = 0;
  return documents.watch({ collection: 'rooms', where: [['locked', '==', true]] }, (_, changed) => {
    for (const [room, isLocked] of changed) {
      const { locked, opened } = turned.get(room) ?? { locked: -1, opened: -1 };
      if (!isLocked) turned.set(room, { locked, opened: Date.now() });
      // Of those that were locked before nobody knows since when.
      else if (locked <= opened) turned.set(room, { locked: started && Date.now(), opened });
    }
    started = Date.now();
  });
}

/**
 * The part of somebody's time at a room that they spent in it: who stood before a locked door was not with those behind it.
 * Without any, it ends before it begins.
 */
export function hoursInside(request: Request, room: string, { from, until }: Hours): Hours {
  for (const door of doorsOf(request, room)) {
    const { locked = 0, opened = 0 } = turned.get(door) ?? {};
    const isLocked = request.lookUp(`rooms/${door}`)?.locked;
    // Most doors stand open all the time: nobody's rights there need to be looked up.
    if ((!isLocked && opened <= from) || isLetInto(request, door)) continue;
    from = Math.max(from, opened);
    if (isLocked) until = Math.min(until, locked - 1);
  }
  return { from, until };
}
