import { BufferAttribute, BufferGeometry, MeshStandardMaterial, Vector3, type Mesh } from 'three';
import type { EquipmentSlot } from '../../../model/item';
import type { Clothes } from '../../../model/user';
import { boneOf, BONES, type BoneName } from '../body/bones';
import type { Rig } from '../body/rig';
import { Costume, type Stage } from './costume';
import type { Look } from './look';

type Cut = {
  /** The bones that the piece covers. */
  bones: readonly BoneName[];
  /** How far it stands off the body, in parts of the way from hips to head. */
  thick: number;
  /** It covers only what lies higher than this part of the head: hats leave the face free. */
  above?: number;
};

const CUTS: Record<EquipmentSlot, Cut> = {
  feet: { bones: ['LeftFoot', 'RightFoot', 'LeftToeBase', 'RightToeBase'], thick: 0.02 },
  legs: { bones: ['Hips', 'LeftUpLeg', 'RightUpLeg', 'LeftLeg', 'RightLeg'], thick: 0.018 },
  chest: {
    bones: ['Spine', 'Spine1', 'Spine2', 'LeftShoulder', 'RightShoulder', 'LeftArm', 'RightArm'],
    thick: 0.026,
  },
  head: { bones: ['Head'], thick: 0.035, above: 0.6 },
};
const SLOTS = Object.keys(CUTS) as EquipmentSlot[];

/** What can be worn over a look: each piece is cut from the body itself, so that it fits every model and moves with it. */
export class Garments {
  private readonly cuts = new Map<EquipmentSlot, BufferGeometry | undefined>();
  private readonly pieces = new Map<string, Costume>();

  constructor(
    private readonly look: Pick<Look, 'rig' | 'costumes'>,
    private readonly stage: Stage,
  ) {}

  /** The pieces in their colours, each made when somebody first wears it. */
  *of(clothes: Clothes): Iterable<Costume> {
    for (const slot of SLOTS) {
      const colour = clothes[slot];
      const piece = colour && (this.pieces.get(slot + colour) ?? this.sew(slot, colour));
      if (piece) yield piece;
    }
  }

  dispose(): void {
    for (const piece of this.pieces.values()) piece.dispose();
    this.pieces.clear();
  }

  private sew(slot: EquipmentSlot, colour: string): Costume | undefined {
    if (!this.cuts.has(slot)) {
      const { rig, costumes } = this.look;
      this.cuts.set(
        slot,
        cut(
          costumes.map(({ mesh }) => mesh),
          rig,
          CUTS[slot],
        ),
      );
    }
    const geometry = this.cuts.get(slot);
    if (!geometry) return undefined;
    const piece = new Costume(geometry, new MeshStandardMaterial({ color: colour }), this.stage);
    this.pieces.set(slot + colour, piece);
    return piece;
  }
}

/** The part of a body that a piece covers, a little larger than the body. */
export function cut(
  meshes: readonly Pick<Mesh, 'geometry'>[],
  rig: Rig,
  { bones, thick, above }: Cut,
): BufferGeometry | undefined {
  const wanted = new Set(bones.map(boneOf));
  const isCovered = Array.from(rig.handles, (node) => wanted.has(boneNear(rig, node)));
  const [hips, head] = [restOf(rig, 'Hips'), restOf(rig, 'Head')];
  if (!hips || !head) return undefined;
  const up = head.clone().sub(hips);
  const off = thick * up.length();
  up.normalize();
  /** Above 0 where the piece covers the body, and 0 along its hem. */
  const coverOf = (corner: Corner, least = -Infinity) => {
    let cover = -0.5;
    for (let i = 0; i < 4; i += 1) if (isCovered[corner[HANDLES + i]!]) cover += corner[WEIGHTS + i]!;
    return Math.min(cover, heightOf(corner) - least);
  };
  const heightOf = ([x = 0, y = 0, z = 0]: Corner) =>
    (x - head.x) * up.x + (y - head.y) * up.y + (z - head.z) * up.z;

  const body = meshes.flatMap(({ geometry }) => [...cornersOf(geometry)]);
  const top = body.reduce((most, one) => (coverOf(one) > 0 ? Math.max(most, heightOf(one)) : most), 0);
  const least = above === undefined ? undefined : above * top;
  const kept: Corner[] = [];
  for (let at = 0; at < body.length; at += 3) {
    const rim = hemmed(body.slice(at, at + 3), (corner) => coverOf(corner, least));
    for (let i = 2; i < rim.length; i += 1) kept.push(rim[0]!, rim[i - 1]!, rim[i]!);
  }
  return kept.length ? shellOf(kept, off) : undefined;
}

