import type { ActionKind } from '../../model/actions';
import type { Client } from '../client/client';

/** Some actions mean nothing in some kinds of rooms: whoever clicks learns so. */
export function notHere({ notices, room }: Client, kind: ActionKind): void {
  notices.toast('notHere');
  console.info(`The action "${kind}" means nothing in the room ${room.id}.`);
}
