/*
 * Checks how `cut` turns parts of a skinned body into clothes. Each test builds its own two-box
 * body and rig, so the second may bend its geometry without disturbing the first. One compares the
 * bounds of the pieces with the known heights of the boxes; the other blends weights between two
 * bones and looks at where the edge runs.
 */
import { Bone, Box3, BoxGeometry, BufferAttribute, Group, Skeleton, SkinnedMesh, Vector3 } from 'three';
import { expect, test } from 'vitest';
import { BONES } from '../body/bones';
import { RigReader } from '../body/rig';
import { cut } from './garments';

/** A body of boxes, a metre from hips to head: each box hangs on one bone. */
function person() {
  const scene = new Group();
  const bones = BONES.map((name): Bone => Object.assign(new Bone(), { name }));
  const [hips, head] = ['Hips', 'Head'].map((name) => bones.find((bone) => bone.name === name)!);
  scene.add(hips!);
  for (const bone of bones) if (bone !== hips) hips!.add(bone);
  hips!.position.y = 1;
  // Relative to the hips, so the head joint ends up at 2 in the world, where its box begins.
  head!.position.y = 1;
  // The skeleton takes its bind matrices from the bones' world matrices, which must be up to date
  // by then.
  scene.updateMatrixWorld(true);
  const skeleton = new Skeleton(bones);
  const box = (bone: Bone, bottom: number) => {
    const geometry = new BoxGeometry(0.3, 0.3, 0.3, 1, 10, 1).translate(0, bottom + 0.15, 0);
    const { count } = geometry.attributes.position!;
    // Four slots a corner: the first names the bone and has weight 1, the rest weigh nothing.
    const handles = new Float32Array(count * 4).map((_, at) => (at % 4 ? 0 : bones.indexOf(bone)));
    const weights = new Float32Array(count * 4).map((_, at) => (at % 4 ? 0 : 1));
    geometry.setAttribute('skinIndex', new BufferAttribute(handles, 4));
    geometry.setAttribute('skinWeight', new BufferAttribute(weights, 4));
    const mesh = new SkinnedMesh(geometry);
    mesh.bind(skeleton);
    return mesh;
  };
  const meshes = [box(hips!, 1), box(head!, 2)];
  const reader = new RigReader();
  for (const mesh of meshes) reader.add(mesh);
  return { meshes, rig: reader.read(scene) };
}

const sizeOf = (geometry: ReturnType<typeof cut>) =>
  new Box3().setFromBufferAttribute(geometry!.attributes.position as BufferAttribute);

test('clothes lie over the part of the body that they are for, and hats leave the face free', () => {
  const { meshes, rig } = person();
  const cap = sizeOf(cut(meshes, rig, { bones: ['Head'], thick: 0.03, above: 0.6 }));
  expect(cap.min.y).toBeGreaterThan(2.17);
  expect(cap.max.y).toBeGreaterThan(2.3);
  expect(cap.getSize(new Vector3()).x).toBeGreaterThan(0.3);
  const trousers = sizeOf(cut(meshes, rig, { bones: ['Hips'], thick: 0.03 }));
  // The box reaches from 1 to 1.3, so 0.03 of cloth stays below 1.35; anything from the head's
  // box, at 2, would not.
  expect([trousers.min.y < 1, trousers.max.y < 1.35]).toEqual([true, true]);
  expect(cut(meshes, rig, { bones: ['LeftFoot'], thick: 0.03 })).toBeUndefined();
});

test('a hem is straight, however the triangles lie that it crosses', () => {
  const { meshes, rig } = person();
  const { attributes } = meshes[0]!.geometry;
  const { position, skinIndex, skinWeight } = attributes as Record<string, BufferAttribute>;
  const [hips, spine] = ['Hips', 'Spine'].map((name) => BONES.indexOf(name as (typeof BONES)[number]));
  for (let corner = 0; corner < position!.count; corner += 1) {
    // Every other column of the body sits a little higher, and the hips give way to the spine at 1.15.
    const y = position!.getY(corner) + (position!.getX(corner) > 0 ? 0.013 : 0);
    // 0 up to 1.05, a half at 1.15, 1 from 1.25.
    const share = Math.min(1, Math.max(0, (y - 1.05) / 0.2));
    position!.setY(corner, y);
    skinIndex!.setXYZW(corner, hips!, spine!, 0, 0);
    skinWeight!.setXYZW(corner, 1 - share, share, 0, 0);
  }
  const trousers = cut(meshes, rig, { bones: ['Hips'], thick: 0 })!.attributes.position!;
  const heights = Array.from({ length: trousers.count }, (_, corner) => trousers.getY(corner));
  // Rows are 0.03 apart: the highest below the hem lie at 1.12 and, raised, 1.133, so 1.14 leaves
  // them out.
  const hem = heights.filter((y) => y > 1.14);
  // Without corners up there the loop below would pass unchecked.
  expect(hem.length).toBeGreaterThan(4);
  for (const y of hem) expect(y).toBeCloseTo(1.15);
});
