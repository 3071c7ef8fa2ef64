import { AnimationClip, AnimationMixer, PropertyBinding, Vector3, type Object3D } from 'three';
import { plainName } from './bones';

const PICTURES = 60;

/**
 * The speed at which a clip's feet stand still on the ground, in the file's own units a second: that of the lower
 * foot going back under the body. `skeleton` is the clip's scene, y-up and looking along z.
 */
export function paceOf(clip: AnimationClip, skeleton: Object3D): number {
  const feet: Object3D[] = [];
  skeleton.traverse((node) => {
    if (/^(Left|Right)ToeBase$/.test(plainName(node.name))) feet.push(node);
  });
  const mixer = new AnimationMixer(skeleton);
  mixer.clipAction(legsOf(clip, feet)).play();
  const step = clip.duration / PICTURES;
  const places = feet.map(() => new Vector3());
  const speeds: number[] = [];
  for (let i = 0; i <= PICTURES; i += 1) {
    mixer.setTime(i * step);
    const heights = feet.map((foot, side) => {
      const { z } = places[side]!;
      const { y } = foot.getWorldPosition(places[side]!);
      return { y, speed: (z - places[side]!.z) / step };
    });
    const lower = heights.sort((a, b) => a.y - b.y)[0];
    if (i > 0 && lower) speeds.push(lower.speed);
  }
  mixer.stopAllAction();
  mixer.uncacheRoot(skeleton);
  return speeds.sort((a, b) => a - b)[Math.floor(speeds.length / 2)] ?? 0;
}

/** Only what moves the feet: the rest of the body is most of the work. */
function legsOf(clip: AnimationClip, feet: readonly Object3D[]): AnimationClip {
  const names = new Set<string>();
  for (const foot of feet)
    for (let joint: Object3D | null = foot; joint; joint = joint.parent)
      names.add(joint.name).add(joint.uuid);
  const tracks = clip.tracks.filter(({ name }) => names.has(PropertyBinding.parseTrackName(name).nodeName));
  return new AnimationClip(clip.name, clip.duration, tracks);
}
