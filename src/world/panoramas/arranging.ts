/*
 * Lets the user arrange the markers and the turn of a panorama as the editor's current task says.
 * `arrangePictures` follows the tasks and registers the pointer and marker handlers only while one
 * concerns 'ways'; `Tasks` translates gestures into changes of the scene. During a drag only the
 * scene changes, and the result is posted on release. Positions on the floor are relative to the
 * user's feet, whereas the camera works in the world's coordinates.
 */
import { MathUtils, Raycaster, Vector2, Vector3, type Camera, type PerspectiveCamera } from 'three';
import type { ArrangeTask } from '../../bridge/to-world';
import type { Point3 } from '../../model/geometry';
import { sameSpace } from '../../model/same-space';
import { pointOf } from '../../model/spacial';
import type { Client } from '../client/client';
import type { End } from '../client/part';
import type { Hold, Pointable } from '../client/pointer';
import { turn, yawTo } from '../control/yaw';
import { pointOnFloor } from './floor-point';
import type { Panoramas } from './panoramas';
import type { TransitionObject } from './transition-object';

/** Radians beside the middle of the view. */
const IN_VIEW = 0.4;
const UP = new Vector3(0, 0, 1);

/** What the editor of pictures has its user do here: choose markers, drag them about, put a new one, turn the picture. */
export function arrangePictures(client: Client, panoramas: Panoramas): End {
  const { inbox, visit, pointer, editing } = client;
  const tasks = new Tasks(client, panoramas);
  let leave: End | undefined;

  const begin = () => {
    // Answers true, as the editor in `editing.ts` does for a click it has taken for itself.
    const choose = (marker: TransitionObject) => {
      tasks.tell(marker);
      return true;
    };
    panoramas.editors.add(choose);
    document.body.classList.add('arrangesPictures');
    const here = () => client.postMessage('arranged', { param: { does: 'here', space: visit.mySpace } });
    const moved = visit.on('space', here);
    const unregister = pointer.add('handles', tasks.pointable);
    // The listener tells only of later changes, so the present space is told once here.
    here();
    leave = () => {
      panoramas.editors.delete(choose);
      document.body.classList.remove('arrangesPictures');
      visit.off(moved);
      unregister();
      tasks.take(undefined);
      leave = undefined;
    };
  };
  const take = (task: ArrangeTask | undefined) => {
    if (task?.of !== 'ways') return leave?.();
    // Comes before `begin`, so the pointer handlers find a task as soon as they are registered.
    tasks.take(task);
    if (!leave) begin();
  };
  const asked = editing.on('arrange', take);
  // A task may have been set before the listener was there.
  take(editing.task);
  const ends = [
    () => editing.off(asked),
    inbox.take('askLook', () =>
      client.postMessage('arranged', { param: { does: 'looks', angle: client.view.cameraAngleX } }),
    ),
    () => leave?.(),
  ];
  return () => ends.forEach((end) => end());
}

class Tasks {
  private task: ArrangeTask | undefined;
  private readonly ray = new Raycaster();

  constructor(
    private readonly client: Client,
    private readonly panoramas: Panoramas,
  ) {}

  readonly pointable: Pointable<TransitionObject | object> = {
    find: ({ x, y, by }) => {
      const { task, panoramas } = this;
      // Fingers don't point before they tap.
      if (task?.does === 'place' && by !== 'finger') panoramas.sketch(this.floorAt(x, y, 0));
      // Placing and turning work on the picture as a whole; without a task nothing is found.
      if (task?.does !== 'choose') return task && panoramas.current;
      return panoramas.named(x, y) ?? panoramas.pointed;
    },
    // A press while placing returns no hold, which leaves the point to `click`.
    press: (one, { x, y }) => {
      if (this.task?.does === 'turn') return this.turnPicture();
      return this.task?.does === 'choose' ? this.drag(one as TransitionObject, x, y) : undefined;
    },
    click: (one, { x, y }) => {
      if (this.task?.does === 'place') {
        const position = this.floorAt(x, y, 0);
        this.client.postMessage('arranged', { param: { does: 'placed', position } });
      } else if (this.task?.does === 'choose') this.tell(one as TransitionObject);
    },
  };

  take(task: ArrangeTask | undefined): void {
    // Compared before the task is replaced: the same marker sent again must not swing the view.
    const isOther = task?.chosen !== this.task?.chosen;
    this.task = task;
    this.panoramas.sketch(undefined);
    const chosen = this.panoramas.choose(task?.chosen);
    if (isOther && chosen) this.lookAt(chosen);
  }

  tell({ target }: TransitionObject): void {
    this.client.postMessage('arranged', { param: { does: 'chosen', chosen: target.id } });
  }

