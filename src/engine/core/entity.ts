import type { Component, ComponentClass } from './component';
import type { EventMap } from './emitter';
import type { Engine } from './engine';
import type { Paint } from './paint';
import type { PointerEvents } from './pointer';
import { Spatial } from './spatial';
import type { Vector } from './vector';
import {
  linkObject,
  objectMaker,
  setOwner,
  unlinkObject,
  type VisualGeometry,
  type VisualMaterial,
  type VisualObject,
} from './visual';

export interface EntityEvents extends PointerEvents {
  mounted: [];
  unmounted: [];
  destroyed: [];
}

/** Runs once a step for the entity it was added to. */
export type Behaviour<T extends Entity = Entity> = (entity: T, delta: number, time: number) => void;

let unnamed = 0;

/**
 * A thing in the world: a place in the tree, a transform, and whatever components and behaviours it was
 * given. It takes part in the world (is found by its id, updated and drawn) while its tree hangs on an engine.
 */
export class Entity<E extends EntityEvents & EventMap<E> = EntityEvents> extends Spatial<E> {
  static readonly classId: string = 'Entity';

  readonly id: string;
  parent: Entity | null = null;
  readonly children: Entity[] = [];
  /** The engine this entity's tree hangs on. */
  engine: Engine | null = null;

  /** Drawing order of flat things: the layer first, then the depth, then what stands further in front. */
  layer = 0;
  depth = 0;
  /** Children are placed on an isometric ground. */
  isometricMounts = false;
  /** The room it takes round its place: along x and y of the ground, and upwards. Outlines show it. */
  bounds: Readonly<Vector> | null = null;
  /** The 3D object keeps its own rotation. */
  rotateOverride = false;
  /** Already on the engine's list of entities that moved since the last drawing. */
  touched = false;

  /** Place on the engine's list of those with something to do; -1 is none. */
  turn = -1;

  private visible = true;
  private opaque = 1;
  private look: Paint | null = null;
  private object: VisualObject | null = null;
  private cover: VisualMaterial | null = null;
  private components: Component[] | null = null;
  private behaviours: readonly Behaviour[] | null = null;
  private cleanups: (() => void)[] | null = null;
  private gone = false;

  constructor(id?: string) {
    super();
    this.id = id ?? `entity-${(unnamed += 1)}`;
  }

  /**
   * Once a step, when a class has it.
   *
   * @param delta Milliseconds since the last step.
   * @param time The engine's time, in milliseconds.
   */
  update?(delta: number, time: number): void;

  // ---- the tree

  /**
   * Hangs the entity, with everything on it, on another one. Its place counts from there.
   *
   * @example
   * const hat = new Entity('hat').mount(cat).translateTo(0, 0, 1);
   */
  mount(parent: Entity): this {
    if (this.gone) throw new Error(`${this.id} was destroyed and can't be mounted`);
    for (let above: Entity | null = parent; above; above = above.parent) {
      if (above === this.self) throw new Error(`${this.id} can't be mounted on its own child`);
    }
    if (this.parent) this.unMount();
    this.parent = parent;
    parent.children.push(this.self);
    if (this.object && parent.object) linkObject(parent.object, this.object);
    try {
      if (parent.engine) this.enter(parent.engine);
    } catch (error) {
      this.unMount();
      throw error;
    }
    return this;
  }

  /** Takes it out of the tree. It can be mounted again, unlike after `destroy`. */
  unMount(): this {
    const { parent } = this;
    if (!parent) return this;
    if (this.engine) this.leave();
    if (this.object && parent.object) unlinkObject(parent.object, this.object);
    parent.children.splice(parent.children.lastIndexOf(this.self), 1);
    this.parent = null;
    return this;
  }

  /** Takes the entity and everything on it out of the world for good. */
  destroy(): void {
    if (this.gone) return;
    this.gone = true;
    while (this.children.length > 0) this.children[this.children.length - 1]!.destroy();
    this.unMount();
    while (this.components?.length) this.components.pop()!.destroy();
    this.behaviours = null;
    this.self.emit('destroyed');
    for (const cleanup of this.cleanups ?? []) cleanup();
    this.cleanups = null;
    this.silence();
  }

  get destroyed(): boolean {
    return this.gone;
  }

  /** Runs when the entity is destroyed: `entity.keep(() => other.off(handle))`. */
  keep(cleanup: () => void): void {
    (this.cleanups ??= []).push(cleanup);
  }

  // ---- the place

  /**
   * To the centre of a tile of the map this entity stands on.
   *
   * @param x Column, from 0.
   * @param y Row, from 0.
   * @param z Height, in tiles.
   */
  translateToTile(x: number, y: number, z = 0): this {
    let ground: Entity | null = this.parent;
    while (ground && !ground.tile) ground = ground.parent;
    if (!ground?.tile) throw new Error(`${this.id} stands on no tile map`);
    const { width, height } = ground.tile;
    return this.translateTo((x + 0.5) * width, (y + 0.5) * height, z * height);
  }

  /** The size of one tile, on entities that are a tile map. */
  get tile(): { readonly width: number; readonly height: number } | null {
    return null;
  }

  // ---- what is seen

  hide(): void {
    this.visible = false;
    if (this.object) this.object.visible = false;
  }

  show(): void {
    this.visible = true;
    if (this.object) this.object.visible = true;
  }

  get hidden(): boolean {
    return !this.visible;
  }

