import { InstancedBufferAttribute, InstancedMesh, Matrix4, type BufferGeometry, type Material } from 'three';

const AT_FIRST = 16;
const place = new Matrix4();

/** Many copies of one shape, drawn in one go. The shape stays where it came from. */
export class Copies extends InstancedMesh<BufferGeometry, Material> {
  private readonly free: number[] = [];

  constructor(material: Material, shape: BufferGeometry) {
    super(shape, material, AT_FIRST);
    this.count = 0;
    this.matrixAutoUpdate = false;
  }

  /** Shows one more at a place that counts from this one's own, and returns its number. */
  join(_shape: BufferGeometry, at: Matrix4): number {
    const id = this.free.pop() ?? this.count++;
    if (id === this.instanceMatrix.count) this.makeRoom();
    this.put(id, at);
    return id;
  }

  leave(id: number): void {
    this.getMatrixAt(id, place);
    // Without a size it is nowhere to be seen.
    place.elements.fill(0, 0, 12);
    this.put(id, place);
    this.free.push(id);
  }

  private put(id: number, at: Matrix4): void {
    this.setMatrixAt(id, at);
    this.instanceMatrix.needsUpdate = true;
    this.boundingSphere = null;
  }

  private makeRoom(): void {
    const { array } = this.instanceMatrix;
    // The graphics card gives back the old ones.
    this.dispose();
    this.instanceMatrix = new InstancedBufferAttribute(new Float32Array(array.length * 2), 16);
    this.instanceMatrix.array.set(array);
  }
}
