/*
 * Feeds `figureFault` one real model and several made-up files, each built to pass the checks that
 * come before the one it should fail.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { figureFault, MOST_MEGABYTES } from './own-figure';

/** A file with nothing but its description. */
function glb(model: object): Uint8Array {
  const text = Buffer.from(JSON.stringify(model));
  const head = Buffer.alloc(20);
  head.write('glTF');
  // Version, whole length, length of the description and its kind, at bytes 4, 8, 12 and 16. The
  // description follows at 20, where `readGltf` looks for it.
  [2, 20 + text.length, text.length, 0x4e4f534a].forEach((word, i) => head.writeUInt32LE(word, 4 + i * 4));
  return Buffer.concat([head, text]);
}

/**
 * The joint's name only has to end in "hips", so a maker's prefix does no harm.
 */
const body = { nodes: [{ name: 'mixamorig:Hips' }], skins: [{ joints: [0] }] };
const model = readFileSync(new URL('../../assets/storage/avatars/baseAvatar/model.glb', import.meta.url));

// Size is checked before anything is read, so empty bytes are enough for "heavy".
test.each([
  ['one of the platform’s own', model, undefined],
  ['a skeleton of another maker', glb(body), undefined],
  ['half of a file', model.subarray(0, model.length / 2), 'broken'],
  ['a picture with another name', Buffer.from('GIF89a, a picture of a cat'), 'broken'],
  ['a chair', glb({ nodes: [{ name: 'Chair' }], meshes: [] }), 'stiff'],
  ['textures beside the file', glb({ ...body, images: [{ uri: 'face.png' }] }), 'scattered'],
  ['a statue from a scanner', glb({ ...body, meshes: [{ primitives: [{ attributes: { POSITION: 0 } }] }], accessors: [{ count: 900_000 }] }), 'detailed'], // prettier-ignore
  ['too much for a room', new Uint8Array((MOST_MEGABYTES + 1) * 2 ** 20), 'heavy'],
])('%s', (_, bytes, fault) => {
  expect(figureFault(bytes)?.kind).toBe(fault);
});