  private lookAt(marker: TransitionObject): void {
    const { pose, view } = this.client;
    const aside = turn(view.cameraAngleX, yawTo(pose.at, marker.translation));
    // With 0.3 radians aside the view stays; with 0.5 it turns by the whole 0.5, which centres the
    // marker.
    if (Math.abs(aside) > IN_VIEW) view.cameraAngleX += aside;
  }

  /** The marker goes over the floor with the pointer, by the point where it was taken. */
  private drag(marker: TransitionObject, x: number, y: number): Hold {
    const { panoramas, client } = this;
    const { target } = marker;
    const seen = this.onCanvas(marker.translation);
    // A marker seen at 310, 200 and taken at 300, 190 keeps an offset of 10, 10. With the pointer
    // at 350, 190 its place is sought under 360, 200, so it doesn't jump at the first move.
    const [aside, below] = [seen.x - x, seen.y - y];
    let moved = false;
    // Somebody else's edit may have the markers made anew meanwhile.
    const held = () => panoramas.markers.find((one) => sameSpace(one.target.id, target.id));
    marker.isHeld = true;
    return {
      move: (gesture) => {
        const now = held();
        if (!now) return;
        moved = now.isHeld = true;
        // The marker's own height is kept: the pointer's ray is met with a level at that height,
        // not with the floor itself.
        const { z } = pointOf(now.position);
        const to = this.floorAt(gesture.x + aside, gesture.y + below, z);
        // The spread keeps the other fields of the way, such as `idx` and `nextAngle`, which
        // `release` needs.
        now.updateTransition({ ...now.position, ...to });
      },
      release: () => {
        const now = held();
        if (now) now.isHeld = false;
        // A press without movement changes nothing, so nothing is stored.
        if (!now || !moved) return;
        const { position: way, rotation: angles, scale } = now;
        const pose = {
          position: pointOf(way),
          rotation: { x: angles.x, y: angles.y, z: angles.z },
          scale: { x: scale.x, y: scale.y, z: scale.z },
        };
        client.postMessage('updateTransition', {
          param: { panorama: panoramas.current!.idx, idx: way.idx, nextAngle: way.nextAngle ?? 0, ...pose },
        });
        this.tell(now);
      },
    };
  }

  private turnPicture(): Hold {
    const { client, panoramas } = this;
    // Taken at the press, so that `release` stores the turn under the picture it was made on, even
    // if another has become current.
    const { idx, sphere } = panoramas.current!;
    return {
      // Whichever way its angles lie, it turns about the upright axis.
      move: (_gesture, x) => void sphere.rotateOnWorldAxis(UP, -x * this.perPixel),
      release() {
        const { x, y, z } = sphere.rotation;
        client.postMessage('updatePanorama', { param: { panorama: idx, rotation: { x, y, z } } });
      },
    };
  }

  /** Radians in the middle of the view: what is dragged stays under the pointer. */
  private get perPixel(): number {
    const { vp1, display } = this.client;
    const { fov, zoom } = vp1.camera.model() as PerspectiveCamera;
    // With a field of view of 90 degrees, zoom 1 and a canvas 1000 pixels high this is 0.002, so
    // 100 pixels turn the picture by 0.2 radians.
    return (2 * Math.tan(MathUtils.degToRad(fov / 2))) / zoom / display.canvas.clientHeight;
  }

  /** The floor under a point of the canvas, as seen from the user's feet. */
  private floorAt(x: number, y: number, height: number): Point3 {
    const { vp1, display, pose } = this.client;
    const { clientWidth, clientHeight } = display.canvas;
    // Pixels become the camera's range from -1 to 1, with y upwards: on a canvas of 800 by 600 the
    // corner 0, 0 becomes -1, 1 and the middle 0, 0.
    const point = new Vector2((x / clientWidth) * 2 - 1, 1 - (y / clientHeight) * 2);
    this.ray.setFromCamera(point, vp1.camera.model() as Camera);
    const { origin, direction } = this.ray.ray;
    // Cloned because `sub` changes the vector it is called on, here the ray's own origin.
    return pointOnFloor(origin.clone().sub(pose.at), direction, height);
  }

  private onCanvas({ x, y, z }: Readonly<Point3>): { x: number; y: number } {
    const { vp1, display } = this.client;
    const seen = new Vector3(x, y, z).project(vp1.camera.model() as Camera);
    const { clientWidth, clientHeight } = display.canvas;
    // The reverse of the conversion in `floorAt`: a projected y of 0.5 on a height of 600 is pixel
    // 150.
    return { x: ((seen.x + 1) / 2) * clientWidth, y: ((1 - seen.y) / 2) * clientHeight };
  }
}
