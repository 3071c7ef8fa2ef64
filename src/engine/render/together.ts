import {
  BufferAttribute, BufferGeometry, Matrix3, Matrix4, Mesh, Sphere, type InterleavedBufferAttribute,
  type Material, type Texture, type TypedArray,
} from 'three'; // prettier-ignore

type Attribute = BufferAttribute | InterleavedBufferAttribute;

/** In these, materials that look the same may differ. */
const OWN = new Set(['uuid', 'name', 'version', 'userData', '_listeners']);
/** A shape's numbers of these kinds go with its place. */
const PLACED = ['position', 'normal'] as const;
const isPlaced = (name: string) => (PLACED as readonly string[]).includes(name);

const pointsOf = ({ attributes }: BufferGeometry): number => attributes.position!.count;
const cornersOf = ({ index }: BufferGeometry): number => index!.count;

interface Part {
  readonly shape: BufferGeometry;
  /** Where it begins among all others. */
  point: number;
  corner: number;
  /** Where it was shown last. */
  readonly at: Matrix4;
}

/** Still shapes of one look, drawn as if they were one. */
export class Together extends Mesh<BufferGeometry, Material> {
  private readonly parts = new Map<number, Part>();
  /** Where each is that is shown, and how far it reaches. */
  private readonly balls = new Map<number, Sphere>();
  /** Those that have left: most come back. */
  private readonly left = new Map<BufferGeometry, number[]>();
  private learnt = 0;
  private points = 0;
  private corners = 0;

  /** Has room for these from the beginning. All that it shows is to be alike (`likenessOf`). */
  constructor(material: Material, shapes: readonly BufferGeometry[]) {
    super(new BufferGeometry(), material);
    const sum = (count: (shape: BufferGeometry) => number) =>
      shapes.reduce((all, shape) => all + count(shape), 0);
    this.makeRoom(shapes[0]!, sum(pointsOf), sum(cornersOf));
    this.matrixAutoUpdate = false;
  }

  /** Shows a shape at a place that counts from this one's own, and returns its number. */
  join(shape: BufferGeometry, at: Matrix4): number {
    const id = this.left.get(shape)?.pop() ?? this.learn(shape);
    const part = this.parts.get(id)!;
    const { attributes, index } = this.geometry;
    if (!part.at.equals(at)) {
      part.at.copy(at);
      for (const name of PLACED) {
        if (!attributes[name]) continue;
        putAt(
          attributes[name] as BufferAttribute,
          part.point,
          shape.attributes[name]!,
          at,
          name === 'normal',
        );
        send(attributes[name] as BufferAttribute, part.point, pointsOf(shape));
      }
    }
    const [order, corners] = [index!.array, shape.index!.array];
    for (let i = 0; i < corners.length; i += 1) order[part.corner + i] = part.point + corners[i]!;
    send(index!, part.corner, cornersOf(shape));
    if (!shape.boundingSphere) shape.computeBoundingSphere();
    this.balls.set(id, shape.boundingSphere!.clone().applyMatrix4(at));
    this.reach();
    return id;
  }

  leave(id: number): void {
    const { shape, corner } = this.parts.get(id)!;
    const index = this.geometry.index!;
    // Faces whose corners are one point aren't seen.
    index.array.fill(0, corner, corner + cornersOf(shape));
    send(index, corner, cornersOf(shape));
    this.left.set(shape, [...(this.left.get(shape) ?? []), id]);
    this.balls.delete(id);
    this.reach();
  }

  private learn(shape: BufferGeometry): number {
    const [points, corners] = [pointsOf(shape), cornersOf(shape)];
    const { attributes, index } = this.geometry;
    if (this.points + points > attributes.position!.count || this.corners + corners > index!.count)
      this.makeRoom(shape, points, corners);
    const part = { shape, point: this.points, corner: this.corners, at: NOWHERE.clone() };
    this.points += points;
    this.corners += corners;
    for (const [name, target] of Object.entries(this.geometry.attributes)) {
      if (isPlaced(name)) continue;
      copy(shape.attributes[name]!, target as BufferAttribute, part.point);
      send(target as BufferAttribute, part.point, points);
    }
    this.parts.set((this.learnt += 1), part);
    return this.learnt;
  }

  /** The graphics card's memory of a shape can't grow: it gets another one, without those that have left. */
  private makeRoom(like: BufferGeometry, points: number, corners: number): void {
    const { geometry: before, parts } = this;
    for (const id of [...parts.keys()]) if (!this.balls.has(id)) parts.delete(id);
    this.left.clear();
    const shapes = [...parts.values()].map(({ shape }) => shape);
    // As much again: it lasts for a while.
    const room = (more: number, count: (shape: BufferGeometry) => number) =>
      shapes.length ? 2 * shapes.reduce((all, shape) => all + count(shape), more) : more;
    const geometry = emptyLike(like, room(points, pointsOf), room(corners, cornersOf));
    this.points = this.corners = 0;
    for (const part of parts.values()) {
      const { shape, point, corner } = part;
      for (const [name, target] of Object.entries(geometry.attributes)) {
        const { array, itemSize } = before.attributes[name]!;
        const [first, last] = [point * itemSize, (point + pointsOf(shape)) * itemSize];
        target.array.set(array.subarray(first, last), this.points * itemSize);
      }
      for (let i = 0; i < cornersOf(shape); i += 1)
        geometry.index!.array[this.corners + i] = before.index!.array[corner + i]! - point + this.points;
      [part.point, part.corner] = [this.points, this.corners];
      this.points += pointsOf(shape);
      this.corners += cornersOf(shape);
    }
    before.dispose();
    this.geometry = geometry;
    this.reach();
  }

