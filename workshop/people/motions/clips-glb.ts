/*
 * Packs many clips into one binary glTF file. Each clip becomes an animation whose channels share
 * one list of times: a compressed rotation track for each bone, then the path of the hips on node
 * 0.
 */
import { MeshoptEncoder } from 'meshoptimizer';
import { boneNodes } from '../rig/model';
import { GlbWriter, SHORT } from '../rig/glb';
import { makeSkeleton } from '../rig/skeleton';
import { Sampled } from './clips';

type Json = Record<string, unknown>;

const ROTATION_BITS = 12;

/** One file with every clip and the bare skeleton, for our own pages. */
export function writeClips(all: readonly Sampled[]): Uint8Array {
  const writer = new GlbWriter();
  const skeleton = makeSkeleton();
  const animations = all.map(({ name, times, frames }) => {
    const n = times.length;
    // The bound is rounded to 32 bits like the stored times, since glTF wants it to equal the
    // stored value exactly.
    const input = writer.addPlain(Float32Array.from(times), 'SCALAR', n, {
      min: [0],
      max: [Math.fround(times.at(-1)!)],
    });
    const samplers: Json[] = [];
    const channels: Json[] = [];
    const channel = (node: number, path: string, output: number) => {
      // The sampler's number is read before the sampler is added, so this push has to come first.
      channels.push({ sampler: samplers.length, target: { node, path } });
      samplers.push({ input, output });
    };
    for (const bone of skeleton) {
      let last = [0, 0, 0, 1];
      const values = frames.flatMap((frame) => {
        const q = frame.turns.get(bone.name)!.toArray();
        // Neighbours on the same side, so that a reader takes the short way round.
        if (q.reduce((sum, v, i) => sum + v * last[i]!, 0) < 0) q.forEach((v, i) => (q[i] = -v));
        last = q;
        return q;
      });
      // Eight bytes a key: four components of 16 bits, matching the `SHORT` accessor below.
      const packed = MeshoptEncoder.encodeFilterQuat(Float32Array.from(values), n, 8, ROTATION_BITS);
      channel(
        bone.index,
        'rotation',
        writer.add(packed, n, 8, { type: 'VEC4', componentType: SHORT, normalized: true }, 'QUATERNION'),
      );
    }
    const places = Float32Array.from(frames.flatMap((frame) => frame.hips.toArray()));
    channel(0, 'translation', writer.addPlain(places, 'VEC3', n));
    return { name, channels, samplers };
  });
  return writer.finish([], {
    scene: 0,
    scenes: [{ nodes: [0] }],
    nodes: boneNodes(skeleton, 1, 0),
    animations,
  });
}
