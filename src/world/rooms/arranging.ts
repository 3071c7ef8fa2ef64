import { Group, Vector3, type Camera } from 'three';
import type { ArrangeTask } from '../../bridge/to-world';
import { pointOf } from '../../model/spacial';
import type { Client } from '../client/client';
import type { End } from '../client/part';
import { Handles } from '../editing/handles';
import type { RoomScenery } from './scenery';

/** Metres before the user's eyes: a scene's own middle may be anywhere. */
const AHEAD = 4;
const CENTIMETRES = 100;

/** While a room's scenes are edited, the chosen one hangs on handles before the user. */
export function arrangeScenes(client: Client, scenery: RoomScenery): End {
  let letGo: End | undefined;
  /** Handles are fetched: by the time they are there, another scene may be in edit. */
  let turn = 0;
  const take = async (task: ArrangeTask | undefined) => {
    letGo?.();
    letGo = undefined;
    const now = (turn += 1);
    if (task?.of !== 'scenes' || task.chosen === undefined) return;
    const end = await holdScene(client, scenery, Number(task.chosen));
    if (now === turn) letGo = end;
    else end?.();
  };
  const asked = client.editing.on('arrange', (task) => void take(task));
  void take(client.editing.task);
  return () => {
    client.editing.off(asked);
    void take(undefined);
  };
}

async function holdScene(client: Client, scenery: RoomScenery, place: number): Promise<End | undefined> {
  const record = scenery.room.background3d?.[place];
  const scene = record && scenery.space(place);
  if (!scene) return undefined;
  const camera = client.vp1.camera.model() as Camera;
  const grip = new Group();
  grip.position.copy(camera.position).addScaledVector(camera.getWorldDirection(new Vector3()), AHEAD);
  scenery.root.add(grip);
  let from = grip.position.clone();
  let base = pointOf(scene.spaceData);
  const position = () => {
    const moved = (axis: 'x' | 'y' | 'z') =>
      Math.round((base[axis] + grip.position[axis] - from[axis]) * CENTIMETRES) / CENTIMETRES;
    return { x: moved('x'), y: moved('y'), z: moved('z') };
  };
  const store = () => {
    const at = position();
    client.postMessage('arranged', { param: { does: 'scene', place, position: at } });
    [base, from] = [at, grip.position.clone()];
  };
  const handles = await Handles.on(client, grip, () => scene.moveTo(position()), store);
  // The step was taken back, or somebody else has moved it: the handles go along, as does the user.
  const edited = client.visit.on('edited', ({ background3d }) => {
    if (!background3d || handles.isDragged) return;
    const at = pointOf(scene.spaceData);
    grip.position.add(new Vector3(at.x - base.x, at.y - base.y, at.z - base.z));
    [base, from] = [at, grip.position.clone()];
  });
  return () => {
    client.visit.off(edited);
    handles.release();
    grip.removeFromParent();
  };
}
