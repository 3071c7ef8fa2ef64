import { documents } from '../../../catalogue';
import { copyOf, sameValue } from '../../../model/merge';
import { MEDIA_LISTS, type Media, type MediaLists } from '../../../model/room';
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

/** Tells what has come or changed. What went stays with those who show it until they come again. */
export function showMedia(before: MediaLists, now: MediaLists, world: Pick<WorldPort, 'send'>): void {
  for (const list of MEDIA_LISTS)
    for (const entry of now[list] ?? []) {
      const isKnown = before[list]?.some((one: Media) => sameValue(one, entry));
      if (entry.id !== undefined && !isKnown)
        world.send('updateMedia', { media: { ...copyOf(entry), id: String(entry.id), list } });
    }
}
