import type { ItemBox } from '../../../../bridge/editor';
import type { Point3 } from '../../../../model/geometry';
import { photograph } from '../../../services/files/photograph';
import { isMarked, stoodUp } from './upright';

/** A 3D model that is to be a place. */
export interface ModelPlan {
  /** As it came. */
  readonly source: File;
  /** As it will stand. */
  readonly file: Blob;
  /** It was built for the world: its measures and its place are meant. */
  readonly isBuilt: boolean;
  readonly turned: boolean;
  readonly picture: Blob;
  readonly box: ItemBox;
}

/** Metres. What is smaller is looked at from outside. */
const INSIDE = 6;
const LARGEST = 400;
const SMALLEST = 0.5;

const widthOf = ({ min, max }: ItemBox): number => Math.max(max.x - min.x, max.y - min.y, max.z - min.z);

/** Looks at a model as it will stand. Throws when it can't be shown. */
export async function planModel(source: File, wanted?: boolean): Promise<ModelPlan> {
  const isBuilt = await isMarked(source);
  const turned = wanted ?? !isBuilt;
  const file = await stoodUp(source, { turned, scale: 1 });
  const address = URL.createObjectURL(file);
  try {
    const { picture, box } = await photograph(address, 1024);
    const scale = isBuilt ? 1 : scaleFor(widthOf(box));
    if (scale === 1) return { source, file, isBuilt, turned, picture, box };
    const sized = ({ x, y, z }: Point3): Point3 => ({ x: x * scale, y: y * scale, z: z * scale });
    return {
      ...{ source, isBuilt, turned, picture },
      file: await stoodUp(source, { turned, scale }),
      box: { min: sized(box.min), max: sized(box.max) },
    };
  } finally {
    URL.revokeObjectURL(address);
  }
}

/** Some programs count in millimetres: one would stand in a place without an end, or on a grain of sand. */
function scaleFor(width: number): number {
  if (!(width > 0) || !Number.isFinite(width)) throw new Error('The model shows nothing.');
  return width > LARGEST ? 40 / width : width < SMALLEST ? 2 / width : 1;
}

/** People come in looking against the y axis. In line with a thing their own back would hide it. */
const ASIDE = -1.2;

/** Where it stands, and where people come in: in its middle, or before what one can't be in. */
export function placesOf({ box, isBuilt }: Pick<ModelPlan, 'box' | 'isBuilt'>): {
  scene: Point3;
  entrance: Point3;
} {
  const origin = { x: 0, y: 0, z: 0 };
  if (isBuilt) return { scene: origin, entrance: origin };
  const { min, max } = box;
  const [deep, high] = [max.y - min.y, max.z - min.z];
  // Floors lie a little under the ground line; what hangs around its own middle has none.
  const isGrounded = min.z <= 0 && min.z > -high / 4;
  const scene = { x: -(min.x + max.x) / 2, y: -(min.y + max.y) / 2, z: isGrounded ? 0 : -min.z };
  const isInside = Math.min(max.x - min.x, deep) >= INSIDE;
  const before = { x: ASIDE, y: deep / 2 + Math.max(2, high), z: 0 };
  return { scene, entrance: isInside ? origin : before };
}
