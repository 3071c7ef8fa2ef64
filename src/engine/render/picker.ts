import { Raycaster, Vector2, type Camera, type Intersection, type Object3D, type Ray } from 'three';
import { entityOf, type Engine, type Entity } from '../core';

export interface Pick {
  readonly entity: Entity;
  readonly hit: Intersection;
}

/**
 * Finds which 3D object the pointer is on: the nearest of those that were added, once a step however many ask.
 * `three.picker.add(door)`, then `three.picker.pick?.entity === door`.
 */
export class Picker {
  /** Aimed through the pointer whenever `pick` is read. */
  readonly raycaster = new Raycaster();
  /** A hand that points, in the pointer's place. */
  hand: Ray | null = null;
  private readonly entities = new Set<Entity>();
  private readonly objects: Object3D[] = [];
  private readonly hits: Intersection[] = [];
  private readonly point = new Vector2();
  private found: Pick | null = null;
  private step = -1;

  constructor(private readonly engine: Engine) {}

  /** The entity's 3D object can be hit from now on, until the entity is destroyed. */
  add(entity: Entity): void {
    if (this.entities.has(entity)) return;
    this.entities.add(entity);
    entity.keep(() => this.remove(entity));
  }

  remove(entity: Entity): void {
    this.entities.delete(entity);
  }

  some(isMeant: (entity: Entity) => boolean): boolean {
    for (const entity of this.entities) if (isMeant(entity)) return true;
    return false;
  }

  get pick(): Pick | null {
    if (this.step !== this.engine.steps) {
      this.step = this.engine.steps;
      this.found = this.search();
    }
    return this.found;
  }

  /** The next look searches again: the pointer has moved between two steps. */
  forget(): void {
    this.step = -1;
  }

  /** Aims a ray at what the user points at. False while there is no view. */
  aim(raycaster: Raycaster): boolean {
    const camera = this.engine.viewports[0]?.camera.model() as Camera | null | undefined;
    if (!camera) return false;
    const { clipX, clipY } = this.engine.input.pointer;
    raycaster.setFromCamera(this.point.set(clipX, clipY), camera);
    if (this.hand) raycaster.ray.copy(this.hand);
    return true;
  }

  private search(): Pick | null {
    const { objects, hits, raycaster } = this;
    if (this.entities.size === 0 || !this.aim(raycaster)) return null;
    objects.length = 0;
    hits.length = 0;
    for (const entity of this.entities) {
      const object = entity.model();
      if (object && isSeen(entity)) objects.push(object);
    }
    raycaster.intersectObjects(objects, true, hits);
    for (const hit of hits) {
      let entity = entityOf(hit.object);
      while (entity && !this.entities.has(entity)) entity = entity.parent;
      if (entity) return { entity, hit };
    }
    return null;
  }
}

/** Rays hit hidden objects as well. */
function isSeen(entity: Entity): boolean {
  for (let at: Entity | null = entity; at; at = at.parent) if (at.hidden) return false;
  return entity.engine !== null;
}
