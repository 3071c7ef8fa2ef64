/*
 * Checks the figures saved in storage, without building any. A small reader takes the JSON out of
 * each binary glTF, and the tests compare names, bone counts and weights with what the list and
 * the avatar maker need. The list is read while the module loads, so a missing people.json fails
 * before any test starts.
 */
import { readFileSync } from 'node:fs';
import { resolve } from 'node:path';
import { describe, expect, it } from 'vitest';
import { BONES } from './rig/skeleton';

const STORAGE = resolve(import.meta.dirname, '../../assets/storage');

interface Gltf {
  scenes: { nodes: number[] }[];
  nodes: { name: string; children?: number[]; skin?: number }[];
  accessors: { count: number }[];
  meshes: { primitives: { indices: number }[]; extras?: { targetNames: string[] } }[];
}

/**
 * A GLB starts with a 12-byte header, then 8 bytes introduce the first chunk: its length stands at
 * byte 12 and its JSON begins at byte 20.
 */
function read(path: string) {
  const bytes = readFileSync(resolve(STORAGE, path));
  const json = JSON.parse(bytes.subarray(20, 20 + bytes.readUInt32LE(12)).toString()) as Gltf;
  const root = json.nodes[json.scenes[0]!.nodes[0]!]!;
  // Triangles are index counts divided by three, taken from the first primitive of each mesh.
  // Morph names are sorted so that their order in the model doesn't matter.
  return {
    size: bytes.length,
    children: root.children!.map((i) => json.nodes[i]!.name),
    bones: json.nodes.filter((node) => BONES.includes(node.name as (typeof BONES)[number])).length,
    morphs: json.meshes.flatMap((mesh) => mesh.extras?.targetNames ?? []).sort(),
    triangles: json.meshes.reduce((sum, m) => sum + json.accessors[m.primitives[0]!.indices]!.count / 3, 0),
  };
}

const list = JSON.parse(readFileSync(resolve(STORAGE, 'avatars/people/people.json'), 'utf8')) as {
  id: string;
  file: string;
  low: string;
}[];

const BODY =
  'legR legL thighL thighR armL armR elbowL elbowR handL handR pelvis chest head footR footL'.split(' ');
const HAIR = ['hair1', 'hair2', 'hair3'];

describe('committed figures', () => {
  it.each(list)('$id is one mesh of moderate weight that can blink and speak', ({ file, low }) => {
    const near = read(file);
    // An exact list: an additional child, or another order, fails.
    expect(near.children).toEqual(['Body', 'Hips']);
    expect(near.bones).toBe(BONES.length);
    expect(near.morphs).toEqual(['eyeBlinkLeft', 'eyeBlinkRight', 'mouthOpen']);
    expect(near.size).toBeLessThan(400_000);
    expect(near.triangles).toBeGreaterThan(8_000);
    expect(near.triangles).toBeLessThan(12_100);
    expect(read(low).triangles).toBeLessThan(1_500);
  });

  it.each([
    ['male', ['pants', 'shorts', 'box', 'shirt', 'tank_top', 't_shirt']],
    ['female', ['trousers', 'tight_jeans', 'tube_dress', 'sportsuit', 'strap_tank_top', 'tank_top']],
  ])('the %s body has every part the avatar maker asks for', (name, clothes) => {
    // Additional children are allowed here; only a missing name fails.
    expect(read(`avatars/baseAvatar/${name}.glb`).children).toEqual(
      expect.arrayContaining([...BODY, ...clothes, ...HAIR, 'Hips']),
    );
  });

  it('the host is known as a talking head by her eyes', () => {
    expect(read('avatars/people/host.glb').children).toContain('Eye_Mesh');
  });
});