  private reach(): void {
    const all = new Sphere().makeEmpty();
    for (const ball of this.balls.values()) all.union(ball);
    this.geometry.boundingSphere = all;
  }
}

const NOWHERE = new Matrix4().makeScale(0, 0, 0);

function emptyLike({ attributes }: BufferGeometry, points: number, corners: number): BufferGeometry {
  const geometry = new BufferGeometry();
  for (const [name, { array, itemSize, normalized }] of Object.entries(attributes)) {
    const moves = isPlaced(name);
    const width = moves ? 3 : widthOf(itemSize, array);
    const Numbers = moves ? Float32Array : (array.constructor as new (length: number) => TypedArray);
    geometry.setAttribute(
      name,
      new BufferAttribute(new Numbers(points * width), width, !moves && normalized),
    );
  }
  const order = points > 65_535 ? new Uint32Array(corners) : new Uint16Array(corners);
  return geometry.setIndex(new BufferAttribute(order, 1));
}

/** Only this part of them goes to the graphics card. */
function send(attribute: BufferAttribute, first: number, count: number): void {
  attribute.addUpdateRange(first * attribute.itemSize, count * attribute.itemSize);
  attribute.needsUpdate = true;
}

const turned = new Matrix3();

/** Written out, since somebody is looking on while a room full of things goes through here, point by point. */
function putAt(target: BufferAttribute, first: number, source: Attribute, at: Matrix4, isWay: boolean): void {
  const { array: from, stride, offset } = numbersOf(source);
  const to = target.array;
  if (isWay) turned.getNormalMatrix(at);
  else turned.setFromMatrix4(at);
  if (source.normalized) turned.multiplyScalar(1 / largest(from));
  const [ax, ay, az, bx, by, bz, cx, cy, cz] = turned.elements;
  const [dx, dy, dz] = isWay ? [0, 0, 0] : at.elements.slice(12);
  for (let i = 0, get = offset, put = first * 3; i < source.count; i += 1, get += stride, put += 3) {
    const [a, b, c] = [from[get]!, from[get + 1]!, from[get + 2]!];
    const x = ax * a + bx * b + cx * c + dx!;
    const y = ay * a + by * b + cy * c + dy!;
    const z = az * a + bz * b + cz * c + dz!;
    const length = isWay ? Math.sqrt(x * x + y * y + z * z) || 1 : 1;
    to[put] = x / length;
    to[put + 1] = y / length;
    to[put + 2] = z / length;
  }
}

/** Where a shape's numbers stand: those of packed models are mixed with others. */
function numbersOf(source: Attribute): { array: TypedArray; stride: number; offset: number } {
  const { data, offset = 0 } = source as Partial<InterleavedBufferAttribute>;
  return { array: source.array, stride: data?.stride ?? source.itemSize, offset };
}

/** Graphics cards read from places that can be divided by four. */
function widthOf(size: number, { BYTES_PER_ELEMENT: bytes }: TypedArray): number {
  let width = size;
  while ((width * bytes) % 4) width += 1;
  return width;
}

/** Packed models keep their numbers, with a 1 in each gap. */
function copy(source: Attribute, { array: target, itemSize: width }: BufferAttribute, first: number): void {
  const { count, itemSize, normalized } = source;
  const { array, stride, offset } = numbersOf(source);
  if (width > itemSize) target.fill(normalized ? largest(target) : 1, first * width, (first + count) * width);
  for (let i = 0, from = offset, to = first * width; i < count; i += 1, from += stride, to += width)
    for (let part = 0; part < itemSize; part += 1) target[to + part] = array[from + part]!;
}

/** What stands for 1 where whole numbers mean parts of it. */
const largest = ({ BYTES_PER_ELEMENT: bytes, constructor }: TypedArray): number =>
  2 ** (8 * bytes - (constructor.name.startsWith('U') ? 0 : 1)) - 1;

/** The looks of all materials so far, each with its number. */
const looks = new Map<string, number>();
const looksKnown = new WeakMap<Material, number>();

/** Materials that look the same have the same one. It is worked out once: whoever changes a look takes another material. */
export function lookOf(material: Material): number {
  const known = looksKnown.get(material);
  if (known !== undefined) return known;
  const fields = Object.entries(material)
    .filter(([name]) => !OWN.has(name))
    .map(([name, value]) => [name, (value as Partial<Texture> | null)?.isTexture ? value.uuid : value]);
  const told = JSON.stringify([material.type, material.customProgramCacheKey(), fields]);
  const look = looks.get(told) ?? looks.size;
  looks.set(told, look);
  looksKnown.set(material, look);
  return look;
}

/** What is seen through is drawn from the back to the front, and what is mirrored has its faces the other way round. */
export function isByItself(mesh: Mesh): boolean {
  const { geometry, material, matrixWorld } = mesh;
  const { isSkinnedMesh, isInstancedMesh } = mesh as unknown as Record<string, unknown>;
  if (isSkinnedMesh || isInstancedMesh || !geometry.index) return true;
  if (Array.isArray(material) || material.transparent) return true;
  return Object.keys(geometry.morphAttributes).length > 0 || matrixWorld.determinant() < 0;
}

/** Shapes of which this tells the same may be drawn together. Nothing is told of those that have to be by themselves. */
export function likenessOf(mesh: Mesh): string | undefined {
  if (isByItself(mesh)) return undefined;
  const { geometry, material, renderOrder, layers } = mesh;
  const numbers = Object.entries(geometry.attributes).map(([name, { array, itemSize, normalized }]) =>
    [name, array.constructor.name, itemSize, normalized].join(' '),
  );
  return [lookOf(material as Material), renderOrder, layers.mask, ...numbers.sort()].join();
}
