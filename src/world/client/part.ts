import type { DeliveredRoom, RoomView } from '../../model/room';
import type { Client } from './client';

/** Takes back what a part has set up. */
export type End = () => void;

/**
 * One concern of the world page: the room's scenery, the figures, the keys, the talk. Whatever a part sets up
 * for a room it takes back in the end it returns, so that changing rooms leaves nothing behind.
 */
export interface WorldPart {
  readonly name: string;
  /** The rooms it enters; all when absent. */
  readonly views?: readonly RoomView[];
  /** Once a page, before any room. */
  install?(client: Client): void;
  /** Once a visit. The room is shown when every part's promise has settled; a failing part leaves the others alone. */
  enter?(client: Client, room: DeliveredRoom): End | void | Promise<End | void>;
}
