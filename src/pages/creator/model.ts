/*
 * Turns a recipe into a mesh for the stage or into a finished file. Both ways fetch the parts and
 * paint the skin side by side, then compose the parts; the mesh takes the near form only, while
 * the file also gets the far form, the resting joints, the size and the recipe itself.
 */
import {
  BufferAttribute,
  BufferGeometry,
  CanvasTexture,
  MeshLambertMaterial,
  SkinnedMesh,
  SRGBColorSpace,
  Texture,
} from 'three';
import { compose, sizeOf, type Figure } from '../../model/wardrobe/compose';
import { writeGlb } from '../../model/wardrobe/glb';
import type { Recipe } from '../../model/wardrobe/recipe';
import { jointsOf } from './joints';
import { partsFor } from './parts';
import { paintSkin } from './skin';

/** Somebody as the stage shows them. Their size is left to the stage. */
export async function makeMesh(recipe: Recipe): Promise<SkinnedMesh<BufferGeometry, MeshLambertMaterial>> {
  const [{ parts, skeleton }, skin] = await Promise.all([partsFor(recipe.body), paintSkin(recipe)]);
  const map = new CanvasTexture(skin);
  // The parts come from glTF files, whose picture coordinates start at the top; three would turn a
  // canvas upside down for them.
  map.flipY = false;
  map.colorSpace = SRGBColorSpace;
  map.anisotropy = 4;
  const mesh = new SkinnedMesh(geometryOf(compose(recipe, parts)), materialWith(map));
  // The bones carry the corners away from where the bounds were measured, and a figure in view
  // could otherwise be left out.
  mesh.frustumCulled = false;
  // The skeleton belongs to the cached parts of the body, so meshes of the same body share its
  // bones.
  mesh.bind(skeleton, mesh.matrixWorld);
  return mesh;
}

const materialWith = (map: Texture) => new MeshLambertMaterial({ map, vertexColors: true });

/** Faces of the parts blink with either eye, and open the mouth. */
const EXPRESSIONS = 3;

/** Nobody yet, but drawn in the same way: the browser can prepare for it while the files are on their way. */
export function makeNobody(): SkinnedMesh {
  const geometry = new BufferGeometry();
  // One corner of zeros serves all the expressions. Material settings and number of morphs should
  // match those of a real figure, or the browser prepares a different shader.
  const still = new BufferAttribute(new Float32Array(3), 3);
  geometry.morphAttributes.position = Array.from({ length: EXPRESSIONS }, () => still);
  return new SkinnedMesh(geometry, materialWith(new Texture()));
}

/**
 * three doesn't free graphics memory by itself. The skeleton is left alone because other meshes
 * may be using it.
 */
export function disposeMesh({ geometry, material }: SkinnedMesh<BufferGeometry, MeshLambertMaterial>): void {
  geometry.dispose();
  material.map?.dispose();
  material.dispose();
}

function geometryOf(figure: Figure): BufferGeometry {
  const geometry = new BufferGeometry();
  const put = (name: string, values: Float32Array | Uint8Array, size: number) =>
    geometry.setAttribute(name, new BufferAttribute(values, size));
  put('position', figure.positions, 3);
  put('normal', figure.normals, 3);
  put('color', figure.colours, 3);
  put('uv', figure.uvs, 2);
  put('skinIndex', figure.joints, 4);
  put('skinWeight', figure.weights, 4);
  geometry.setIndex(new BufferAttribute(figure.indices, 1));
  // The morphs hold offsets to add to a corner, not new places for it.
  geometry.morphTargetsRelative = true;
  // The mesh builds its dictionary of expressions from these names when it is constructed, so they
  // must be set before.
  geometry.morphAttributes.position = [...figure.morphs].map(([name, offsets]) =>
    Object.assign(new BufferAttribute(offsets, 3), { name }),
  );
  return geometry;
}

/** The finished figure as a file that any world can show. */
export async function makeFile(recipe: Recipe): Promise<Blob> {
  const [{ parts, skeleton }, skin] = await Promise.all([partsFor(recipe.body), paintSkin(recipe)]);
  // toBlob reports failure as null; here that becomes an error which ends `makeFile`.
  const picture = await new Promise<Blob>((resolve, reject) =>
    skin.toBlob((blob) => (blob ? resolve(blob) : reject(new Error('no picture'))), 'image/jpeg', 0.88),
  );
  const bytes = writeGlb({
    near: compose(recipe, parts),
    far: compose(recipe, parts, 'far'),
    joints: jointsOf(skeleton),
    size: sizeOf(recipe),
    texture: { bytes: new Uint8Array(await picture.arrayBuffer()), type: 'image/jpeg' },
    recipe,
  });
  return new Blob([bytes], { type: 'model/gltf-binary' });
}
