import { Document, NodeIO } from '@gltf-transform/core';
import { KHRMaterialsUnlit } from '@gltf-transform/extensions';
import type { Part, Place } from '../places/kit/place';

/** Films are shown on parts of this name. */
const SCREEN = '@vid_';

/** Groups with marks for the world, such as floors, screens and rough shapes for afar, stay apart. */
const markedGroup = ({ group }: Part) => (/[&@]/.test(group) ? group : '');

/** Lays a picture on what is looked at from −y, from edge to edge. */
function facing(position: readonly number[]): Float32Array {
  const axis = (at: number) => position.filter((_, i) => i % 3 === at);
  const [x, z] = [axis(0), axis(2)];
  const part = (values: number[], value: number) =>
    (value - Math.min(...values)) / (Math.max(...values) - Math.min(...values));
  return new Float32Array(x.flatMap((value, i) => [part(x, value), 1 - part(z, z[i]!)]));
}

/**
 * Writes a thing as one plain model file, z up like the rooms. Its colours stand on the corners; the room's own
 * light shades it, except where it glows.
 */
export async function thingModel(name: string, place: Place): Promise<Uint8Array> {
  const document = new Document();
  const buffer = document.createBuffer();
  const scene = document.createScene(name);
  const unlit = document.createExtension(KHRMaterialsUnlit);
  const groups = new Set(place.parts.map(markedGroup));
  for (const [glows, marked] of [...groups].flatMap((group) => [
    [false, group] as const,
    [true, group] as const,
  ])) {
    const parts = place.parts.filter(
      (part) => (part.glow ?? false) === glows && markedGroup(part) === marked,
    );
    if (parts.length === 0) continue;
    const label = `${marked || name}${glows ? 'Glow' : ''}`;
    const material = document
      .createMaterial(label)
      .setRoughnessFactor(0.85)
      .setMetallicFactor(0)
      .setDoubleSided(parts.some(({ thin }) => thin));
    if (glows) material.setExtension('KHR_materials_unlit', unlit.createUnlit());
    const { position, normal, color, index } = merged(parts);
    const list = (type: 'VEC3' | 'SCALAR', values: Float32Array | Uint16Array | Uint32Array) =>
      document.createAccessor().setType(type).setArray(values).setBuffer(buffer);
    const primitive = document
      .createPrimitive()
      .setMaterial(material)
      .setAttribute('POSITION', list('VEC3', new Float32Array(position)))
      .setAttribute('NORMAL', list('VEC3', new Float32Array(normal)))
      .setAttribute('COLOR_0', list('VEC3', new Float32Array(color)))
      .setIndices(
        list('SCALAR', position.length / 3 < 65536 ? new Uint16Array(index) : new Uint32Array(index)),
      );
    if (marked.startsWith(SCREEN))
      primitive.setAttribute(
        'TEXCOORD_0',
        document.createAccessor().setType('VEC2').setArray(facing(position)).setBuffer(buffer),
      );
    scene.addChild(document.createNode(label).setMesh(document.createMesh(label).addPrimitive(primitive)));
  }
  return new NodeIO().registerExtensions([KHRMaterialsUnlit]).writeBinary(document);
}

function merged(parts: Part[]) {
  const all = {
    position: [] as number[],
    normal: [] as number[],
    color: [] as number[],
    index: [] as number[],
  };
  for (const { solid, color } of parts) {
    const first = all.position.length / 3;
    for (const value of solid.position) all.position.push(value);
    for (const value of solid.normal) all.normal.push(value);
    for (const value of color) all.color.push(value);
    for (const vertex of solid.index) all.index.push(first + vertex);
  }
  return all;
}
