import { Group, type Scene } from 'three';
import type { Client } from '../client/client';
import type { End } from '../client/part';
import type { ItemEntity } from '../items/item-entity';
import { Handles } from './handles';

/** Handles to move, turn and scale a thing: that of the open editor, where letting them go stores its place, or another. */
export async function holdThing(
  client: Client,
  thing: ItemEntity,
  done: (held: number) => void = () => storePlace(client, thing),
): Promise<End> {
  const grip = new Group();
  client.editing.held = thing.objectId;
  thing.rest();
  const follow = () => {
    const { translation: at, rotation: turn, scale } = thing;
    grip.position.set(at.x, at.y, at.z);
    // The z rotation turns the other way in the 3D world.
    grip.rotation.set(turn.x, turn.y, -turn.z);
    grip.scale.set(scale.x, scale.y, scale.z);
  };
  const lead = () => {
    const { position: at, rotation: turn, scale } = grip;
    thing.translateTo(at.x, at.y, at.z);
    thing.rotateTo(turn.x, turn.y, -turn.z);
    thing.scaleTo(scale.x, scale.y, scale.z);
  };
  follow();
  (client.mainScene.model() as Scene).add(grip);
  const handles = await Handles.on(client, grip, lead, done);
  handles.mode = client.editing.mode;
  const mode = client.editing.on('mode', (next) => (handles.mode = next));
  // Whatever is said about it from elsewhere, the handles stay on it.
  const changed = client.things.on('changed', ({ objectId }) => {
    if (objectId === thing.objectId) follow();
  });
  return () => {
    client.editing.held = undefined;
    client.editing.off(mode);
    client.things.off(changed);
    handles.release();
    grip.removeFromParent();
  };
}

/** What moves by itself is no step of the user's, which they could take back. */
export function storePlace(
  client: Client,
  { objectId, translation, rotation, scale }: ItemEntity,
  byItself = false,
): void {
  const { x, y, z } = translation;
  const { x: rx, y: ry, z: rz } = rotation;
  const { x: sx, y: sy, z: sz } = scale;
  const pose = { position: { x, y, z }, rotation: { x: rx, y: ry, z: rz }, scale: { x: sx, y: sy, z: sz } };
  client.postMessage('poseItem', { objectId, ...pose, ...(byItself && { byItself }) });
}
