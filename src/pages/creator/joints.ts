import { Quaternion, Vector3, type Matrix4, type Skeleton } from 'three';
import type { Joint } from '../../model/wardrobe/glb';

/** The skeleton at rest: the stage has moved its bones, what they were bound in has not changed. */
export function jointsOf({ bones, boneInverses }: Skeleton): Joint[] {
  return bones.map((bone, i) => {
    const parent = bones.findIndex((other) => other === bone.parent);
    const rest = boneInverses[i]!.clone().invert();
    if (parent >= 0) rest.premultiply(boneInverses[parent]!);
    const { place, turn } = split(rest);
    return { name: bone.name, parent, place, turn, inverse: boneInverses[i]!.toArray() };
  });
}

function split(matrix: Matrix4): { place: number[]; turn: number[] } {
  const [place, turn, scale] = [new Vector3(), new Quaternion(), new Vector3()];
  matrix.decompose(place, turn, scale);
  return { place: place.toArray(), turn: turn.toArray() };
}
