import type { FieldsOf, ToWorldKind } from '../../../bridge/messages';
import { postToFrame, sendToWorld } from '../../../bridge/shell-side';
import type { ToWorldKinds } from '../../../bridge/to-world';

/** The id of the frame in which the world page stands. */
export const GAME_FRAME = 'gameFrame';

/** Sends to the world page. Screens that are built around a host choose the way. */
export interface WorldPort {
  send<Kind extends ToWorldKind>(kind: Kind, ...fields: FieldsOf<ToWorldKinds[Kind]>): void;
}

/** Raised on the page's window: every world page inside it has acted on the message when this returns. */
export const raisedToWorld: WorldPort = { send: sendToWorld };

/** Posted into the game frame, as the map, meeting and speaker screens do. */
export const postedToWorld: WorldPort = {
  send: (kind, ...fields) => postToFrame(GAME_FRAME, kind, ...fields),
};
