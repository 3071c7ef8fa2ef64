import {
  Group, Matrix4, Mesh, type BufferGeometry, type LOD, type MeshBasicMaterial, type Object3D, type Texture,
} from 'three'; // prettier-ignore
import {
  likenessOf, MOST_PICTURES, Painted, painted, paintedLikenessOf, Together, type ThreeRenderComponent,
} from '../../engine/render'; // prettier-ignore
import { pause } from '../client/pause';

/** So many points are sent to the graphics card within a picture without anybody noticing. */
const AT_ONCE = 25_000;
/** More would hold up the picture with which they come. */
const MOST_TOGETHER = 250_000;

/** Milliseconds that one may work, and then leaves to others. */
const WORK = 4;
const A_PICTURE = 16;

const pointsOf = ({ geometry }: Mesh): number => geometry.getAttribute('position').count;

/** All that is seen of a model, but what looks different from afar. */
export function shapesIn(model: Object3D): Mesh[] {
  if (!model.visible || (model as Partial<LOD>).isLOD) return [];
  return [...((model as Mesh).isMesh ? [model as Mesh] : []), ...model.children.flatMap(shapesIn)];
}

/** Shapes that are drawn in one go. */
interface Alike {
  readonly likeness: string;
  readonly shapes: Mesh[];
  points: number;
  /** What is painted on them, where each may have its own. */
  readonly pictures?: Texture[];
}

function alikeIn(model: Object3D): Alike[] {
  const groups: Alike[] = [];
  for (const shape of shapesIn(model)) {
    const asPainted = paintedLikenessOf(shape);
    const likeness = asPainted ?? likenessOf(shape);
    if (!likeness) continue;
    const { map } = shape.material as MeshBasicMaterial;
    const picture = asPainted ? map : null;
    const points = pointsOf(shape);
    const hasRoom = ({ pictures = [], points: known }: Alike) =>
      known + points <= MOST_TOGETHER &&
      (!picture || pictures.includes(picture) || pictures.length < MOST_PICTURES);
    let group = groups.find((one) => one.likeness === likeness && hasRoom(one));
    if (!group)
      groups.push((group = { likeness, shapes: [], points: 0, ...(asPainted && { pictures: [] }) }));
    group.shapes.push(shape);
    group.points += points;
    if (picture && !group.pictures!.includes(picture)) group.pictures!.push(picture);
  }
  return groups.filter(({ shapes }) => shapes.length > 1);
}

export interface Joined {
  /** What stood there one by one, */
  shapes: Mesh[];
  /** and what is drawn in its place. */
  drawings: Group;
}

/** Puts shapes that look alike together, little by little. Nothing of it is shown yet. */
export async function joinStill(model: Object3D, isOver: () => boolean): Promise<Joined | undefined> {
  const joined: Joined = { shapes: [], drawings: new Group() };
  const home = model.matrixWorld.clone().invert();
  const place = new Matrix4();
  let since = performance.now();
  const breathe = async () => {
    if (performance.now() - since < WORK) return;
    await pause(A_PICTURE);
    since = performance.now();
  };
  for (const { shapes, pictures } of alikeIn(model)) {
    const material = shapes[0]!.material as MeshBasicMaterial;
    const geometries: BufferGeometry[] = [];
    for (const shape of shapes) {
      geometries.push(pictures ? painted(shape, pictures) : shape.geometry);
      await breathe();
    }
    const look = pictures ? new Painted(material, pictures) : material.clone();
    const together = new Together(look, geometries);
    for (const [i, shape] of shapes.entries()) {
      together.join(geometries[i]!, place.multiplyMatrices(home, shape.matrixWorld));
      await breathe();
    }
    if (isOver()) return undefined;
    joined.shapes.push(...shapes);
    // None of them will leave again.
    joined.drawings.add(new Mesh(together.geometry, look));
  }
  return joined;
}

/**
 * Shows something in a model in the place of shapes of it. The graphics card takes a few shapes along with each picture,
 * and nothing of them is seen before it has them all.
 */
export async function exchange(
  display: ThreeRenderComponent,
  model: Object3D,
  before: readonly Mesh[],
  after: Object3D,
  isOver: () => boolean,
): Promise<boolean> {
  const shapes = shapesIn(after);
  for (const shape of shapes) {
    shape.visible = shape.frustumCulled = false;
    shape.geometry.setDrawRange(0, 0);
  }
  model.add(after);
  model.updateMatrixWorld(true);
  after.traverse((node) => (node.matrixAutoUpdate = false));
  const drawn = () => new Promise((resolve) => display.once('drawn', resolve));
  for (const { material } of shapes)
    for (const picture of material instanceof Painted ? material.pictures : []) {
      display.renderer.initTexture(picture);
      await drawn();
      if (isOver()) return false;
    }
  let taken = 0;
  for (const shape of shapes) {
    shape.visible = true;
    taken += pointsOf(shape);
    if (taken < AT_ONCE && shape !== shapes.at(-1)) continue;
    taken = 0;
    await drawn();
    if (isOver()) return false;
  }
  for (const shape of shapes) {
    shape.frustumCulled = true;
    shape.geometry.setDrawRange(0, Infinity);
  }
  putAway(before);
  return true;
}

/** The camera still meets it. */
export function putAway(shapes: readonly Mesh[]): void {
  for (const shape of shapes) {
    shape.visible = false;
    shape.geometry.dispose();
  }
}
