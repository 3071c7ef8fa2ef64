import { documents } from '../../../src/catalogue';
import { worldOf } from '../../../src/model/rights';
import { cut } from '../../../src/model/texts/letters';
import type { Documents, Fields } from '../../contracts';
import type { Follow } from './types';

/** Everybody reads all names of a map at once. */
const LONGEST = 120;

/** A plot on the map is called as the room on it: by that name people look for it. */
export const landNames: Follow = (path, fields, lookUp) => {
  const [, id] = /^rooms\/([^/]+)$/.exec(path) ?? [];
  if (id === undefined) return [];
  const room = fields();
  // Other rooms lie on no map.
  if (!room.map || typeof room.roomName !== 'string') return [];
  const place = documents.mapPoints(worldOf(room)).at(id).path;
  const plot = lookUp(place);
  const name = cut(room.roomName.trim(), LONGEST);
  return plot && name && plot.name !== name ? [[place, { ...plot, name }]] : [];
};

/** The same for rooms that were renamed before their plots followed. */
export async function nameLand(store: Documents, world: string): Promise<void> {
  for (const [id, plot] of await store.list(documents.mapPoints(world).path)) {
    const { path } = documents.rooms().at(id);
    const room: Fields | undefined = await store.get(path);
    const named = room
      ? landNames(
          path,
          () => room,
          () => plot,
        )
      : [];
    for (const [place, fields] of named) await store.set(place, fields);
  }
}