  /** Of flat things, 0 to 1; those mounted on this one fade with it. */
  get opacity(): number {
    return this.opaque;
  }

  set opacity(value: number) {
    this.opaque = Math.min(1, Math.max(0, value));
  }

  /** A picture or text drawn where this entity stands. */
  get paint(): Paint | null {
    return this.look;
  }

  set paint(paint: Paint | null) {
    const before = this.look;
    this.look = paint;
    if (!before !== !paint) this.engine?.setPainted(this.self, !!paint);
  }

  /** With an argument makes it this entity's 3D object, null takes it away. Returns the 3D object. */
  model(object?: VisualObject | null): VisualObject | null {
    if (object === undefined || object === this.object) return this.object;
    if (this.object) {
      this.linkObjects(unlinkObject);
      setOwner(this.object, null);
    }
    this.object = object;
    if (object) {
      setOwner(object, this.self);
      this.linkObjects(linkObject);
      object.visible = this.visible;
      this.touch();
    }
    return object;
  }

  material(): VisualMaterial | null;
  material(material: VisualMaterial): this;
  material(material?: VisualMaterial): this | VisualMaterial | null {
    if (!material) return this.cover;
    this.cover = material;
    return this;
  }

  /** With a geometry makes the 3D object a mesh of it, in this entity's material. */
  mesh(): VisualObject | null;
  mesh(geometry: VisualGeometry): this;
  mesh(geometry?: VisualGeometry): this | VisualObject | null {
    if (!geometry) return this.object;
    const made = objectMaker()?.mesh(geometry, this.cover);
    if (made) this.model(made);
    return this;
  }

  // ---- components and behaviours

  /**
   * Gives the entity a part, which it then holds under the class's `componentId`.
   *
   * @param options What the component's constructor takes after the entity.
   * @example
   * const path = cat.addComponent(Path, ground);
   * if (path.add(5, 3)) path.start();
   */
  addComponent<C extends Component, O extends unknown[]>(kind: ComponentClass<C, O>, ...options: O): C {
    const id = kind.componentId;
    const members = this as unknown as Record<string, unknown>;
    if (members[id] != null) throw new Error(`${this.id} already has a member "${id}"`);
    const component = new kind(this.self, ...options);
    members[id] = component;
    (this.components ??= []).push(component);
    this.engine?.activate(this.self);
    return component;
  }

  /** The component of that class, or of one that extends it. */
  component<C extends Component>(kind: ComponentClass<C>): C | null {
    return (this.components?.find((component) => component instanceof kind) as C | undefined) ?? null;
  }

  /** Destroys the component, named by its class or by its id. */
  removeComponent(kind: ComponentClass | string): void {
    const id = typeof kind === 'string' ? kind : kind.componentId;
    const members = this as unknown as Record<string, unknown>;
    const at = this.components?.indexOf(members[id] as Component) ?? -1;
    if (at < 0) return;
    const [component] = this.components!.splice(at, 1);
    members[id] = undefined;
    component!.destroy();
    if (!this.lively) this.engine?.deactivate(this.self);
  }

  /**
   * Runs a function in each step, until `removeBehaviour` or the entity's end.
   *
   * @param behaviour Gets the entity, the milliseconds since the last step, and the engine's time.
   * @example
   * cat.addBehaviour((cat, delta) => cat.rotateBy(0, 0, delta / 1000));
   */
  addBehaviour(behaviour: Behaviour<this>): void {
    this.behaviours = [...(this.behaviours ?? []), behaviour as Behaviour];
    this.engine?.activate(this.self);
  }

  removeBehaviour(behaviour: Behaviour<this>): void {
    this.behaviours = this.behaviours?.filter((other) => other !== behaviour) ?? null;
    if (!this.lively) this.engine?.deactivate(this.self);
  }

  /** Whether there is anything to run each step. */
  get lively(): boolean {
    return !!(this.update || this.components?.length || this.behaviours?.length);
  }

  /** One step of this entity alone. The engine calls it. */
  live(delta: number, time: number): void {
    this.update?.(delta, time);
    const { components, behaviours } = this;
    if (components) for (let i = 0; i < components.length; i += 1) components[i]?.update?.(delta, time);
    if (behaviours) for (let i = 0; i < behaviours.length; i += 1) behaviours[i]!(this.self, delta, time);
  }

  /** Tells the renderer (and whoever streams) that the transform is another one. */
  touch(): void {
    if (this.touched || !this.engine) return;
    this.touched = true;
    this.engine.moved.push(this.self);
  }

  /** This entity seen without its own events, as the tree and the engine hold it. */
  protected get self(): Entity {
    return this as unknown as Entity;
  }

  private linkObjects(link: typeof linkObject): void {
    const { object, parent, children } = this;
    if (!object) return;
    if (parent?.object) link(parent.object, object);
    for (const child of children) if (child.object) link(object, child.object);
  }

  private enter(engine: Engine): void {
    engine.admit(this.self);
    this.engine = engine;
    if (this.look) engine.setPainted(this.self, true);
    if (this.lively) engine.activate(this.self);
    this.touch();
    for (let i = 0; i < this.children.length; i += 1) this.children[i]!.enter(engine);
    this.self.emit('mounted');
  }

  private leave(): void {
    const { engine } = this;
    if (!engine) return;
    for (let i = this.children.length - 1; i >= 0; i -= 1) this.children[i]!.leave();
    this.self.emit('unmounted');
    engine.dismiss(this.self);
    this.engine = null;
    this.touched = false;
  }
}
