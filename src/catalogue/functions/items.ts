import type { ItemDocument } from '../../model/item';
import { done, json, post } from './declare';
import { count, flag, id, list, number, optional, record, text, words } from './readers';

/** What an attempt at a recipe came to. */
export interface Crafted {
  /** How many were made; none when it failed. */
  made: number;
  /** What the attempt lacked, and so took nothing. */
  missing?: { name: string; thumbnail: string; quantity: number; held: number }[];
  /** The skill that the recipe asks for isn't there yet. */
  needs?: number;
  /** Somebody who works at one thing too often finds nothing more in it until this time, in milliseconds. */
  rests?: { until: number; limit: number };
  /** What the skill was before and is now, where it has grown. */
  learnt?: { name: string; before: number; now: number };
}

const point = record({ x: number, y: number, z: number });
/** The page's own id of the request: sent again with the same one, nothing happens twice. */
const request = optional(id);

/** The thing in a room that keeps others. */
const stored = { room: id, container: id };

/** What people do with the things that they carry. Only the server moves things: each of these does all or nothing. */
export const itemFunctions = {
  /** Takes a loose thing from a room's floor into the bag. Of two who reach for it, the second is refused. */
  collectItem: post({ room: id, item: id, request }, json<ItemDocument>()),
  /** Puts one piece onto a room's floor; answers with the thing as it stands there. */
  dropItem: post(
    { item: id, room: id, position: point, space: optional(text), request },
    json<ItemDocument>(),
  ),
  /** Things that stand in rooms get another owner and stay where they are: all of them, or none. */
  giveRoomItems: post({ to: id, items: list(record({ room: id, item: id })), request }, done),
  giveItem: post({ item: id, to: id, quantity: optional(count), request }, done),
  /** Eats it up, throws it away: so many pieces are gone for good. */
  useUpItem: post({ item: id, quantity: optional(count), request }, done),

  /** From the bag into a chest or cupboard that stands in the room, and out of it. */
  storeItem: post({ ...stored, item: id, quantity: optional(count), request }, json<ItemDocument>()),
  takeStoredItem: post({ ...stored, item: id, quantity: optional(count), request }, json<ItemDocument>()),
  /** A thing that stands in the room goes into a container. */
  packItem: post({ room: id, item: id, container: id, request }, json<ItemDocument>()),
  /** What an older container keeps in its own record goes to where all others keep their things. */
  openContainer: post({ room: id, container: id }, done),

  /** Puts a piece of clothing on, and takes off what was worn in its place; or takes it off. */
  wearItem: post({ item: id, on: flag, request }, json<ItemDocument>()),
  /** A new name for a key, a name and a link for a page. */
  labelItem: post({ item: id, name: words, link: optional(text) }, json<ItemDocument>()),
  /**
   * Makes a key that lies in a room one of that room, and puts it into the bag. Whoever runs the room also makes master
   * keys, whose holders make others.
   */
  bindKey: post({ room: id, item: id, name: words, master: flag, request }, json<ItemDocument>()),
  /** Another colour, and the picture that shows it: a file of the user's own. */
  paintItem: post({ item: id, colour: words, thumbnail: words }, json<ItemDocument>()),
  /** Makes what a thing is the beginning of out of it. */
  convertItem: post({ item: id, request }, json<ItemDocument>()),

  /**
   * Tries a recipe. Those that are worked at a thing in a room name it. `takes` is what the maker has seen that it takes:
   * anything else is refused.
   */
  craftItem: post(
    {
      ...{ event: id, recipe: id, at: optional(record({ room: id, item: id })) },
      ...{ takes: optional(list(record({ id: text, quantity: number, use: flag }))), request },
    },
    json<Crafted>(),
  ),
};
