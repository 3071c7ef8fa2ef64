import { Camera } from './camera';
import { Entity } from './entity';
import type { Scene } from './scene';

/** A view of one scene through its own camera. Mount it on the engine. */
export class Viewport extends Entity {
  static override readonly classId: string = 'Viewport';
  readonly camera: Camera;
  /** In canvas pixels. The renderer keeps it at the canvas's size while `autoSize` is set. */
  width = 0;
  height = 0;
  autoSize = true;
  private shown: Scene | null = null;

  /** @param flat Sees a flat world from above, without perspective. */
  constructor(id?: string, flat = false) {
    super(id);
    this.camera = new Camera(flat).mount(this);
    this.on('mounted', () => {
      const viewports = this.engine!.viewports;
      viewports.push(this);
      viewports.sort((a, b) => a.depth - b.depth);
    });
    this.on('unmounted', () => {
      const viewports = this.engine!.viewports;
      viewports.splice(viewports.indexOf(this), 1);
    });
  }

  get scene(): Scene | null {
    return this.shown?.parent === this.self ? this.shown : null;
  }

  /** The scene hangs on the viewport that shows it. */
  set scene(scene: Scene | null) {
    if (scene === this.shown) return;
    this.shown?.unMount();
    this.shown = scene;
    scene?.mount(this);
  }
}
