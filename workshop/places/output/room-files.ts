/*
 * Turns a room into the bytes of its model files. Light is baked once for the whole place; the lit
 * parts are then split by space, and each space yields a full model and a lean one made from the
 * same data. Within a model, parts are joined by group and finish, thinned, and small meshes of
 * one finish merged. A drawn room also gets a cutaway out of the same bake.
 */
import type { Part } from '../kit/place';
import { isDrawn, type Room } from '../kit/room';
import { bakeLight, type LitPart } from '../light/bake';
import { tile } from '../textures/tiles';
import { walkable } from './ground';
import { leanForm, type Eye } from './lean';
import { writeModel, type ModelFile, type RoomModel } from './model';
import { boundsOf } from './place-file';
import { mergedSmall, surfaceOf, thinned } from './surface';

export interface RoomModels {
  /** One a space, and the lean form of each. */
  files: ModelFile[];
  lean: ModelFile[];
  /** The room without what would hide its floor from above; only the 2D pictures are taken of it. */
  cutaway?: Uint8Array;
}

/** The models of a room, all lit together. */
export async function roomModels(room: Room, draft: boolean): Promise<RoomModels> {
  // Each picture is loaded once however many parts use it, and sorting makes the order independent
  // of the order of the parts.
  const names = [...new Set(room.place.parts.flatMap(({ finish }) => finish.picture ?? []))].sort();
  const tiles = new Map(await Promise.all(names.map(async (name) => [name, await tile(name)] as const)));
  const pictures = new Map([...tiles].map(([name, { image }]) => [name, image]));
  // Finishes without a picture count as white, so the mean leaves their own colour as it is.
  const meanOf = (name?: string) => (name ? tiles.get(name)?.mean : undefined) ?? ([1, 1, 1] as const);
  const lit = await bakeLight(room.place, room.daylight, { fine: 0.5, draft, meanOf });
  const files: ModelFile[] = [];
  const lean: ModelFile[] = [];
  for (const [space, { file, floors, seats }] of room.spaces.entries()) {
    const model: RoomModel = {
      surfaces: await surfacesOf(
        lit.filter(({ part }) => part.space === space && !part.ghost),
        room.daylight.exposure,
      ),
      ground: walkable(floors, room.place.blocked),
      markers: seats.map(({ id, x, y, z, yaw }) => ({ name: `${id}&st`, at: [x, y, z], yaw })),
      toSun: space === 0 ? room.daylight.toSun : undefined,
      pictures,
    };
    const name = `${room.id}-${file}`;
    files.push(await writeModel(name, model));
    // Pushed in the same turn as the full model, so both lists run in step: one entry a space,
    // under the same name.
    lean.push(await writeModel(name, await leanForm(model, entranceOf(room, space)), 8));
  }
  if (!isDrawn(room)) return { files, lean };
  const shown = lit.filter(({ part }) => !part.ghost && !room.floorPicture.without.includes(part.group));
  // Pieces are copied before `whole` replaces their index, since the lit ones are shared. The
  // ground is a single triangle with all its corners at zero, because nobody walks in this model.
  const cutaway = await writeModel('cutaway', {
    surfaces: await surfacesOf(
      shown.map((piece) => ({ ...piece, mesh: { ...piece.mesh, index: piece.whole } })),
      room.daylight.exposure,
    ),
    ground: { position: new Float32Array(9), index: new Uint32Array([0, 1, 2]) },
    markers: [],
    pictures,
  });
  return { files, lean, cutaway: cutaway.bytes };
}

/** From where most people see a space first, at the height of their eyes. */
function entranceOf({ start, spaces }: Room, space: number): Eye {
  // Only the first space has a start; others are seen from the middle of their bounds, at floor
  // height zero.
  const { x, y, z } = space === 0 ? start : { ...middleOf(boundsOf([spaces[space]!])), z: 0 };
  return [x, y, z + 1.6];
}

const middleOf = ({ x0, y0, x1, y1 }: ReturnType<typeof boundsOf>) => ({
  x: (x0 + x1) / 2,
  y: (y0 + y1) / 2,
});

async function surfacesOf(lit: LitPart[], exposure: number) {
  const groups = new Map<string, LitPart[]>();
  for (const piece of lit) {
    const name = meshName(piece.part);
    groups.set(name, [...(groups.get(name) ?? []), piece]);
  }
  const surfaces = await Promise.all(
    [...groups].map(async ([name, parts]) => {
      // The key ends in the finish name, so the first part's finish stands for the whole group.
      const { finish } = (parts[0] as LitPart).part;
      return {
        name,
        finish,
        surface: await thinned(surfaceOf(parts, exposure), 0.012, finish.picture !== undefined),
      };
    }),
  );
  // Merging comes after thinning, so that the triangles that are left decide what is small.
  return mergedSmall(surfaces);
}

const meshName = ({ group, finish }: Part) => `${group}${finish.name}`;
