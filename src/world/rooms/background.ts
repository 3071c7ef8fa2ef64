import {
  MeshStandardMaterial,
  Vector3,
  type DirectionalLight,
  type Light,
  type LightShadow,
  type Material,
  type Mesh,
  type Object3D,
} from 'three';
import type { SpaceId } from '../../model/same-space';
import { Details } from './details';
import { eachLeaf, marksOf } from './markers';

/** A background's model, read: what it shows and what its marked nodes are for. */
export interface Background {
  scene: Object3D;
  /** Walkable meshes, each of this space. */
  ground: Mesh[];
  seats: Object3D[];
  /** Towards the sun, where the model has one. */
  sun?: Vector3;
}

export interface BackgroundLook {
  castShadow: boolean;
  receiveShadow: boolean;
  /** A splat is what is seen here: the model only gives it ground and seats. */
  hidden: boolean;
  /** One material a base name for the whole room: "Wall.001" is "Wall". */
  materials: Map<string, Material>;
}

export const spaceOf = (mesh: Object3D): SpaceId | undefined => (mesh.userData as { space?: SpaceId }).space;

/** Reads a loaded model's marks, shares its materials and pairs the two qualities of its things. */
export function readBackground(scene: Object3D, space: SpaceId, look: BackgroundLook): Background {
  const background: Background = { scene, ground: [], seats: [] };
  const details = new Details();
  const replaced: Object3D[] = [];
  scene.updateMatrixWorld(true);
  eachLeaf(scene, (leaf, name) => {
    leaf.userData.space = space;
    if ((leaf as Light).isLight) {
      if ((leaf as DirectionalLight).isDirectionalLight) {
        // The room has one sun for all its spaces.
        background.sun = new Vector3(0, 0, 1).transformDirection(leaf.matrixWorld);
        replaced.push(leaf);
      } else dim(leaf as Light, look.castShadow);
      return;
    }
    const marks = marksOf(name);
    leaf.castShadow = look.castShadow;
    leaf.receiveShadow = look.receiveShadow;
    if (look.hidden) leaf.visible = false;
    if (marks.seat) background.seats.push(leaf);
    if (marks.walkable && (leaf as Mesh).isMesh) {
      background.ground.push(leaf as Mesh);
    }
    if (marks.light && (leaf as Mesh).isMesh) glow(leaf as Mesh);
    if ((leaf as Mesh).isMesh) shareMaterial(leaf as Mesh, look.materials);
    if (marks.detail) details.take(leaf, marks.detail);
  });
  for (const leaf of replaced) leaf.removeFromParent();
  details.settle(scene);
  return background;
}

const castsShadows = (light: Light): light is Light & { shadow: LightShadow } => 'shadow' in light;

/** Model makers light their scenes for other renderers: their lamps are far too bright here. */
function dim(light: Light, castShadow: boolean): void {
  light.intensity /= 10;
  light.castShadow = castShadow;
  if (castsShadows(light)) light.shadow.bias = 0.0001;
}

/** A lamp is as bright as its own colour, whatever light falls on it. */
function glow(mesh: Mesh): void {
  if (!(mesh.material instanceof MeshStandardMaterial)) return;
  const { name, color, map } = mesh.material;
  const lit = mesh.material.clone();
  // Things of the same material that aren't lamps keep theirs.
  lit.name = `&el ${name}`;
  lit.emissive.copy(color);
  lit.emissiveMap = map;
  mesh.material = lit;
}

function shareMaterial(mesh: Mesh, materials: Map<string, Material>): void {
  if (Array.isArray(mesh.material)) return;
  // What brings its own light is meant to be seen in its own colours.
  if (mesh.material.type === 'MeshBasicMaterial') mesh.material.toneMapped = false;
  // Else glass and water are drawn twice, and made ready anew each time.
  mesh.material.forceSinglePass = true;
  // Floors for feet alone are met, and needn't be drawn.
  if (mesh.material.transparent && !mesh.material.opacity) mesh.material.visible = false;
  if (!mesh.material.name) return;
  const [base] = mesh.material.name.split('.', 1) as [string];
  const shared = materials.get(base);
  if (!shared) materials.set(base, mesh.material);
  else if (shared !== mesh.material) {
    mesh.material.dispose();
    mesh.material = shared;
  }
}
