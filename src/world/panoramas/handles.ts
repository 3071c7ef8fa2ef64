import type { Camera, Object3D, Scene } from 'three';
import type { TransformControls } from 'three/examples/jsm/controls/TransformControls.js';
import type { Client } from '../client/client';

/** Smaller than the library makes them. */
const SIZE = 0.75;

/** Handles on an object in the world, by which the pointer moves, turns and scales it. */
export class Handles {
  private constructor(
    private readonly client: Client,
    private readonly controls: TransformControls,
  ) {}

  /** Few people ever need them: they are fetched when somebody does. */
  static async on(client: Client, object: Object3D, changed?: () => void): Promise<Handles> {
    const { TransformControls } = await import('three/examples/jsm/controls/TransformControls.js');
    const controls = new TransformControls(client.vp1.camera.model() as Camera, client.display.canvas);
    controls.setSize(SIZE);
    controls.attach(object);
    controls.addEventListener('dragging-changed', ({ value }) => (client.view.holdsThing = Boolean(value)));
    if (changed) controls.addEventListener('objectChange', changed);
    (client.mainScene.model() as Scene).add(controls.getHelper());
    return new Handles(client, controls);
  }

  set mode(mode: 'translate' | 'rotate' | 'scale') {
    this.controls.setMode(mode);
  }

  /** The pointer is on one of them. */
  get isTouched(): boolean {
    return this.controls.axis !== null;
  }

  release(): void {
    this.controls.getHelper().removeFromParent();
    this.controls.dispose();
    this.client.view.holdsThing = false;
  }
}
