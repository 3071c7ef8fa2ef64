import { Entity } from './entity';
import { objectMaker } from './visual';

/** A root of things to draw; scenes may stand in scenes. */
export class Scene extends Entity {
  static override readonly classId: string = 'Scene';
  /** Lies on the screen instead of in the world: its places are canvas pixels from the upper left corner. */
  ignoreCamera = false;

  constructor(id?: string) {
    super(id);
    this.model(objectMaker()?.scene());
  }
}
