import {
  BufferAttribute,
  BufferGeometry,
  Color,
  DoubleSide,
  Matrix4,
  Mesh,
  MeshStandardMaterial,
  Vector3,
  type Intersection,
  type Material,
  type Object3D,
} from 'three';
import type { ParamOf } from '../../model/actions';
import type { Client } from '../client/client';
import type { End } from '../client/part';
import type { NearTarget } from '../actions/registry';
import { Fabric, GRID, sheet, threadsBetween } from './fabric';

/** Points of a model this close to its top, as a part of its height, are held. */
const RIM = 0.06;
const CLEAR = 0.4;
const WIND = 1.7;
/** A held edge that is so much further on in one step, in metres, was put there, and the cloth with it. */
const JUMP = 0.5;
/** What has more points than this is no cloth. */
const MOST_POINTS = 2500;

interface Pattern {
  rest: Vector3[];
  index: number[];
  held: number[];
  pairs: [number, number][];
  uv: number[];
  material: Material;
}

/** Makes a cloth of a thing that hangs where the thing is, and goes with it. Returns the end of it. */
export function makeCloth(client: Client, thing: NearTarget, param: ParamOf<'cloth'>): End {
  const object = thing.model() as Object3D | null;
  if (!object) return () => undefined;
  const clothNode = findMesh(object, '&cloth');
  const pattern =
    (param.clothMode === 'mesh' && ofMesh(clothNode ?? findMesh(object))) || ofSheet(object, param.pinch);
  const place = new Matrix4();
  const point = new Vector3();
  const toWorld = () => {
    object.updateWorldMatrix(true, false);
    place.copy(object.matrixWorld);
  };
  toWorld();
  const start = pattern.rest.map((one) => one.clone().applyMatrix4(place));
  const fabric = new Fabric(start, threadsBetween(start, pattern.pairs), pattern.held, param.groundZ);
  const geometry = new BufferGeometry();
  const positions = new BufferAttribute(fabric.points, 3);
  geometry.setAttribute('position', positions);
  geometry.setAttribute('uv', new BufferAttribute(new Float32Array(pattern.uv), 2));
  geometry.setIndex(pattern.index);
  const mesh = new Mesh(geometry, pattern.material);
  mesh.frustumCulled = false;
  (client.mainScene.model() as Object3D).add(mesh);
  const showAgain = hide(object, clothNode, mesh);

  const edge = pattern.rest[pattern.held[0] ?? 0]!;
  const at = edge.clone().applyMatrix4(place);
  const stepped = client.engine.on('stepped', (delta) => {
    mesh.visible = !thing.hidden;
    toWorld();
    // The wind comes from before it: whoever wears it has it behind them.
    const [x = 0, y = 0] = point.set(0.5, 1.6, 0).transformDirection(place).multiplyScalar(WIND).toArray();
    Object.assign(fabric.wind, { x, y });
    if (at.distanceTo(point.copy(edge).applyMatrix4(place)) > JUMP)
      fabric.hangAt(pattern.rest.map((one) => one.clone().applyMatrix4(place)));
    at.copy(point);
    fabric.move(delta / 1000, (held, out) => {
      point.copy(pattern.rest[held]!).applyMatrix4(place);
      point.toArray(out, 3 * held);
    });
    positions.needsUpdate = true;
    geometry.computeVertexNormals();
    // Pointers reckon it anew when they look.
    geometry.boundingSphere = null;
  });
  return () => {
    client.engine.off(stepped);
    mesh.removeFromParent();
    geometry.dispose();
    pattern.material.dispose();
    showAgain();
  };
}

/** What the cloth stands for isn't seen beside it, and pointers find the thing by its cloth. Returns the end of that. */
function hide(object: Object3D, clothNode: Mesh | undefined, cloth: Mesh): End {
  const parts = clothNode ? [clothNode] : [...object.children];
  const hidden: { visible: boolean }[] = [...parts];
  // A picture is one part, which the thing itself shows and hides.
  const { material } = object as Mesh;
  if (!parts.length && material && !Array.isArray(material)) {
    parts.push(object);
    hidden.push(material);
  }
  for (const one of hidden) one.visible = false;
  const nodes = new Map<Object3D, Object3D['raycast']>();
  for (const part of parts) part.traverse((node) => nodes.set(node, node.raycast));
  for (const node of nodes.keys()) node.raycast = () => undefined;
  const [first] = parts;
  if (first)
    first.raycast = (ray, hits) => {
      const found: Intersection[] = [];
      cloth.raycast(ray, found);
      hits.push(...found.map((hit) => ({ ...hit, object: first })));
    };
  return () => {
    for (const one of hidden) one.visible = true;
    for (const [node, raycast] of nodes) node.raycast = raycast;
  };
}

