import { IntervalClock, type Clock } from './clock';
import { Entity, type EntityEvents } from './entity';
import { Input } from './input';
import { Textures } from './textures';
import type { Viewport } from './viewport';

/** Draws the world at the end of each step. */
export interface Painter {
  draw(engine: Engine): void;
}

export interface EngineEvents extends EntityEvents {
  started: [];
  stopped: [];
  /** Everything has been updated, nothing drawn yet; `moved` holds who moved. */
  stepped: [delta: number, time: number];
}

/** A class that can be made by its name, as the game server's stream does. */
export interface EntityClass<D = never> {
  readonly classId: string;
  new (data: D): Entity;
}

/**
 * One world: the root of its tree, its clock, and the lists that spare a step the walk over everything.
 * Several engines live side by side, as rooms on a server do.
 */
export class Engine extends Entity<EngineEvents> {
  static override readonly classId = 'Engine';

  clock: Clock = new IntervalClock();
  painter: Painter | null = null;
  readonly textures = new Textures();
  readonly input = new Input();

  /** The time of the current step, in milliseconds. */
  time = 0;
  /** A page that slept goes on where it was instead of leaping ahead: no step counts for more than this. */
  longestStep = 250;
  steps = 0;

  /** Who moved since the last drawing. Whoever left the world meanwhile may still be among them. */
  readonly moved: Entity[] = [];
  /** Who has a picture or text to show, and a number that rises when somebody joins or leaves them. */
  readonly painted = new Set<Entity>();
  paintedVersion = 0;
  /** In drawing order. */
  readonly viewports: Viewport[] = [];

  private readonly classes = new Map<string, EntityClass>();
  private readonly entities = new Map<string, Entity>();
  /** Only those with something to do, parents before their children. A null is someone who left. */
  private readonly active: (Entity | null)[] = [];
  private left = 0;
  private readonly faulty = new WeakSet<Entity>();
  private running = false;

  constructor() {
    super('engine');
    this.engine = this as Engine;
  }

  // ---- classes and entities by name

  /**
   * Makes a class known by its `classId`, so that `create` can make it.
   *
   * @example
   * engine.define(Cat);
   * engine.create('Cat', 'Tom').mount(ground);
   */
  define(kind: EntityClass): void {
    if (this.classes.has(kind.classId)) throw new Error(`the class "${kind.classId}" is already defined`);
    this.classes.set(kind.classId, kind);
  }

  defines(classId: string): boolean {
    return this.classes.has(classId);
  }

  /**
   * Makes an entity of a class that was defined. It still has to be mounted.
   *
   * @param classId The class's `classId`.
   * @param data What its constructor takes.
   */
  create(classId: string, data: unknown): Entity {
    const kind = this.classes.get(classId);
    if (!kind) throw new Error(`the class "${classId}" is not defined`);
    return new kind(data as never);
  }

  /** The entity with this id, while its tree hangs on the engine. */
  find(id: string): Entity | null {
    return this.entities.get(id) ?? null;
  }

  // ---- time

  /** Starts the clock. A page whose own loop calls `step` leaves it off. */
  start(): void {
    if (this.running) return;
    this.running = true;
    this.time = 0;
    this.clock.start((time) => this.step(time));
    this.emit('started');
  }

  stop(): void {
    if (!this.running) return;
    this.running = false;
    this.clock.stop();
    this.emit('stopped');
  }

  /**
   * One step of the whole world, its drawing included.
   *
   * @param time Milliseconds, from a clock that never goes back.
   * @example
   * renderer.setAnimationLoop((time) => engine.step(time));
   */
  step(time: number): void {
    const delta = this.time === 0 ? 0 : Math.min(Math.max(0, time - this.time), this.longestStep);
    this.time = time;
    this.steps += 1;
    const { active } = this;
    // Who joins during a step begins with the next one.
    for (let i = 0, { length } = active; i < length; i += 1) {
      const entity = active[i];
      if (entity) this.liveSafely(entity, delta, time);
    }
    if (this.left > 0) this.closeRanks();
    for (const viewport of this.viewports) viewport.camera.track(delta);
    this.emit('stepped', delta, time);
    this.painter?.draw(this);
    for (const entity of this.moved) entity.touched = false;
    this.moved.length = 0;
  }

  // ---- what entities tell their engine

  admit(entity: Entity): void {
    if (this.entities.has(entity.id)) throw new Error(`there is already an entity "${entity.id}"`);
    this.entities.set(entity.id, entity);
  }

  dismiss(entity: Entity): void {
    this.entities.delete(entity.id);
    this.setPainted(entity, false);
    this.deactivate(entity);
  }

  setPainted(entity: Entity, painted: boolean): void {
    if (this.painted.has(entity) === painted) return;
    if (painted) this.painted.add(entity);
    else this.painted.delete(entity);
    this.paintedVersion += 1;
  }

  activate(entity: Entity): void {
    if (entity.turn >= 0) return;
    entity.turn = this.active.push(entity) - 1;
  }

  deactivate(entity: Entity): void {
    if (entity.turn < 0) return;
    this.active[entity.turn] = null;
    entity.turn = -1;
    this.left += 1;
  }

  /** One entity's fault is reported once and spares the others. */
  private liveSafely(entity: Entity, delta: number, time: number): void {
    try {
      entity.live(delta, time);
    } catch (error) {
      if (this.faulty.has(entity)) return;
      this.faulty.add(entity);
      console.error(`${entity.id} failed in its step`, error);
    }
  }

  private closeRanks(): void {
    const { active } = this;
    let kept = 0;
    for (const entity of active) {
      if (!entity) continue;
      entity.turn = kept;
      active[kept] = entity;
      kept += 1;
    }
    active.length = kept;
    this.left = 0;
  }
}
