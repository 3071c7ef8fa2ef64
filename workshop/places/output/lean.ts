import { MeshoptSimplifier } from 'meshoptimizer';
import sharp from 'sharp';
import type { Finish } from '../kit/place';
import type { RoomModel } from './model';
import { compacted, concatenated, type NamedSurface, type Surface } from './surface';

/** Where people arrive, at the height of their eyes. */
export type Eye = readonly [x: number, y: number, z: number];

/** Metres from the eye, and by how many of them a shape may be off up to there. What is large counts as further away. */
const RINGS = [
  { until: 10, loss: 0.03 },
  { until: 24, loss: 0.12 },
  { until: Infinity, loss: 0.4 },
] as const;
/** The part of its thickness by which a thin thing may be off: by more, it would be gone. */
const THIN = 0.7;
/** Places on pictures are told in such parts of them, which takes less of the file. */
const PLACE = 1 / 128;
/** What is seen under a smaller angle (in radians) is left out. */
const SMALL = 0.02;
/** Of so many leaves one stays, as large as all of them. */
const LEAVES = 4;
const PICTURE = { size: 128, quality: 45 };

/** The room's first form: people can walk in it while the whole is on its way, on the same ground. */
export async function leanForm(room: RoomModel, eye: Eye): Promise<RoomModel> {
  await MeshoptSimplifier.ready;
  const finishes = grouped(room.surfaces, ({ finish }) => finish.name);
  return {
    ...room,
    surfaces: [...finishes.values()].flatMap((pieces) => {
      const { finish } = pieces[0]!;
      return leaner(
        finish,
        pieces.map(({ surface }) => surface).reduce((one, other) => concatenated(one, other)),
        eye,
      );
    }),
    pictures: new Map(
      await Promise.all(
        [...room.pictures].map(async ([name, image]) => [name, await smaller(image)] as const),
      ),
    ),
  };
}

const smaller = (image: Uint8Array): Promise<Uint8Array> =>
  sharp(image)
    .resize({ width: PICTURE.size, withoutEnlargement: true })
    .webp({ quality: PICTURE.quality })
    .toBuffer();

/** Each ring is a mesh of its own: the places of its points are stored more exactly the smaller it is. */
function leaner(finish: Finish, surface: Surface, eye: Eye): NamedSurface[] {
  if (finish.cutout) return [{ name: finish.name, finish, surface: fewerLeaves(surface) }];
  const seen = piecesOf(surface, eye).filter(
    ({ sizes, distance }) => sizes[1] / Math.max(distance, 1) > SMALL,
  );
  const rings = grouped(seen, ({ sizes, distance }) =>
    RINGS.findIndex(({ until }) => distance + sizes[0] / 5 < until),
  );
  return [...rings].flatMap(([ring, pieces]) => {
    const losses = grouped(pieces, ({ sizes }) => lossOf(sizes[2], RINGS[ring]!.loss));
    const shown = [...losses]
      .map(([loss, all]) => {
        const index = new Uint32Array(all.flatMap(({ faces }) => faces));
        return simplified(compacted({ ...surface, index }), loss, finish);
      })
      .reduce((one, other) => concatenated(one, other));
    return shown.index.length ? [{ name: `${finish.name}${ring}`, finish, surface: shown }] : [];
  });
}

/** What has no thickness at all can't lose it. In few steps: what may lose as much is simplified together. */
const lossOf = (thickness: number, most: number): number =>
  thickness < 0.002 ? most : Math.min(most, Math.max(0.004, 2 ** Math.floor(Math.log2(thickness * THIN))));

function simplified(surface: Surface, loss: number, { picture }: Finish): Surface {
  const attributes = new Float32Array((surface.position.length / 3) * 5);
  for (let i = 0; i < surface.position.length / 3; i += 1) {
    for (let k = 0; k < 3; k += 1) attributes[i * 5 + k] = Math.sqrt(surface.color[i * 3 + k]!);
    if (picture) attributes.set(surface.uv.subarray(i * 2, i * 2 + 2), i * 5 + 3);
  }
  const [index] = MeshoptSimplifier.simplifyWithAttributes(
    surface.index,
    surface.position,
    3,
    attributes,
    5,
    [0.07, 0.07, 0.07, 0.02, 0.02],
    null,
    0,
    loss,
    ['ErrorAbsolute', 'Permissive', 'Prune'],
  );
  const uv = surface.uv.map((value) => Math.round(value / PLACE) * PLACE);
  return compacted({ ...surface, uv, index });
}

interface Piece {
  /** Three points each. */
  faces: number[];
  /** Its measures, the longest first. */
  sizes: [number, number, number];
  distance: number;
}

/** Faces that hang together. */
function piecesOf({ position, index }: Surface, eye: Eye): Piece[] {
  const corners = new Map<string, number>();
  const cornerOf = Array.from({ length: position.length / 3 }, (_, i) => {
    const key = position
      .subarray(i * 3, i * 3 + 3)
      .map((value) => Math.round(value * 500))
      .join();
    if (!corners.has(key)) corners.set(key, corners.size);
    return corners.get(key)!;
  });
  const leads = Array.from(corners.values());
  const leadOf = (corner: number): number => {
    while (leads[corner] !== corner) corner = leads[corner] = leads[leads[corner]!]!;
    return corner;
  };
  for (let i = 0; i < index.length; i += 3)
    for (const other of [1, 2]) leads[leadOf(cornerOf[index[i + other]!]!)] = leadOf(cornerOf[index[i]!]!);
  const pieces = grouped(index, (vertex) => leadOf(cornerOf[vertex]!));
  return [...pieces.values()].map((faces) => {
    const ranges = eye.map((_, axis) => {
      let [low, high] = [Infinity, -Infinity];
      for (const vertex of faces) {
        low = Math.min(low, position[vertex * 3 + axis]!);
        high = Math.max(high, position[vertex * 3 + axis]!);
      }
      return [low, high] as const;
    });
    const sizes = ranges.map(([low, high]) => high - low).sort((a, b) => b - a) as Piece['sizes'];
    const distance = Math.hypot(
      ...ranges.map(([low, high], axis) => Math.max(low - eye[axis]!, eye[axis]! - high, 0)),
    );
    return { faces, sizes, distance };
  });
}

/** Leaves are single faces of four corners. */
function fewerLeaves(surface: Surface): Surface {
  const position = surface.position.slice();
  const index: number[] = [];
  for (let leaf = 0; leaf < surface.index.length; leaf += 6 * LEAVES) {
    const faces = surface.index.subarray(leaf, leaf + 6);
    const corners = [...new Set(faces)];
    for (let axis = 0; axis < 3; axis += 1) {
      const middle =
        corners.reduce((sum, corner) => sum + surface.position[corner * 3 + axis]!, 0) / corners.length;
      for (const corner of corners)
        position[corner * 3 + axis] =
          middle + (surface.position[corner * 3 + axis]! - middle) * Math.sqrt(LEAVES);
    }
    index.push(...faces);
  }
  return compacted({ ...surface, position, index: new Uint32Array(index) });
}

function grouped<K, T>(all: Iterable<T>, keyOf: (one: T) => K): Map<K, T[]> {
  const groups = new Map<K, T[]>();
  for (const one of all) {
    const key = keyOf(one);
    const group = groups.get(key);
    if (group) group.push(one);
    else groups.set(key, [one]);
  }
  return groups;
}
