/*
 * Plays animation clips on a thing's model and fetches clips by a room's reference. Each call
 * makes its own mixer, which the engine's steps drive until the returned function is called. Clips
 * from the second function can be passed to the first in place of the model's own.
 */
import { AnimationMixer, LoopOnce, type AnimationClip } from 'three';
import type { ItemEntity } from '../../items/item-entity';
import type { Client } from '../../client/client';
import type { End } from '../../client/part';
import { mediaAddress } from '../../../model/media-reference';
import { safeUrl } from '../../../model/safe-url';
import { loadModel } from '../../rooms/model-loader';

/** Plays the movements that a thing's model brings, or one of the room's. Undefined when there is none. */
export function playModel(
  { engine }: Client,
  thing: ItemEntity,
  {
    once = false,
    from = 'start',
    clips,
  }: { once?: boolean; from?: 'start' | 'end'; clips?: readonly AnimationClip[] } = {},
): End | undefined {
  const shape = thing.model();
  const all = clips ?? shape?.animations ?? [];
  // Clips passed in still need a model to move, and an empty list counts as none.
  if (!shape || !all.length) return undefined;
  const mixer = new AnimationMixer(shape);
  for (const clip of all) {
    const action = mixer.clipAction(clip);
    // Without the clamp, a finished action would let go and the model would spring back to its
    // first pose.
    if (once) action.setLoop(LoopOnce, 1).clampWhenFinished = true;
    action.play();
  }
  // The longest clip sets the jump: with 1 and 2.5 seconds it is 2.5, and when played once the
  // shorter one rests clamped at its end.
  if (from === 'end') mixer.update(Math.max(...all.map(({ duration }) => duration)));
  const stepped = engine.on('stepped', (delta) => mixer.update(delta / 1000));
  const end = () => {
    engine.off(stepped);
    // Gives the model back the pose it had before the mixer took hold.
    mixer.stopAllAction();
  };
  thing.keep(end);
  return end;
}

/** One of the room's own movements, by its reference. */
export async function roomClips({ room }: Client, reference: string): Promise<readonly AnimationClip[]> {
  const address = safeUrl(mediaAddress(room, reference, 'animation'));
  if (!address) throw new Error(`there is no movement "${reference}".`);
  return (await loadModel(address)).animations;
}
