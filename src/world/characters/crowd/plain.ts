/*
 * Merges skinned meshes into one geometry whose corners carry the colour that material, picture
 * and painted corners give together, so that an unlit material without a picture can draw it.
 * Corners are copied mesh after mesh, and a running offset keeps positions, colours and triangle
 * order in step. Bone numbers are copied unshifted, so the meshes must already share one
 * numbering, which `readLook` sees to beforehand.
 */
import {
  BufferAttribute, BufferGeometry, Color, MeshBasicMaterial, SRGBColorSpace,
  type MeshStandardMaterial, type SkinnedMesh, type Texture,
} from 'three'; // prettier-ignore

const SIZES = { position: 3, normal: 3, color: 3, skinIndex: 4, skinWeight: 4 } as const;
/** Pictures are read at this size: a corner has one colour. */
const PIXELS = 128;

/**
 * All meshes of a model as one, with their pictures turned into the colours of the corners. From afar nobody sees
 * the difference, and it takes one drawing instead of many.
 */
export function plainModel(meshes: readonly SkinnedMesh[]): {
  geometry: BufferGeometry;
  material: MeshBasicMaterial;
} {
  const count = meshes.reduce((sum, mesh) => sum + mesh.geometry.attributes.position!.count, 0);
  const geometry = new BufferGeometry();
  for (const [name, size] of Object.entries(SIZES))
    geometry.setAttribute(name, new BufferAttribute(new Float32Array(count * size), size));
  const order: number[] = [];
  let first = 0;
  for (const mesh of meshes) {
    const from = mesh.geometry;
    const corners = from.attributes.position!.count;
    for (const [name, size] of Object.entries(SIZES)) {
      const source = from.attributes[name];
      const target = geometry.attributes[name] as BufferAttribute;
      // What a mesh lacks stays 0. Reading by component also turns weights stored as normalized
      // integers into fractions.
      for (let i = 0; source && name !== 'color' && i < corners * size; i += 1)
        target.array[first * size + i] = source.getComponent(Math.floor(i / size), i % size);
    }
    paint(mesh, geometry.attributes.color as BufferAttribute, first);
    // Without an index the corners count in their own order. After a mesh of 100 corners, corner 5
    // of the next becomes 105.
    for (let i = 0; i < (from.index?.count ?? corners); i += 1)
      order.push(first + (from.index?.getX(i) ?? i));
    first += corners;
  }
  geometry.setIndex(order);
  return { geometry, material: new MeshBasicMaterial({ vertexColors: true }) };
}

function paint({ geometry, material }: SkinnedMesh, out: BufferAttribute, first: number): void {
  // Of several materials only the first counts, as for the costumes in `readLook`.
  const { map, color, vertexColors } = [material].flat()[0] as MeshStandardMaterial;
  const { uv, color: painted, position } = geometry.attributes;
  const pixels = map && uv ? readPicture(map, PIXELS) : undefined;
  const colour = new Color();
  const own = new Color();
  for (let i = 0; i < position!.count; i += 1) {
    colour.copy(color);
    if (pixels) colour.multiply(pixelAt(pixels, uv!.getX(i), uv!.getY(i), own));
    if (vertexColors && painted)
      colour.multiply(own.setRGB(painted.getX(i), painted.getY(i), painted.getZ(i)));
    out.setXYZ(first + i, colour.r, colour.g, colour.b);
  }
}

/** A picture's colours, row by row, in a square of so many pixels. */
export function readPicture({ image }: Texture, size: number): Uint8ClampedArray {
  const canvas = document.createElement('canvas');
  canvas.width = canvas.height = size;
  const context = canvas.getContext('2d', { willReadFrequently: true })!;
  context.imageSmoothingQuality = 'high';
  context.drawImage(image as CanvasImageSource, 0, 0, size, size);
  return context.getImageData(0, 0, size, size).data;
}

/**
 * Places outside 0 to 1 wrap round: -0.25 becomes 0.75, column 96. Row 0 belongs to v = 0. The
 * bytes are sRGB and become linear here, so that they can be multiplied with the material's
 * colour.
 */
function pixelAt(pixels: Uint8ClampedArray, u: number, v: number, out: Color): Color {
  const within = (part: number) => Math.floor((part - Math.floor(part)) * PIXELS);
  const at = (within(v) * PIXELS + within(u)) * 4;
  return out.setRGB(pixels[at]! / 255, pixels[at + 1]! / 255, pixels[at + 2]! / 255, SRGBColorSpace);
}
