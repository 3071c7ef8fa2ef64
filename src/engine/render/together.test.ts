/*
 * Checks that shapes merged by `Together` show the same faces as when each is drawn alone, that
 * packed positions survive the merge, and which differences make `likenessOf` keep two meshes
 * apart. Faces are compared as sorted midpoints, because their order in the buffers depends on who
 * joined and left before.
 */
import {
  BoxGeometry, BufferGeometry, DoubleSide, InterleavedBuffer, InterleavedBufferAttribute, Matrix4, Mesh, MeshBasicMaterial,
  SphereGeometry, Triangle, Vector3, type Object3D,
} from 'three'; // prettier-ignore
import { expect, it } from 'vitest';
import { likenessOf, Together } from './together';

const box = new BoxGeometry();
const at = (x: number, y = 0, z = 0) => new Matrix4().makeTranslation(x, y, z);
const look = (more = {}) => new MeshBasicMaterial({ color: 'tan', ...more });

/** Where its faces are that one can see: the middle of each. */
function faces({ geometry: { attributes, index } }: Together): string[] {
  const corner = (i: number) => new Vector3().fromBufferAttribute(attributes.position!, index!.getX(i));
  const found: string[] = [];
  for (let i = 0; i < index!.count; i += 3) {
    const triangle = new Triangle(corner(i), corner(i + 1), corner(i + 2));
    const { x, y, z } = triangle.getMidpoint(new Vector3());
    // Shapes that left and room not yet used have only zeros in the index, so their triangles have
    // no area and don't count.
    if (triangle.getArea() > 0) found.push([x, y, z].map((part) => part.toFixed(3)).join(' '));
  }
  return found.sort();
}

it('draws each shape where it stands, however many come and go', () => {
  const ball = new SphereGeometry(0.5);
  const places = Array.from({ length: 40 }, (_, i) => [i % 2 ? box : ball, at(i)] as const);
  // Room for a single box, so the joins below have to outgrow the buffers several times.
  const together = new Together(look(), [box]);
  const ids = places.map(([shape, place]) => together.join(shape, place));
  for (const id of ids.slice(0, 30)) together.leave(id);
  // A shape not seen before can't take over the places of those that left; it is learnt anew, and
  // the growth this forces drops the 30 that are gone.
  const small = new SphereGeometry(0.2);
  const late = Array.from({ length: 60 }, (_, i) => [small, at(-7, i / 60)] as const);
  for (const [shape, place] of late) together.join(shape, place);
  const apart = [...places.slice(30), ...late].flatMap(([shape, place]) => {
    const one = new Together(look(), [shape]);
    one.join(shape, place);
    return faces(one);
  });
  expect(faces(together)).toEqual(apart.sort());
  const { boundingSphere } = together.geometry;
  // What is left spans x from about -7 to 40, a radius near 24, so a point 30 up lies outside.
  expect([[-7, 1], [35, 0], [15, 30]].map(([x, y]) => boundingSphere!.containsPoint(new Vector3(x, y)))).toEqual([true, true, false]); // prettier-ignore
});

it('keeps the shape of packed models', () => {
  const packed = new BufferGeometry().setIndex([0, 1, 2]);
  // Four numbers a point, the first of which is skipped: the corners are (0, 0, 0), (1, 0, 0) and
  // (0, -1, about 0.5).
  const numbers = Int16Array.from([9, 0, 0, 0, 9, 32767, 0, 0, 9, 0, -32767, 16384]);
  const place = new InterleavedBufferAttribute(new InterleavedBuffer(numbers, 4), 3, 1, true);
  packed.setAttribute('position', place);
  const together = new Together(look(), [packed]);
  together.join(packed, at(0));
  // The merged positions are 32-bit floats, so both sides are rounded to that before comparing;
  // 16384 / 32767 would differ otherwise.
  const corners = ({ attributes: { position } }: BufferGeometry) =>
    [0, 1, 2].flatMap((i) => new Vector3().fromBufferAttribute(position!, i).toArray().map(Math.fround));
  expect(corners(together.geometry)).toEqual(corners(packed));
});

it.each<[string, boolean, (mesh: Mesh) => unknown]>([
  ['another material that looks the same', true, (mesh) => (mesh.material = look({ name: 'Crate.001' }))],
  ['another colour', false, (mesh) => (mesh.material = look({ color: 'red' }))],
  ['both sides', false, (mesh) => (mesh.material = look({ side: DoubleSide }))],
  ['glass', false, (mesh) => (mesh.material = look({ transparent: true }))],
  ['a mirrored shape', false, (mesh) => mirrored(mesh)],
  ['a shape without normals', false, (mesh) => (mesh.geometry = box.clone().deleteAttribute('normal'))],
])('%s: drawn together is %s', (_what, isAlike, change) => {
  const [one, other] = [new Mesh(box, look()), new Mesh(box, look())];
  change(other);
  // Glass and the mirrored shape get undefined, the others a different string.
  expect(likenessOf(other) === likenessOf(one)).toBe(isAlike);
});

function mirrored(object: Object3D): void {
  object.scale.x = -1;
  // The mirroring is read from the world matrix, which doesn't know the new scale until it is
  // updated.
  object.updateMatrixWorld();
}
