import { Matrix4, Vector3, type Bone, type Object3D, type SkinnedMesh } from 'three';
import { BONES, boneOf, plainName } from './bones';

/** A model's skeleton as plain numbers: its nodes, parents before children, and what its skin hangs on. */
export interface Rig {
  readonly parents: Int16Array;
  /** Place (in metres) and turn of each node on its parent while the model is at rest. */
  readonly places: Float32Array;
  readonly turns: Float32Array;
  /** Which joint of the motions moves a node; -1 stays at rest. */
  readonly joints: Int16Array;
  /** The node of each joint; -1 when the model lacks it. */
  readonly nodes: Int16Array;
  /** The skin's handles: each one's node, and the way back from the pose it was bound in, three rows of four. */
  readonly handles: Int16Array;
  readonly unbind: Float32Array;
  /** Heights over the soles while the model is at rest. */
  readonly hipsHeight: number;
  readonly ankleHeight: number;
  /** 0 for a model without a head. */
  readonly headHeight: number;
}

/** More than any person has. */
const MOST_HANDLES = 256;
export const MOST_NODES = 512;

/** Reads a model's skeleton. Its meshes mostly hang on the same handles; those they share are kept once. */
export class RigReader {
  private readonly bones: Bone[] = [];
  private readonly inverses: Matrix4[] = [];

  /** For each of the mesh's own bone numbers that of the handle. */
  add({ skeleton }: SkinnedMesh): number[] {
    return skeleton.bones.map((bone, i) => {
      const inverse = skeleton.boneInverses[i]!;
      const known = this.bones.findIndex((other, at) => other === bone && this.inverses[at]!.equals(inverse));
      if (known >= 0) return known;
      this.inverses.push(inverse);
      return this.bones.push(bone) - 1;
    });
  }

  /** The skeleton below `root`, whose own place and turn don't count. */
  read(root: Object3D): Rig {
    const { bones, inverses } = this;
    if (!bones.length || bones.length > MOST_HANDLES) throw new Error(`a model with ${bones.length} bones`);
    root.updateMatrixWorld(true);
    const nodes = nodesBelow(root, bones);
    if (nodes.length > MOST_NODES) throw new Error(`a skeleton of ${nodes.length} nodes`);
    const joints = nodes.map(({ name }) => (BONES as readonly string[]).indexOf(plainName(name)));
    const hips = nodes[joints.indexOf(0)];
    if (!hips) throw new Error('hip not found');
    const sizes = nodes.map((node) => node.getWorldScale(new Vector3()).y);
    const parents = nodes.map((node) => nodes.indexOf(node.parent!));
    const places = nodes.map((node, i) => node.position.clone().multiplyScalar(sizes[parents[i]!] ?? 1));
    return {
      parents: Int16Array.from(parents),
      places: Float32Array.from(places.flatMap((place) => place.toArray())),
      turns: Float32Array.from(nodes.flatMap(({ quaternion }) => quaternion.toArray())),
      joints: Int16Array.from(joints),
      nodes: Int16Array.from(BONES, (_, joint) => joints.indexOf(joint)),
      handles: Int16Array.from(bones, (bone) => nodes.indexOf(bone)),
      unbind: Float32Array.from(
        inverses.flatMap((inverse, i) => rows(inverse, sizes[nodes.indexOf(bones[i]!)]!)),
      ),
      hipsHeight: heightOf(hips, root),
      ankleHeight: heightOf(nodes[joints.indexOf(boneOf('LeftFoot'))] ?? root, root),
      headHeight: heightOf(nodes[joints.indexOf(boneOf('Head'))] ?? root, root),
    };
  }
}

/** Everything between the root and the bones, parents first. */
function nodesBelow(root: Object3D, bones: readonly Bone[]): Object3D[] {
  const wanted = new Set<Object3D>();
  for (const bone of bones) {
    for (let at: Object3D | null = bone; at && at !== root; at = at.parent) wanted.add(at);
  }
  const nodes: Object3D[] = [];
  root.traverse((node) => {
    if (wanted.has(node)) nodes.push(node);
  });
  return nodes;
}

const heightOf = (node: Object3D, root: Object3D): number =>
  node.getWorldPosition(new Vector3()).y - root.getWorldPosition(new Vector3()).y;

const scaled = new Matrix4();

function rows(inverse: Matrix4, size: number): number[] {
  const e = scaled.makeScale(size, size, size).multiply(inverse).elements;
  return [0, 1, 2].flatMap((row) => [e[row]!, e[row + 4]!, e[row + 8]!, e[row + 12]!]);
}
