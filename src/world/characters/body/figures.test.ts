/*
 * Plays the real clips on a skeleton without a picture and compares where the joints end up. The
 * path is the one of a live figure: `Acting` or a single motion fills the pose, `Standing` turns
 * pose, stance and arms into joints and skin, and `Samples` has to give nearly the same by looking
 * it up. The clips are loaded once, and the tests share one pose and one array of joints, so each
 * has to clear the pose before adding to it and write the joints before reading them.
 */
import { readFileSync } from 'node:fs';
import {
  AnimationMixer,
  Matrix4,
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
import { Samples } from './samples';
import { Standing } from './standing';

let file: GLTF;
let motions: Motions;
let rig: Rig;
const pose = new Pose();
const standing = new Standing();
/**
 * Three numbers a joint, in the order of `BONES`, overwritten by each `writeJoints`. What has to
 * last is copied, as `placeOf` does.
 */
const joints = new Float32Array(BONES.length * 3);
const still = { x: 0, y: 0, z: 0, yaw: 0, gaze: 0 };

beforeAll(async () => {
  const bytes = readFileSync(
    new URL('../../../../assets/storage/avatars/animations/clips.glb', import.meta.url),
  );
  // `Uint8Array.from` copies the bytes into a buffer of their own; that of a Node `Buffer` may be
  // larger than the file.
  file = await new GLTFLoader()
    .setMeshoptDecoder(MeshoptDecoder)
    .parseAsync(Uint8Array.from(bytes).buffer, '');
  motions = new Motions(file);
  rig = rigOf(file.scene);
});

/**
 * Binds the bones in the order of `BONES` to a mesh without any shape: the reader needs only the
 * skeleton.
 */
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
  // Gives the bones back the places they had before the mixer moved them, as later tests clone
  // this scene.
  mixer.stopAllAction();
});

it.each([0.7, 1.2, 2, 3, 4.2])('feet stand still on the ground at %s metres a second', (speed) => {
  const acting = new Acting(motions);
  const feet = [boneOf('LeftToeBase'), boneOf('RightToeBase')];
  const stance = { ...still };
  const slips: number[] = [];
  let before = feet.map(placeOf);
  for (let step = 0; step < 400; step += 1) {
    // At yaw 0 a figure looks along −y, so this is forwards: at 1.2 metres a second, 0.01 m a
    // step.
    stance.y -= speed / 120;
    acting.step(1 / 120, speed / rig.hipsHeight);
    acting.mix(pose);
    standing.take(rig, pose, stance, 0);
    standing.writeJoints(rig, joints);
    const now = feet.map(placeOf);
    // The lower foot is taken for the one that carries the weight; the other is meant to swing.
    const lower = now[0]!.z < now[1]!.z ? 0 : 1;
    // The first steps are left out, while the pace still settles. Times 120 makes the way of one
    // step a speed.
    if (step > 200) slips.push(Math.abs(now[lower]!.y - before[lower]!.y) * 120);
    before = now;
  }
  slips.sort((a, b) => a - b);
  // The median, so that the moments when the feet change over don't count. At 1.2 metres a second
  // it has to stay below 0.144.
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
    // The places are given for the left hand; x is mirrored for the right one.
    const out = side === 'left' ? 1 : -1;
    const hand = { ...at, x: at.x * out };
    const arms = new Arms();
    arms.reach({ [side]: hand });
    // An arm joins in at 6 a second, so it has left the clip entirely after about ten of these
    // steps.
    for (let step = 0; step < 60; step += 1) arms.step(1 / 60);
    pose.clear();
    pose.add(motions.find('walk')!, 0.3, 1);
    // Somebody who stands elsewhere and looks along x.
    standing.take(rig, pose, { ...still, x: 3, yaw: Math.PI / 2 }, 0, arms);
    standing.writeJoints(rig, joints);
    const { upper, fore, hand: wrist } = arms[side];
    // Turned by a quarter, (x, y) becomes (−y, x): the left hand before the chest, at (0.15,
    // −0.35, 1.2), is expected at (3.35, 0.15, 1.2).
    expect(placeOf(wrist).distanceTo(new Vector3(3 - hand.y, hand.x, hand.z))).toBeLessThan(0.01);
    const [shoulder, elbow] = [placeOf(upper), placeOf(fore)];
    // The figure's axis stands at x = 3, y = 0; an elbow closer to it would be inside the body.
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
  // No step is taken, so the arm's share is still 0 and this is the clip's own place for the hand.
  const resting = take(0);
  arms.reach({ right: { x: -0.2, y: -3, z: 1.4 } });
  const stretched = take(1);
  // The goal is 3 m ahead, and the hand stops at the arm's length from the shoulder.
  expect(stretched.distanceTo(placeOf(arms.right.upper))).toBeCloseTo(0.5, 2);
  expect(stretched.y).toBeLessThan(-0.4);
  arms.reach({});
  expect(take(1).distanceTo(resting)).toBeLessThan(1e-5);
});