/** What is left of a triangle that the hem crosses. */
function hemmed(triangle: readonly Corner[], coverOf: (corner: Corner) => number): Corner[] {
  const covers = triangle.map(coverOf);
  if (covers.every((cover) => cover > 0)) return [...triangle];
  return triangle.flatMap((corner, at) => {
    const next = (at + 1) % 3;
    const [here, there] = [covers[at]!, covers[next]!];
    const own = here > 0 ? [corner] : [];
    return here > 0 === there > 0 ? own : [...own, between(corner, triangle[next]!, here / (here - there))];
  });
}

/** A corner on the way from one to another. The handles that move it most there are its own. */
function between(one: Corner, other: Corner, part: number): Corner {
  const weights = new Map<number, number>();
  for (const [corner, share] of [
    [one, 1 - part],
    [other, part],
  ] as const)
    for (let i = 0; i < 4; i += 1) {
      const handle = corner[HANDLES + i]!;
      weights.set(handle, (weights.get(handle) ?? 0) + share * corner[WEIGHTS + i]!);
    }
  const most = [...weights].sort(([, a], [, b]) => b - a).slice(0, 4);
  while (most.length < 4) most.push([0, 0]);
  const sum = most.reduce((all, [, weight]) => all + weight, 0) || 1;
  return [
    ...one.slice(0, HANDLES).map((value, i) => value + (other[i]! - value) * part),
    ...most.map(([handle]) => handle),
    ...most.map(([, weight]) => weight / sum),
  ];
}

/** The joint that a node of the skeleton belongs to: fingers and twists go with theirs. */
function boneNear({ joints, parents }: Rig, node: number): number {
  let at = node;
  while (at >= 0 && joints[at]! < 0) at = parents[at]!;
  return at < 0 ? -1 : joints[at]!;
}

/** Where a joint is in the model as it was drawn. */
function restOf(rig: Rig, name: (typeof BONES)[number]): Vector3 | undefined {
  const handle = rig.handles.indexOf(rig.nodes[boneOf(name)]!);
  if (handle < 0) return undefined;
  const m = rig.unbind.subarray(handle * 12, handle * 12 + 12);
  const column = (at: number) => new Vector3(m[at], m[at + 4], m[at + 8]);
  const shift = column(3);
  const size = column(0).lengthSq();
  return new Vector3(...[0, 1, 2].map((at) => -column(at).dot(shift) / size));
}

/** The numbers of a corner, in the order of `SIZES`. */
type Corner = readonly number[];
const SIZES = { position: 3, normal: 3, skinIndex: 4, skinWeight: 4 } as const;
const HANDLES = 6;
const WEIGHTS = 10;

/** Three to each triangle. */
function* cornersOf({ index, attributes }: BufferGeometry): Iterable<Corner> {
  const count = index?.count ?? attributes.position!.count;
  for (let i = 0; i < count - (count % 3); i += 1) {
    const corner = index ? index.getX(i) : i;
    yield Object.entries(SIZES).flatMap(([name, size]) =>
      Array.from({ length: size }, (_, part) => attributes[name]!.getComponent(corner, part)),
    );
  }
}

function shellOf(corners: readonly Corner[], off: number): BufferGeometry {
  const shell = new BufferGeometry();
  let from = 0;
  for (const [name, size] of Object.entries(SIZES)) {
    const values = new Float32Array(corners.length * size);
    corners.forEach((corner, at) => {
      for (let i = 0; i < size; i += 1) values[at * size + i] = corner[from + i]!;
    });
    from += size;
    shell.setAttribute(name, new BufferAttribute(values, size));
  }
  const { position, normal } = shell.attributes as Record<'position' | 'normal', BufferAttribute>;
  // Edges are drawn with a corner for each side: both go the same way, or the cloth would tear.
  const ways = new Map<string, Vector3>();
  const spot = (at: number) =>
    [0, 1, 2].map((i) => Math.round((position.getComponent(at, i) / off) * 50)).join();
  const way = new Vector3();
  for (let at = 0; at < corners.length; at += 1) {
    const known = ways.get(spot(at));
    way.fromBufferAttribute(normal, at);
    if (known) known.add(way);
    else ways.set(spot(at), way.clone());
  }
  const spots = corners.map((_, at) => spot(at));
  for (const sum of ways.values()) sum.normalize().multiplyScalar(off);
  const place = new Vector3();
  spots.forEach((name, at) => {
    place.fromBufferAttribute(position, at).add(ways.get(name)!);
    position.setXYZ(at, place.x, place.y, place.z);
  });
  return shell;
}
