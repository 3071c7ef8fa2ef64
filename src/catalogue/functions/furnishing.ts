import type { ItemDocument } from '../../model/item';
import { done, json, post } from './declare';
import { id, number, optional, record, text } from './readers';

const point = record({ x: number, y: number, z: number });

/** A company's things stand in its rooms, or lie in its stock. Who runs both moves them. */
export const furnishingFunctions = {
  /** Sets one piece of the stock up in a room; answers with the thing as it stands there. */
  placeStock: post(
    {
      ...{ company: id, item: id, room: id, position: point, rotation: optional(point) },
      ...{ orientation: optional(number), space: optional(text), request: optional(id) },
    },
    json<ItemDocument>(),
  ),
  returnStock: post({ company: id, item: id, room: id, request: optional(id) }, done),
};
