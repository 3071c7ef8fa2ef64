import { documents } from '../../../catalogue';
import { copyOf, sameValue } from '../../../model/merge';
import { MEDIA_LISTS, type Media, type MediaList, type RoomTextures } from '../../../model/room';
import type { WorldPort } from '../core/world-port';
import { duringVisits } from '../core/visit';

/** New pictures, models and sounds of the room are known to every world page before a thing shows them. */
duringVisits((visit, { backend, world, quietly }) => {
  let known = copyOf(visit.room.textures ?? {});
  return quietly(() =>
    backend.records.watch(documents.rooms().at(visit.room.id), (fresh) => {
      const textures = fresh?.textures;
      if (!textures || sameValue(textures, known)) return;
      showMedia(known, textures, world);
      known = copyOf(textures);
      if (!sameValue(visit.room.textures, textures))
        backend.rooms.take(visit.room, { textures: copyOf(textures) });
    }),
  );
});

/** Tells what has come or changed; where something went, all that is left. */
export function showMedia(before: RoomTextures, now: RoomTextures, world: Pick<WorldPort, 'send'>): void {
  if (hasLost(before, now)) {
    world.send('mediaLeft', { textures: copyOf(now) });
    return;
  }
  for (const list of MEDIA_LISTS)
    for (const entry of now[list] ?? []) {
      const isKnown = before[list]?.some((one: Media) => sameValue(one, entry));
      if (entry.id !== undefined && !isKnown)
        world.send('updateMedia', { media: { ...copyOf(entry), id: String(entry.id), list } });
    }
}

/** Entries without an id are known by their place, as things refer to them. */
function hasLost(before: RoomTextures, now: RoomTextures): boolean {
  const isGone = (list: MediaList) => {
    const left = new Set(now[list]?.map(({ id }: Media) => String(id)));
    const entries = before[list] ?? [];
    return (
      entries.length > (now[list]?.length ?? 0) || entries.some(({ id }: Media) => !left.has(String(id)))
    );
  };
  return MEDIA_LISTS.some(isGone) || Object.keys(before).some((name) => !(name in now));
}
