import { Emitter, type EventMap } from './emitter';
import type { Entity } from './entity';

/** What a component can emit when it says nothing else. */
export type NoEvents = Record<never, unknown[]>;

/**
 * A part that an entity can be given and that lives no longer than it. Each class has its `componentId`:
 * the entity holds the component as a member of that name.
 */
export abstract class Component<E extends EventMap<E> = NoEvents> extends Emitter<E> {
  static readonly componentId: string;

  constructor(readonly entity: Entity) {
    super();
  }

  /**
   * Once a step, after the entity's own `update`.
   *
   * @param delta Milliseconds since the last step.
   * @param time The engine's time, in milliseconds.
   */
  update?(delta: number, time: number): void;

  /** Free what the component took. Its listeners are dropped for it. */
  destroy(): void {
    this.silence();
  }
}

export interface ComponentClass<C extends Component = Component, O extends unknown[] = never[]> {
  readonly componentId: string;
  new (entity: Entity, ...options: O): C;
}
