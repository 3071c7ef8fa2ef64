/*
 * Checks the sampled clips three ways: each one closes and its limbs reach their targets, a foot
 * standing flat moves back at the gait's speed, and the dance survives being written as FBX and
 * loaded again. The last two rest on `placeOf`, which chains a frame's local turns from the root
 * outward and so finds a bone by another route than `solve`. One skeleton at rest serves all the
 * checks and is only read.
 */
import { AnimationMixer, Object3D, Quaternion, Vector3 } from 'three';
import { FBXLoader } from 'three/examples/jsm/loaders/FBXLoader.js';
import { describe, expect, it } from 'vitest';
import { Bone, boneIndex, LENGTHS, makeSkeleton } from '../rig/skeleton';
import { clips, Sampled, sampleClip } from './clips';
import { writeFbx } from './clips-fbx';
import { RUN, WALK } from './gait';

const skeleton = makeSkeleton();

/** Where a bone is in a frame, from the local turns alone: the way a player of the clip finds it. */
function placeOf(
  clip: Sampled,
  frame: number,
  name: Parameters<typeof boneIndex>[0],
  offset = new Vector3(),
) {
  const chain: Bone[] = [];
  // Climbs until the parent's index finds no bone, which ends the loop at the root; `unshift`
  // leaves the root first.
  for (let bone = skeleton[boneIndex(name)]; bone; bone = skeleton[bone.parent]) chain.unshift(bone);
  const { turns, hips } = clip.frames[frame]!;
  const place = hips.clone();
  const turn = new Quaternion();
  chain.forEach((bone, i) => {
    const parent = chain[i - 1];
    if (parent)
      place.add(
        bone.head
          .clone()
          .sub(parent.head)
          .applyQuaternion(parent.turn.clone().invert())
          .applyQuaternion(turn),
      );
    // Comes after the offset is added: a bone's start depends on the turns of its ancestors, not
    // on its own.
    turn.multiply(turns.get(bone.name)!);
  });
  // `offset` is given in the model's axes at rest, so the bone's rest turn is undone before its
  // posed turn is applied.
  return place.add(
    offset.clone().applyQuaternion(skeleton[boneIndex(name)]!.turn.clone().invert()).applyQuaternion(turn),
  );
}

describe('clips', () => {
  it.each(clips.map((clip) => [clip.name, clip] as const))(
    '%s ends as it begins and keeps its pace across the seam',
    (_name, clip) => {
      const { frames } = sampleClip(clip);
      const step = (a: number, b: number) =>
        Math.max(
          ...skeleton.map((bone) =>
            frames[a]!.turns.get(bone.name)!.angleTo(frames[b]!.turns.get(bone.name)!),
          ),
        );
      const last = frames.length - 1;
      expect(step(0, last)).toBeLessThan(1e-6);
      const usual = Math.max(...frames.slice(1).map((_, i) => step(i, i + 1)));
      expect(step(last - 1, last)).toBeLessThanOrEqual(usual);
      expect(Math.max(...frames.map((frame) => frame.missed))).toBeLessThan(0.012);
    },
  );

  it.each([['walk', WALK] as const, ['run', RUN] as const])(
    '%s does not slide: a flat foot goes back at the stated speed',
    (name, gait) => {
      const clip = sampleClip(clips.find((c) => c.name === name)!);
      const sole = new Vector3(0, -LENGTHS.ankle, 0.05);
      const places = clip.frames.map((_, i) => placeOf(clip, i, 'LeftFoot', sole));
      // The foot is flat between roll keys 1 and 2, and 0.02 of the stance is cut off each end.
      // The walk has 32 steps: 0.16 * 0.61 * 32 = 3.12 makes `from` 4, and 0.5 * 0.61 * 32 = 9.76
      // makes `to` 9.
      const from = Math.ceil((gait.roll[1]![0] + 0.02) * gait.stance * (places.length - 1));
      const to = Math.floor((gait.roll[2]![0] - 0.02) * gait.stance * (places.length - 1));
      const speed = (places[from]!.z - places[to]!.z) / (clip.times[to]! - clip.times[from]!);
      expect(speed).toBeCloseTo(gait.speed, 1);
      for (let i = from; i <= to; i++) expect(Math.abs(places[i]!.y)).toBeLessThan(0.004);
      expect(Math.min(...places.map((p) => p.y))).toBeGreaterThan(-0.02);
    },
  );

  it('reads back from FBX as the same motion', () => {
    const clip = sampleClip(clips.find((c) => c.name === 'dance')!);
    const scene: Object3D = new FBXLoader().parse(
      new TextEncoder().encode(writeFbx(clip)).buffer as ArrayBuffer,
      '',
    );
    const [read] = scene.animations;
    expect(read!.name).toBe('mixamo.com');
    const mixer = new AnimationMixer(scene);
    mixer.clipAction(read!).play();
    const middle = Math.floor(clip.times.length / 2);
    // The dance has 96 steps, so this is frame 48 at 2 s: the comparison falls on a sampled frame,
    // not between two.
    mixer.setTime(clip.times[middle]!);
    scene.updateMatrixWorld(true);
    for (const name of ['LeftHand', 'RightHand', 'Head', 'RightToeBase'] as const) {
      const seen = scene
        .getObjectByName(`mixamorig${name}`)!
        .getWorldPosition(new Vector3())
        .divideScalar(100);
      expect(seen.distanceTo(placeOf(clip, middle, name))).toBeLessThan(0.002);
    }
  });
});
