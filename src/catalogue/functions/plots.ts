import type { ItemDocument } from '../../model/item';
import { json, post } from './declare';
import { id, number, optional, record, text, words } from './readers';

/** The page's own id of the request: sent again with the same one, nothing is made twice. */
const request = optional(id);

/** Land to build on, and what gives people a right to it. A plot is bought with `buyPlot`. */
export const plotFunctions = {
  /** Whoever runs a world lays out a plot on its map, for sale. Answers with the plot's room. */
  layOutPlot: post(
    {
      event: id,
      name: words,
      latitude: number,
      longitude: number,
      price: number,
      city: optional(text),
      neighbour: optional(text),
      request,
    },
    json<{ room: string }>(),
  ),
  /** A room of one's own inside another, at the place where one stands. */
  buildRoom: post(
    { father: id, name: words, at: optional(record({ x: number, y: number })), request },
    json<{ room: string }>(),
  ),
  /** Puts the title of a room into the bag of whoever edits it; there is one in a bag at most. */
  takeTitle: post({ room: id, request }, json<ItemDocument>()),
  /** Makes a key of a room. The first one gives the lock its name. */
  makeRoomKey: post({ room: id, name: optional(words), request }, json<ItemDocument>()),
};
