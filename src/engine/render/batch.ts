import { BatchedMesh, type BufferGeometry, type Material } from 'three';

const AT_FIRST = 16;

/** Many shapes in one drawing. It grows with them, and whoever fills it says what is seen. */
export class Batch extends BatchedMesh {
  /** All have the colours of their material. Unless this says so, the renderer looks for another program with each picture. */
  readonly colorTexture = null;
  private points: number;
  private corners: number;

  constructor(material: Material, points: number, corners: number) {
    super(AT_FIRST, points, corners, material);
    this.points = points;
    this.corners = corners;
    this.perObjectFrustumCulled = this.sortObjects = this.matrixAutoUpdate = false;
  }

  override addGeometry(shape: BufferGeometry): number {
    const [points, corners] = [shape.attributes.position!.count, shape.index!.count];
    const isFull = () => points > this.unusedVertexCount || corners > this.unusedIndexCount;
    // What was deleted leaves gaps.
    if (isFull()) this.optimize();
    if (isFull()) {
      this.points += Math.max(points, this.points);
      this.corners += Math.max(corners, this.corners);
      this.setGeometrySize(this.points, this.corners);
    }
    return super.addGeometry(shape);
  }

  override addInstance(shape: number): number {
    if (this.instanceCount === this.maxInstanceCount) this.setInstanceCount(2 * this.maxInstanceCount);
    return super.addInstance(shape);
  }
}
