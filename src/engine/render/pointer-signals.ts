/*
 * Turns what the pointer does into signals on entities. `send` and `move` first search for a
 * target, painted things before 3D objects, then emit on it and up through its parents until a
 * listener stops the event. `move` also remembers the last target, so that leaving and entering
 * are told when it changes.
 */
import { vector, type Engine, type Entity, type PointerSignal, type Viewport } from '../core';
import { covers, pointOnPlane, tileUnder } from './quads/cover';
import type { Shown } from './quads/survey';
import type { ThreeRenderComponent } from './three-component';

const SIGNALS = ['pointerdown', 'pointerup', 'pointermove', 'pointerover', 'pointerout', 'wheel'] as const;
export type Signal = (typeof SIGNALS)[number];

/** Tells entities what the pointer does to them: the foremost that it is on and that listens. */
export class PointerSignals {
  private over: Entity | null = null;
  /**
   * Shared by all events: the next search may write over it, so a listener that wants to keep the
   * place has to copy it.
   */
  private readonly point = vector();

  constructor(
    private readonly engine: Engine,
    private readonly three: ThreeRenderComponent,
  ) {}

  send(signal: Signal, button = 0, wheel = 0): void {
    this.deliver(signal, this.target(), button, wheel);
  }

  /** The pointer is somewhere else now. */
  move(): void {
    const target = this.target();
    if (target !== this.over) {
      // An entity that has lost its engine since is not told that the pointer left.
      if (this.over?.engine) this.deliver('pointerout', this.over, 0, 0);
      this.over = target;
      this.deliver('pointerover', target, 0, 0);
    }
    this.deliver('pointermove', target, 0, 0);
  }

  private target(): Entity | null {
    const { clipX, clipY } = this.engine.input.pointer;
    const { painted } = this.three.quads;
    const viewport = this.engine.viewports[0];
    if (!viewport) return null;
    // From the end of the list: where two overlap, the later one wins. Those without a listener
    // are passed over.
    for (let i = painted.length - 1; i >= 0; i -= 1) {
      const one = painted[i]!;
      if (!one.visible || one.viewport !== viewport || !listens(one.entity)) continue;
      if (!covers(one, viewport, clipX, clipY, this.three.options.flipY)) continue;
      this.locate(one, viewport, clipX, clipY);
      return one.entity;
    }
    // A look at every object of a full room takes a while: only for somebody who listens.
    if (!this.three.picker.some(listens)) return null;
    const { pick } = this.three.picker;
    // Unlike above, the nearest added object hides those behind it even when nobody listens to it.
    if (!pick || !listens(pick.entity)) return null;
    this.point.x = pick.hit.point.x;
    // With `flipY` a hit at y = 3 is told as -3.
    this.point.y = this.three.options.flipY ? -pick.hit.point.y : pick.hit.point.y;
    this.point.z = pick.hit.point.z;
    return pick.entity;
  }

  /** Where the pointer meets a painted thing. Pictures in a 3D world are met at their own place. */
  private locate(one: Shown, viewport: Viewport, clipX: number, clipY: number): void {
    const { point } = this;
    if (viewport.camera.flat || one.onScreen) pointOnPlane(viewport, one.onScreen, clipX, clipY, point);
    else if (one.paint.kind === 'tiles')
      tileUnder(one.paint.map, viewport, clipX, clipY, this.three.options.flipY, point);
    else [point.x, point.y, point.z] = [one.x, one.y, one.z];
  }

  private deliver(signal: Signal, target: Entity | null, button: number, wheel: number): void {
    let stopped = false;
    const { x, y } = this.engine.input.pointer;
    const event: PointerSignal = { point: this.point, x, y, button, wheel, stop: () => (stopped = true) };
    for (let at = target; at && !stopped; at = at.parent) at.emit(signal, event);
  }
}

/**
 * Parents count, since `deliver` climbs to them. One signal is enough: an entity that hears only
 * the wheel is also the target of `pointerdown`, and keeps it from what lies behind.
 */
function listens(entity: Entity): boolean {
  for (let at: Entity | null = entity; at; at = at.parent) {
    for (const signal of SIGNALS) if (at.hears(signal)) return true;
  }
  return false;
}
