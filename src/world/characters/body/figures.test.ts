import { readFileSync } from 'node:fs';
import {
  AnimationMixer,
  Skeleton,
  SkinnedMesh,
  Vector3,
  type AnimationClip,
  type Bone,
  type Object3D,
} from 'three';
import { MeshoptDecoder } from 'three/examples/jsm/libs/meshopt_decoder.module.js';
import { GLTFLoader, type GLTF } from 'three/examples/jsm/loaders/GLTFLoader.js';
import { beforeAll, expect, it } from 'vitest';
import { Acting } from './acting';
import { Arms } from './arms';
import { BONES, boneOf } from './bones';
import { hipsHeight, readMotion } from './motion';
import { Motions } from './motions';
import { Pose } from './pose';
import { RigReader, type Rig } from './rig';
import { Standing } from './standing';

let file: GLTF;
let motions: Motions;
let rig: Rig;
const pose = new Pose();
const standing = new Standing();
const joints = new Float32Array(BONES.length * 3);
const still = { x: 0, y: 0, z: 0, yaw: 0, gaze: 0 };

beforeAll(async () => {
  const bytes = readFileSync(
    new URL('../../../../assets/storage/avatars/animations/clips.glb', import.meta.url),
  );
  file = await new GLTFLoader()
    .setMeshoptDecoder(MeshoptDecoder)
    .parseAsync(Uint8Array.from(bytes).buffer, '');
  motions = new Motions(file);
  rig = rigOf(file.scene);
});

function rigOf(scene: Object3D): Rig {
  const body = new SkinnedMesh();
  body.bind(new Skeleton(BONES.map((name) => scene.getObjectByName(name) as Bone)));
  const reader = new RigReader();
  reader.add(body);
  return reader.read(scene);
}

const placeOf = (joint: number) => new Vector3().fromArray(joints, joint * 3);

it.each(['stop', 'run', 'sit', 'dance'])('"%s" is played as the 3D library plays it', (name) => {
  const { scene, animations } = file;
  const clip = animations.find((one) => one.name === name)!;
  const time = clip.duration * 0.37;
  const mixer = new AnimationMixer(scene);
  mixer.clipAction(clip).play();
  mixer.setTime(time);
  scene.updateMatrixWorld(true);
  pose.clear();
  pose.add(motions.find(name)!, time, 1);
  standing.take(rig, pose, { ...still, x: 3, yaw: Math.PI / 2 }, 0);
  standing.writeJoints(rig, joints);
  for (const bone of ['Head', 'LeftHand', 'RightToeBase'] as const) {
    const { x, y, z } = scene.getObjectByName(bone)!.getWorldPosition(new Vector3());
    // Upright, and turned to look along x instead of −y.
    const expected = new Vector3(3 + z, x, y);
    expect(placeOf(boneOf(bone)).distanceTo(expected), bone).toBeLessThan(0.01);
  }
  mixer.stopAllAction();
});

it.each([0.7, 1.2, 2, 3, 4.2])('feet stand still on the ground at %s metres a second', (speed) => {
  const acting = new Acting(motions);
  const feet = [boneOf('LeftToeBase'), boneOf('RightToeBase')];
  const stance = { ...still };
  const slips: number[] = [];
  let before = feet.map(placeOf);
  for (let step = 0; step < 400; step += 1) {
    stance.y -= speed / 120;
    acting.step(1 / 120, speed / rig.hipsHeight);
    acting.mix(pose);
    standing.take(rig, pose, stance, 0);
    standing.writeJoints(rig, joints);
    const now = feet.map(placeOf);
    const lower = now[0]!.z < now[1]!.z ? 0 : 1;
    if (step > 200) slips.push(Math.abs(now[lower]!.y - before[lower]!.y) * 120);
    before = now;
  }
  slips.sort((a, b) => a - b);
  expect(slips[slips.length >> 1]! / speed).toBeLessThan(0.12);
});

it.each([
  ['before the chest', { x: 0.15, y: -0.35, z: 1.2 }],
  ['across the body', { x: -0.2, y: -0.3, z: 1.25 }],
  ['over the head', { x: 0.25, y: -0.1, z: 1.8 }],
  ['at the hip', { x: 0.3, y: 0, z: 0.95 }],
  ['to the side', { x: 0.6, y: -0.1, z: 1.35 }],
])('a hand reaches %s, with the elbow outside the body', (_, at) => {
  for (const side of ['left', 'right'] as const) {
    const out = side === 'left' ? 1 : -1;
    const hand = { ...at, x: at.x * out };
    const arms = new Arms();
    arms.reach({ [side]: hand });
    for (let step = 0; step < 60; step += 1) arms.step(1 / 60);
    pose.clear();
    pose.add(motions.find('walk')!, 0.3, 1);
    // Somebody who stands elsewhere and looks along x.
    standing.take(rig, pose, { ...still, x: 3, yaw: Math.PI / 2 }, 0, arms);
    standing.writeJoints(rig, joints);
    const { upper, fore, hand: wrist } = arms[side];
    expect(placeOf(wrist).distanceTo(new Vector3(3 - hand.y, hand.x, hand.z))).toBeLessThan(0.01);
    const [shoulder, elbow] = [placeOf(upper), placeOf(fore)];
    expect(Math.hypot(elbow.x - 3, elbow.y)).toBeGreaterThan(0.13);
    if (at.z < 1.4) expect(elbow.z).toBeLessThan(shoulder.z);
  }
});

it('an arm stretches for what is too far, and falls back when nobody leads it', () => {
  const arms = new Arms();
  const take = (seconds: number) => {
    for (let step = 0; step < seconds * 60; step += 1) arms.step(1 / 60);
    pose.clear();
    pose.add(motions.stop, 0, 1);
    standing.take(rig, pose, still, 0, arms);
    standing.writeJoints(rig, joints);
    return placeOf(arms.right.hand);
  };
  const resting = take(0);
  arms.reach({ right: { x: -0.2, y: -3, z: 1.4 } });
  const stretched = take(1);
  expect(stretched.distanceTo(placeOf(arms.right.upper))).toBeCloseTo(0.5, 2);
  expect(stretched.y).toBeLessThan(-0.4);
  arms.reach({});
  expect(take(1).distanceTo(resting)).toBeLessThan(1e-5);
});

it('takes clips whose joints have prefixes and other sizes', () => {
  const clip = file.animations.find(({ name }) => name === 'walk')!;
  const foreign = clip.clone() as AnimationClip;
  for (const track of foreign.tracks) {
    track.name = `mixamorig${track.name}`;
    if (track.name.endsWith('.position')) track.values = track.values.map((value) => value * 100);
  }
  const skeleton = file.scene.clone();
  skeleton.traverse((node) => {
    node.name = `mixamorig${node.name}`;
    node.position.multiplyScalar(100);
  });
  const { hips, turns } = readMotion(foreign, hipsHeight(skeleton));
  const { motion } = motions.walk;
  expect(turns).toEqual(motion.turns);
  expect(Math.max(...hips.map((value, i) => Math.abs(value - motion.hips[i]!)))).toBeLessThan(1e-5);
});