function findMesh(object: Object3D, mark = ''): Mesh | undefined {
  let found: Mesh | undefined;
  object.traverse((node) => {
    if (!found && (node as Mesh).isMesh && node.name.includes(mark)) found = node as Mesh;
  });
  return found;
}

/** The cloth's own part says what it is made of; else the first part that has a picture, else the first of all. */
function materialOf(object: Object3D): Material {
  const parts: Mesh[] = [];
  object.traverse((node) => {
    const { material } = node as Mesh;
    if (material && !Array.isArray(material) && !node.name.includes('&grip')) parts.push(node as Mesh);
  });
  const hasPicture = ({ material }: Mesh) => Boolean((material as MeshStandardMaterial).map);
  const part = findMesh(object, '&cloth') ?? parts.find(hasPicture) ?? parts[0];
  const material = part?.material as Material | undefined;
  const copy = material && !('isSpriteMaterial' in material) ? material.clone() : undefined;
  if (part && copy?.vertexColors) dye(copy as MeshStandardMaterial, part);
  const cloth = copy ?? picture(material);
  // Where a picture is clear, the cloth has holes.
  return Object.assign(cloth, { side: DoubleSide, alphaTest: cloth.alphaTest || CLEAR });
}

/** The cloth has points of its own: it takes the colour that its thing has on the whole. */
function dye(material: MeshStandardMaterial, { geometry }: Mesh): void {
  const colours = geometry.getAttribute('color');
  material.vertexColors = false;
  if (!colours?.count) return;
  const sum = new Color(0, 0, 0);
  const one = new Color();
  for (let at = 0; at < colours.count; at += 1) sum.add(one.fromBufferAttribute(colours, at));
  material.color.multiply(sum.multiplyScalar(1 / colours.count));
}

const picture = (material: Material | undefined) =>
  new MeshStandardMaterial({
    map: (material as MeshStandardMaterial | undefined)?.map ?? null,
    color: '#ffffff',
  });

function ofSheet(object: Object3D, pinch: number): Pattern {
  const { rest, pairs, held } = sheet(pinch);
  const index: number[] = [];
  const uv: number[] = [];
  for (let row = 0; row <= GRID; row += 1)
    for (let column = 0; column <= GRID; column += 1) {
      uv.push(column / GRID, 1 - row / GRID);
      const at = row * (GRID + 1) + column;
      if (row < GRID && column < GRID)
        index.push(at, at + 1, at + GRID + 1, at + 1, at + GRID + 2, at + GRID + 1);
    }
  return {
    rest: rest.map(({ x, y, z }) => new Vector3(x, y, z)),
    pairs,
    held,
    index,
    uv,
    material: materialOf(object),
  };
}

/** Corners that lie in one place are one point of the cloth. */
function ofMesh(mesh: Mesh | undefined): Pattern | undefined {
  const position = mesh?.geometry.getAttribute('position');
  if (!mesh || !position || position.count > MOST_POINTS * 4) return undefined;
  const known = new Map<string, number>();
  const rest: Vector3[] = [];
  const uv: number[] = [];
  const map = mesh.geometry.getAttribute('uv');
  const merged = Array.from({ length: position.count }, (_, corner) => {
    const point = new Vector3().fromBufferAttribute(position, corner);
    const key = point
      .toArray()
      .map((value) => value.toFixed(4))
      .join();
    const at = known.get(key) ?? rest.push(point) - 1;
    if (!known.has(key)) uv.push(map?.getX(corner) ?? 0, map?.getY(corner) ?? 0);
    known.set(key, at);
    return at;
  });
  if (rest.length > MOST_POINTS) return undefined;
  const corners = mesh.geometry.index ? [...mesh.geometry.index.array] : merged.map((_, corner) => corner);
  const index = corners.map((corner) => merged[corner]!);
  const pairs = new Map<string, [number, number]>();
  for (let i = 0; i < index.length; i += 1) {
    const [one, other] = [index[i]!, index[i % 3 === 2 ? i - 2 : i + 1]!];
    pairs.set([one, other].sort((a, b) => a - b).join(), [one, other]);
  }
  const heights = rest.map(({ z }) => z);
  const [top, bottom] = [Math.max(...heights), Math.min(...heights)];
  const held = rest.flatMap(({ z }, point) => (z >= top - (top - bottom) * RIM ? [point] : []));
  return { rest, index, uv, pairs: [...pairs.values()], held, material: materialOf(mesh) };
}
