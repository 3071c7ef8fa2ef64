import type { Camera, Mesh, Object3D, Scene } from 'three';
import type { TransformControls } from 'three/examples/jsm/controls/TransformControls.js';
import type { Client } from '../client/client';
import type { End } from '../client/part';

/** Smaller than the library makes them, but for fingers. */
const size = () => (matchMedia('(pointer: coarse)').matches ? 1.2 : 0.75);

/** Handles on an object in the world, by which the pointer moves, turns and scales it. */
export class Handles {
  private readonly leave: End;

  private constructor(
    private readonly controls: TransformControls,
    { pointer, editing }: Client,
  ) {
    // They listen to the page themselves: a press on them is nobody else's.
    const leave = pointer.add<Handles>('handles', {
      find: () => (controls.axis === null ? undefined : this),
      press: () => ({}),
    });
    editing.handles.add(this);
    this.leave = () => {
      leave();
      editing.handles.delete(this);
    };
  }

  /** Few people ever need them: they are fetched when somebody does. */
  static async on(
    client: Client,
    object: Object3D,
    changed?: () => void,
    /** The pointer has let them go, after so many milliseconds. */
    done?: (held: number) => void,
  ): Promise<Handles> {
    const { TransformControls } = await import('three/examples/jsm/controls/TransformControls.js');
    const controls = new TransformControls(client.vp1.camera.model() as Camera, client.display.canvas);
    controls.setSize(size());
    controls.attach(object);
    if (changed) controls.addEventListener('objectChange', changed);
    let pressedAt = 0;
    controls.addEventListener('mouseDown', () => (pressedAt = performance.now()));
    controls.addEventListener('mouseUp', () => done?.(performance.now() - pressedAt));
    (client.mainScene.model() as Scene).add(controls.getHelper());
    return new Handles(controls, client);
  }

  get isDragged(): boolean {
    return this.controls.dragging;
  }

  set mode(mode: 'translate' | 'rotate' | 'scale') {
    this.controls.setMode(mode);
  }

  release(): void {
    const helper = this.controls.getHelper();
    helper.removeFromParent();
    this.controls.disconnect();
    // Their materials stay: giving them back would have all shaders made anew for the next thing that is clicked.
    helper.traverse((part) => (part as Partial<Mesh>).geometry?.dispose());
    this.leave();
  }
}
