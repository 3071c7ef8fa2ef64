import { Group, Matrix4, type LOD, type Material, type Mesh, type Object3D } from 'three';
import { likenessOf, Together, type ThreeRenderComponent } from '../../engine/render';
import { pause } from '../client/pause';

/** So many points are sent to the graphics card within a picture without anybody noticing. */
const AT_ONCE = 25_000;
/** So many can be counted with small numbers, which take half the memory. */
const MOST_TOGETHER = 65_535;

/** Milliseconds that one may work, and then leaves to others. */
const WORK = 4;
const A_PICTURE = 16;

const pointsOf = ({ geometry }: Mesh): number => geometry.getAttribute('position').count;

/** All that is seen of a model, but what looks different from afar. */
export function shapesIn(model: Object3D): Mesh[] {
  if (!model.visible || (model as Partial<LOD>).isLOD) return [];
  return [...((model as Mesh).isMesh ? [model as Mesh] : []), ...model.children.flatMap(shapesIn)];
}

/** Each group looks alike and has more than one shape. */
function groupsIn(model: Object3D): Mesh[][] {
  const groups: { likeness: string; shapes: Mesh[]; points: number }[] = [];
  for (const shape of shapesIn(model)) {
    const likeness = likenessOf(shape);
    if (!likeness) continue;
    const points = pointsOf(shape);
    const group = groups.find((one) => one.likeness === likeness && one.points + points <= MOST_TOGETHER);
    if (group) {
      group.shapes.push(shape);
      group.points += points;
    } else groups.push({ likeness, shapes: [shape], points });
  }
  return groups.map(({ shapes }) => shapes).filter(({ length }) => length > 1);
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
  for (const group of groupsIn(model)) {
    const look = (group[0]!.material as Material).clone();
    const together = new Together(look, group.map(({ geometry }) => geometry)); // prettier-ignore
    joined.drawings.add(together);
    for (const shape of group) {
      together.join(shape.geometry, place.multiplyMatrices(home, shape.matrixWorld));
      joined.shapes.push(shape);
      if (performance.now() - since < WORK) continue;
      await pause(A_PICTURE);
      if (isOver()) return undefined;
      since = performance.now();
    }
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
  let taken = 0;
  for (const shape of shapes) {
    shape.visible = true;
    taken += pointsOf(shape);
    if (taken < AT_ONCE && shape !== shapes.at(-1)) continue;
    taken = 0;
    await new Promise((resolve) => display.once('drawn', resolve));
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
