/*
 * Builds the model file of one space. The pictures of its finishes are loaded first, because their
 * mean colours go into the light baking. The lit parts are then gathered by mesh name, merged and
 * thinned to one surface each, and written together with the walkable ground, the seat markers and
 * the pictures.
 */
import type { Room, Space } from '../kit/room';
import type { Part } from '../kit/place';
import { bakeLight, type LitPart } from '../light/bake';
import { tile } from '../textures/tiles';
import { walkable } from './ground';
import { writeModel, type ModelFile } from './model';
import { surfaceOf, thinned } from './surface';

/** The ground for feet lies this far under the paving, so that it never shines through. */
const UNDER = 0.008;

export async function spaceModel(room: Room, space: Space, draft: boolean): Promise<ModelFile> {
  const names = [...new Set(space.place.parts.flatMap(({ finish }) => finish.picture ?? []))].sort();
  const pictures = new Map(await Promise.all(names.map(async (name) => [name, await tile(name)] as const)));
  const meanOf = (name?: string) => (name ? pictures.get(name)?.mean : undefined) ?? ([1, 1, 1] as const);
  const lit = await bakeLight(space.place, room.daylight, { fine: 0.5, draft, meanOf });
  const groups = new Map<string, LitPart[]>();
  // Ghost parts come back from the baking with the others and are dropped here, so they get no
  // mesh.
  for (const piece of lit) {
    const name = meshName(piece.part);
    if (!piece.part.ghost) groups.set(name, [...(groups.get(name) ?? []), piece]);
  }
  const surfaces = await Promise.all(
    [...groups].map(async ([name, parts]) => {
      // No group is empty, and its name ends in the finish name, so the first part's finish stands
      // for them all.
      const { finish } = (parts[0] as LitPart).part;
      return { name, finish, surface: await thinned(surfaceOf(parts), 0.008, finish.picture !== undefined) };
    }),
  );
  return writeModel(`${room.id}-${space.file}`, {
    surfaces,
    ground: walkable(space.floors, space.place.blocked, UNDER),
    markers: space.seats.map(({ id, x, y, z, yaw }) => ({ name: `${id}&st`, at: [x, y, z], yaw })),
    toSun: room.spaces[0] === space ? room.daylight.toSun : undefined,
    pictures: new Map([...pictures].map(([name, { image }]) => [name, image])),
  });
}

const meshName = ({ group, finish }: Part) => `${group}${finish.name}`;