/** For each handle of a skin where a corner is that lies a hand's breadth from its bone. */
function cornersOf({ unbind }: Rig, skin: Float32Array): number[] {
  // A matrix is stored as three rows of four. `fromArray` reads columns, hence the transposing.
  const matrixAt = (rows: Float32Array, first: number) =>
    new Matrix4().fromArray([...rows.subarray(first, first + 12), 0, 0, 0, 1]).transpose();
  // A corner away from the bone also shows a wrong turn, which the joint's place alone would hide.
  return Array.from({ length: skin.length / 12 }, (_, handle) =>
    new Vector3(0.08, 0.08, 0.08)
      .applyMatrix4(matrixAt(unbind, handle * 12).invert())
      .applyMatrix4(matrixAt(skin, handle * 12))
      .toArray(),
  ).flat();
}

it.each(['stop', 'walk', 'run', 'sit', 'dance', 'sleep'])(
  'whoever only plays "%s" looks the same when that is looked up',
  (name) => {
    const motion = motions.find(name)!;
    const samples = new Samples();
    const small = file.scene.clone();
    // A second, smaller figure shows that samples of one rig aren't used for another.
    small.traverse((node) => node.position.multiplyScalar(0.9));
    for (const body of [rig, rigOf(small)]) {
      const skin = new Float32Array(body.handles.length * 12);
      const found = joints.slice();
      for (let i = 0; i < 400; i += 1) {
        // Goes on to 1.7 times the length, so that the time past the clip's end is compared too.
        const time = (i / 400) * motion.duration * 1.7;
        const stance = { x: 3, y: -2, z: 0.5, yaw: i * 0.7, gaze: Math.sin(i) };
        pose.clear();
        pose.add(motion, time, 1);
        standing.take(body, pose, stance, 0.01);
        standing.writeSkin(body, skin);
        standing.writeJoints(body, joints);
        // Has to be taken before `read`, which writes into the same `skin`.
        const own = [...joints, ...cornersOf(body, skin)];
        expect(samples.read(body, motion, time, stance, 0.01, skin, found)).toBe(true);
        const off = [...found, ...cornersOf(body, skin)].map((value, at) => Math.abs(value - own[at]!));
        expect(Math.max(...off), `after ${time} s`).toBeLessThan(0.006);
      }
    }
  },
);

it('nobody jumps who sets off, runs, stops and dances, when it is looked up wherever it can be', () => {
  const acting = new Acting(motions);
  const samples = new Samples();
  const skin = new Float32Array(rig.handles.length * 12);
  const found = joints.slice();
  const lookedUp = new Set<string>();
  // One speed for each second. The dance, from step 380 to 500, falls into the time of standing.
  const speeds = [0, 1.4, 1.4, 4.5, 4.5, 0, 0, 0, 0, 0];
  for (let step = 0; step < speeds.length * 60; step += 1) {
    if (step === 380) acting.play('dance');
    if (step === 500) acting.play('stop');
    acting.step(1 / 60, speeds[Math.floor(step / 60)]! / rig.hipsHeight);
    const { solo } = acting;
    // While several motions mix there is nothing to look up. The first and last moments of each
    // solo are where a jump would show.
    if (!solo) continue;
    lookedUp.add(solo.motion.name);
    samples.read(rig, solo.motion, solo.time, still, 0, skin, found);
    acting.mix(pose);
    standing.take(rig, pose, still, 0);
    standing.writeJoints(rig, joints);
    expect(Math.max(...joints.map((value, at) => Math.abs(value - found[at]!))), `${step}`).toBeLessThan(
      0.015,
    );
  }
  // A set keeps the order of first entry, so this also proves that each of the four was played
  // alone at some time.
  expect([...lookedUp]).toEqual(['stop', 'walk', 'run', 'dance']);
});

it('takes clips whose joints have prefixes and other sizes', () => {
  const clip = file.animations.find(({ name }) => name === 'walk')!;
  const foreign = clip.clone() as AnimationClip;
  for (const track of foreign.tracks) {
    track.name = `mixamorig${track.name}`;
    // `map` makes a new array, so the shared clip keeps its values. Only places grow with the
    // size; turns don't.
    if (track.name.endsWith('.position')) track.values = track.values.map((value) => value * 100);
  }
  const skeleton = file.scene.clone();
  skeleton.traverse((node) => {
    node.name = `mixamorig${node.name}`;
    node.position.multiplyScalar(100);
  });
  // The skeleton is a hundred times larger as well, so its height of the hips cancels the size of
  // the clip.
  const { hips, turns } = readMotion(foreign, hipsHeight(skeleton));
  const { motion } = motions.walk;
  expect(turns).toEqual(motion.turns);
  expect(Math.max(...hips.map((value, i) => Math.abs(value - motion.hips[i]!)))).toBeLessThan(1e-5);
});
