import {
  BatchedMesh,
  BufferAttribute,
  BufferGeometry,
  Frustum,
  Matrix4,
  type Camera,
  type Group,
  type InterleavedBufferAttribute,
  type Material,
  type Mesh,
  type Scene,
  type Sphere,
  type Texture,
  type TypedArray,
  type WebGLRenderer,
} from 'three';

/** In these, materials that look the same may differ. */
const OWN = new Set(['uuid', 'name', 'version', 'userData', '_listeners']);
const AT_FIRST = 16;

/** Still shapes of one look, which together cost little more than one. Each is left out while it isn't in view. */
export class Together extends BatchedMesh {
  /** All have the colours of their material. Unless this says so, the renderer looks for another program with each picture. */
  readonly colorTexture = null;
  private readonly shapes = new Map<BufferGeometry, number>();
  /** Where each is, and how far it reaches. */
  private readonly balls = new Map<number, Sphere>();
  private readonly frustum = new Frustum();
  private readonly view = new Matrix4();
  private points: number;
  private corners: number;

  /** Has room for these from the beginning. All that it shows is to be alike (`likenessOf`). */
  constructor(material: Material, shapes: readonly BufferGeometry[]) {
    const points = shapes.reduce((sum, { attributes }) => sum + attributes.position!.count, 0);
    const corners = shapes.reduce((sum, { index }) => sum + index!.count, 0);
    super(AT_FIRST, points, corners, material);
    this.points = points;
    this.corners = corners;
    this.perObjectFrustumCulled = this.sortObjects = this.matrixAutoUpdate = false;
  }

  /** Shows a shape at a place that counts from this one's own, and returns its number. */
  join(shape: BufferGeometry, at: Matrix4): number {
    const known = this.learn(shape);
    if (this.instanceCount === this.maxInstanceCount) this.setInstanceCount(2 * this.maxInstanceCount);
    const id = this.addInstance(known);
    this.setMatrixAt(id, at);
    this.balls.set(id, shape.boundingSphere!.clone().applyMatrix4(at));
    this.boundingSphere = null;
    return id;
  }

  leave(id: number): void {
    this.balls.delete(id);
    this.deleteInstance(id);
    this.boundingSphere = null;
  }

  /** The shape goes to the graphics card with the next picture. */
  learn(shape: BufferGeometry): number {
    const known = this.shapes.get(shape);
    if (known !== undefined) return known;
    const [points, corners] = [shape.attributes.position!.count, shape.index!.count];
    if (points > this.unusedVertexCount || corners > this.unusedIndexCount) {
      this.points += Math.max(points, this.points);
      this.corners += Math.max(corners, this.corners);
      this.setGeometrySize(this.points, this.corners);
    }
    const learnt = this.addGeometry(aligned(shape));
    this.shapes.set(shape, learnt);
    return learnt;
  }

  override onBeforeRender(
    renderer: WebGLRenderer,
    scene: Scene,
    camera: Camera,
    geometry: BufferGeometry,
    material: Material,
    group: Group,
  ): void {
    const { frustum, view } = this;
    view.multiplyMatrices(camera.projectionMatrix, camera.matrixWorldInverse).multiply(this.matrixWorld);
    frustum.setFromProjectionMatrix(view);
    // Whoever draws nothing of it yet gives it to the graphics card.
    const isOut = geometry.drawRange.count > 0;
    for (const [id, ball] of this.balls) this.setVisibleAt(id, isOut && frustum.intersectsSphere(ball));
    super.onBeforeRender(renderer, scene, camera, geometry, material, group);
  }
}

/** Shapes of which this tells the same may be drawn together. Nothing is told of those that have to be by themselves. */
export function likenessOf(mesh: Mesh): string | undefined {
  const { geometry, material, matrixWorld, renderOrder, layers } = mesh;
  const { attributes, index, morphAttributes } = geometry;
  const { isSkinnedMesh, isInstancedMesh, isBatchedMesh } = mesh as unknown as Record<string, unknown>;
  if (isSkinnedMesh || isInstancedMesh || isBatchedMesh || !index || Object.keys(morphAttributes).length)
    return undefined;
  // What is seen through is drawn from the back to the front, and what is mirrored has its faces the other way round.
  if (Array.isArray(material) || material.transparent || matrixWorld.determinant() < 0) return undefined;
  const look = Object.entries(material).flatMap(([name, value]) =>
    OWN.has(name)
      ? []
      : [name, (value as Partial<Texture> | null)?.isTexture ? (value as Texture).uuid : value],
  );
  const numbers = Object.entries(attributes).map(([name, { array, itemSize, normalized }]) =>
    [name, array.constructor.name, itemSize, normalized].join(' '),
  );
  return JSON.stringify([
    material.type,
    material.customProgramCacheKey(),
    look,
    numbers.sort(),
    renderOrder,
    layers.mask,
  ]);
}

/** Graphics cards read from places that can be divided by four. Packed models keep their numbers, with a 1 in each gap. */
function aligned(shape: BufferGeometry): BufferGeometry {
  const copy = new BufferGeometry().setIndex(shape.index);
  // Else it would be worked out from corner to corner.
  if (!shape.boundingSphere) shape.computeBoundingSphere();
  copy.boundingSphere = shape.boundingSphere;
  for (const [name, attribute] of Object.entries(shape.attributes))
    copy.setAttribute(name, widened(attribute));
  return copy;
}

function widened(attribute: BufferAttribute | InterleavedBufferAttribute): BufferAttribute {
  const { array, count, itemSize, normalized } = attribute;
  const { data, offset = 0 } = attribute as Partial<InterleavedBufferAttribute>;
  let width = itemSize;
  while ((width * array.BYTES_PER_ELEMENT) % 4) width += 1;
  if (!data && width === itemSize) return attribute as BufferAttribute;
  const stride = data?.stride ?? itemSize;
  const wide = new (array.constructor as new (length: number) => TypedArray)(count * width);
  if (width > itemSize) wide.fill(normalized ? largest(array) : 1);
  for (let i = 0, from = offset, to = 0; i < count; i += 1, from += stride, to += width)
    for (let part = 0; part < itemSize; part += 1) wide[to + part] = array[from + part]!;
  return new BufferAttribute(wide, width, normalized);
}

/** What stands for 1 where whole numbers mean parts of it. */
const largest = ({ BYTES_PER_ELEMENT: bytes, constructor }: TypedArray): number =>
  2 ** (8 * bytes - (constructor.name.startsWith('U') ? 0 : 1)) - 1;
