import {
  BoxGeometry, BufferGeometry, DoubleSide, InterleavedBuffer, InterleavedBufferAttribute, Matrix4, Mesh, MeshBasicMaterial,
  PerspectiveCamera, Scene, SphereGeometry, Vector3, type Group, type Object3D, type WebGLRenderer,
} from 'three'; // prettier-ignore
import { expect, it } from 'vitest';
import { likenessOf, Together } from './together';

const box = new BoxGeometry();
const at = (x: number, y = 0, z = 0) => new Matrix4().makeTranslation(x, y, z);
const look = (more = {}) => new MeshBasicMaterial({ color: 'tan', ...more });

/** Which of them one sees along −z. */
function seen(together: Together, ids: readonly number[]): number[] {
  const camera = new PerspectiveCamera(60, 1, 0.1, 100);
  camera.updateMatrixWorld();
  const { geometry, material } = together;
  together.onBeforeRender(
    {} as WebGLRenderer,
    new Scene(),
    camera,
    geometry,
    material,
    null as unknown as Group,
  );
  return ids.filter((id) => together.getVisibleAt(id));
}

it('draws what is in view, wherever it stands and however many come and go', () => {
  const ball = new SphereGeometry(0.5);
  const together = new Together(look(), [box]);
  const ids = Array.from({ length: 40 }, (_, i) =>
    together.join(i % 2 ? box : ball, at(0, 0, i < 20 ? -5 : 5)),
  );
  expect(seen(together, ids)).toEqual(ids.slice(0, 20));
  for (const id of ids.slice(0, 10)) together.leave(id);
  const late = together.join(box, at(1, 0, -9));
  expect(seen(together, [...ids.slice(10), late])).toEqual([...ids.slice(10, 20), late]);
});

it('draws nothing of a model that is not to be seen yet', () => {
  const together = new Together(look(), [box]);
  const id = together.join(box, at(0, 0, -5));
  together.geometry.setDrawRange(0, 0);
  expect(seen(together, [id])).toEqual([]);
});

it('keeps the shape of packed models', () => {
  const packed = new BufferGeometry().setIndex([0, 1, 2]);
  const numbers = Int16Array.from([9, 0, 0, 0, 9, 32767, 0, 0, 9, 0, -32767, 16384]);
  const place = new InterleavedBufferAttribute(new InterleavedBuffer(numbers, 4), 3, 1, true);
  packed.setAttribute('position', place);
  const together = new Together(look(), [packed]);
  together.join(packed, at(0));
  const corners = ({ attributes: { position } }: BufferGeometry) =>
    [0, 1, 2].map((i) => new Vector3().fromBufferAttribute(position!, i));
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
  expect(likenessOf(other) === likenessOf(one)).toBe(isAlike);
});

function mirrored(object: Object3D): void {
  object.scale.x = -1;
  object.updateMatrixWorld();
}
