import { Box3, Matrix4, Vector3, type Object3D } from 'three';

/** Half as wide as a person who walks, in metres. */
const GIRTH = 0.22;
/** Lower things are stepped over, and higher ones hang above the head. */
const KNEE = 0.35;
const HEAD = 1.6;

interface Footprint {
  /** Around the thing in the world, with room for whoever walks by. */
  around: Box3;
  own: Box3;
  inverse: Matrix4;
  scale: Vector3;
}

/** The floor that things take up. Whoever walks goes round it. */
export class Footprints {
  private readonly known = new Map<Object3D, Footprint>();
  private readonly point = new Vector3();

  /** As the thing stands now: tell again when it has moved. */
  put(object: Object3D): void {
    const own = boxOf(object);
    if (own.isEmpty()) return;
    const around = own.clone().applyMatrix4(object.matrixWorld);
    around.min.x -= GIRTH;
    around.min.y -= GIRTH;
    around.max.x += GIRTH;
    around.max.y += GIRTH;
    const scale = new Vector3().setFromMatrixScale(object.matrixWorld);
    this.known.set(object, { around, own, inverse: object.matrixWorld.clone().invert(), scale });
  }

  remove(object: Object3D): void {
    this.known.delete(object);
  }

  /** Whether something stands where the soles would be. */
  cover(x: number, y: number, z: number): boolean {
    for (const [object, { around, own, inverse, scale }] of this.known) {
      const { min, max } = around;
      if (x < min.x || x > max.x || y < min.y || y > max.y) continue;
      if (max.z < z + KNEE || min.z > z + HEAD || !object.visible) continue;
      const { x: across, y: along } = this.point.set(x, y, (min.z + max.z) / 2).applyMatrix4(inverse);
      const [wide, deep] = [GIRTH / scale.x, GIRTH / scale.y];
      if (across < own.min.x - wide || across > own.max.x + wide) continue;
      if (along >= own.min.y - deep && along <= own.max.y + deep) return true;
    }
    return false;
  }
}

/** Around all of an object, in its own measure. */
function boxOf(object: Object3D): Box3 {
  object.updateWorldMatrix(true, true);
  const inverse = object.matrixWorld.clone().invert();
  const box = new Box3();
  const part = new Box3();
  object.traverse((node) => {
    const { geometry } = node as Object3D & {
      geometry?: { boundingBox: Box3 | null; computeBoundingBox(): void };
    };
    if (!geometry) return;
    if (!geometry.boundingBox) geometry.computeBoundingBox();
    if (geometry.boundingBox)
      box.union(part.copy(geometry.boundingBox).applyMatrix4(node.matrixWorld).applyMatrix4(inverse));
  });
  return box;
}
