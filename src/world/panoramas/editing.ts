import { Group, Vector3, type Camera, type Object3D, type Scene } from 'three';
import type { Client } from '../client/client';
import type { End } from '../client/part';
import { Handles } from '../editing/handles';
import type { PanoramaPhoto } from './panorama-photo';
import type { Panoramas } from './panoramas';
import type { TransitionObject } from './transition-object';

/** Metres before the user's eyes: there are the handles of a picture, whose own middle is the user. */
const AHEAD = 4;

/** What the user has taken hold of. */
interface Hold {
  handles: Handles;
  /** The keys choose between moving, turning and scaling it. */
  moves: boolean;
  /** Leaves it as it was taken. */
  drop(): void;
  /** Has its present state stored. */
  store(): void;
}

/** Turns the picture around the user. */
async function holdPicture(client: Client, panoramas: Panoramas): Promise<Hold> {
  const picture = panoramas.current!;
  const { sphere, idx } = picture;
  const camera = client.vp1.camera.model() as Camera;
  const grip = new Group();
  grip.quaternion.copy(sphere.quaternion);
  grip.position.copy(camera.position).addScaledVector(camera.getWorldDirection(new Vector3()), AHEAD);
  (client.mainScene.model() as Scene).add(grip);
  const handles = await Handles.on(client, grip, () => sphere.quaternion.copy(grip.quaternion));
  handles.mode = 'rotate';
  return {
    handles,
    moves: false,
    drop() {
      grip.removeFromParent();
      picture.turnTo(picture.record);
    },
    store() {
      const { x, y, z } = sphere.rotation;
      const rotation = { x, y, z };
      panoramas.edit(({ r: _, ...record }) => ({ ...record, rotate: rotation }));
      client.postMessage('updatePanorama', { param: { panorama: idx, rotation } });
    },
  };
}

/** Moves, turns or scales a marker, as the keys say. */
async function holdMarker(client: Client, panoramas: Panoramas, marker: TransitionObject): Promise<Hold> {
  const object = marker.model() as Object3D & { overridePosition?: boolean };
  // Its entity leaves it alone meanwhile.
  object.overridePosition = true;
  const before = object.quaternion.clone();
  const handles = await Handles.on(client, object);
  handles.mode = client.editing.mode;
  return {
    handles,
    moves: true,
    drop() {
      object.overridePosition = false;
      marker.touch();
    },
    store() {
      const { position: at, scale } = object;
      const turn = object.quaternion.equals(before) ? object.rotation : marker.lookOf(object);
      const { pose } = client;
      const position = { x: at.x - pose.at.x, y: at.y - pose.at.y, z: at.z - pose.at.z };
      const rotation = { x: turn.x, y: turn.y, z: -turn.z };
      const size = { x: scale.x, y: scale.y, z: scale.z };
      const { idx, nextAngle } = marker.position;
      panoramas.editMarker(marker, { position, rotation, scale: size });
      client.postMessage('updateTransition', {
        param: { panorama: panoramas.current!.idx, idx, position, rotation, scale: size, nextAngle },
      });
    },
  };
}

/**
 * Whoever looks after the room turns its pictures and moves their markers in place: a click with Shift takes hold of
 * what lies under the pointer, another one stores it.
 */
export function editInPlace(client: Client, panoramas: Panoramas): End {
  const { pointer, editing, room, visit } = client;
  let hold: Hold | undefined;
  let isBusy = false;
  let hasLeft = false;

  const take = async (marker?: TransitionObject) => {
    isBusy = true;
    const { current } = panoramas;
    try {
      hold = await (marker ? holdMarker(client, panoramas, marker) : holdPicture(client, panoramas));
    } catch (error) {
      console.error('The handles could not be had.', error);
    }
    isBusy = false;
    if (current !== panoramas.current || hasLeft || marker?.destroyed) return letGo();
    const taken = hold;
    // Somebody else may take the way away meanwhile.
    marker?.keep(() => hold === taken && letGo());
  };
  const letGo = () => {
    hold?.handles.release();
    hold?.drop();
    hold = undefined;
  };

  const unregister = pointer.add<TransitionObject | PanoramaPhoto>('handles', {
    find({ shiftKey }) {
      const mayEdit = shiftKey && !isBusy && room.mayEdit;
      return mayEdit ? (panoramas.pointed ?? panoramas.current) : undefined;
    },
    click: (one) => touch(one === panoramas.current ? undefined : (one as TransitionObject)),
  });
  const touch = (marker?: TransitionObject) => {
    hold?.store();
    if (hold) letGo();
    else void take(marker);
  };
  const takeSign = (marker: TransitionObject, { shiftKey }: MouseEvent) => {
    if (!shiftKey || !room.mayEdit) return false;
    if (!isBusy) touch(marker);
    return true;
  };
  panoramas.editors.add(takeSign);
  const changed = editing.on('mode', (mode) => {
    if (hold?.moves) hold.handles.mode = mode;
  });
  const left = visit.on('space', letGo);

  return () => {
    letGo();
    hasLeft = true;
    panoramas.editors.delete(takeSign);
    unregister();
    editing.off(changed);
    visit.off(left);
  };
}
