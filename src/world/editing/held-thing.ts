import { Group, type Scene } from 'three';
import type { Client } from '../client/client';
import type { End } from '../client/part';
import type { ItemEntity } from '../items/item-entity';
import { Handles } from './handles';

/** The thing whose editor is open, with handles to move, turn and scale it. Letting them go stores where it is. */
export async function holdThing(client: Client, thing: ItemEntity): Promise<End> {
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
  const store = () => {
    const { x, y, z } = thing.translation;
    const { x: rx, y: ry, z: rz } = thing.rotation;
    const { x: sx, y: sy, z: sz } = thing.scale;
    const pose = { position: { x, y, z }, rotation: { x: rx, y: ry, z: rz }, scale: { x: sx, y: sy, z: sz } };
    client.postMessage('poseItem', { objectId: thing.objectId, ...pose });
  };
  follow();
  (client.mainScene.model() as Scene).add(grip);
  const handles = await Handles.on(client, grip, lead, store);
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
