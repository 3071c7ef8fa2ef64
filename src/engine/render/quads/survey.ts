import type { Matrix4 } from 'three';
import { Scene, toScreen, vector, Viewport, type Entity, type Paint, type Vector } from '../../core';

/** A painted entity as one frame sees it. Kept from frame to frame. */
export interface Shown {
  readonly entity: Entity;
  paint: Paint;
  viewport: Viewport | null;
  /** Lies on the screen, not in the world. */
  onScreen: boolean;
  visible: boolean;
  opacity: number;
  x: number;
  y: number;
  z: number;
  scaleX: number;
  scaleY: number;
  /** Drawn in this order: rank, then front, then inner. */
  rank: number;
  front: number;
  inner: number;
  /** Its box, seen from its place, as it was drawn last. */
  left: number;
  bottom: number;
  width: number;
  height: number;
}

export const showing = (entity: Entity): Shown => ({
  entity,
  paint: entity.paint!,
  viewport: null,
  onScreen: false,
  visible: false,
  opacity: 1,
  x: 0,
  y: 0,
  z: 0,
  scaleX: 1,
  scaleY: 1,
  rank: 0,
  front: 0,
  inner: 0,
  left: 0,
  bottom: 0,
  width: 0,
  height: 0,
});

/** What comes in layers is far apart; depths order within one. */
const LAYER = 1000;
const point = vector();
/** The place of the thing that what is surveyed hangs on. */
const thing = vector();

/**
 * Finds place, size, visibility and order of a painted entity in one walk up its parents. Scenes and tile maps
 * are drawn by layer and depth, one whole after the other. On them things stand before and behind each other,
 * and whatever hangs on such a thing (a name on a person) is drawn together with it.
 */
export function survey(shown: Shown, flat: boolean): void {
  begin(shown);
  let found = false;
  let at = shown.entity;
  for (;;) {
    const { parent } = at;
    const isGround = standsFor(at);
    if (at.hidden) shown.visible = false;
    if (at instanceof Scene && at.ignoreCamera) shown.onScreen = true;
    shown.opacity *= at.opacity;
    shown.scaleX *= at.scale.x;
    shown.scaleY *= at.scale.y;
    locate(at, flat);
    carry(shown, at);
    if (found) carry(thing, at);
    if (isGround) shown.rank += at.layer * LAYER + at.depth;
    else if (found || (parent && !standsFor(parent))) shown.inner += at.depth;
    else {
      found = true;
      shown.rank += at.layer * LAYER + at.depth;
      shown.front = parent?.isometricMounts ? at.translation.x + at.translation.y : at.translation.y;
      thing.x = point.x;
      thing.y = point.y;
      thing.z = point.z;
    }
    if (!parent || parent instanceof Viewport) {
      shown.viewport = parent;
      return;
    }
    at = parent;
  }
}

/** In a 3D world what is further away is drawn first. */
export function orderByDistance(shown: Shown, view: Matrix4, flipY: boolean): void {
  if (shown.paint.kind === 'tiles') {
    // Ground lies under everything, one layer over the other.
    shown.inner = shown.rank;
    shown.rank = 0;
    return;
  }
  const m = view.elements;
  shown.rank = 0;
  shown.front = m[2]! * thing.x + m[6]! * (flipY ? -thing.y : thing.y) + m[10]! * thing.z + m[14]!;
}

export const inOrder = (a: Shown, b: Shown) => a.rank - b.rank || a.front - b.front || a.inner - b.inner;

function begin(shown: Shown): void {
  shown.paint = shown.entity.paint!;
  shown.visible = true;
  shown.onScreen = false;
  shown.opacity = shown.scaleX = shown.scaleY = 1;
  shown.x = shown.y = shown.z = 0;
  shown.rank = shown.inner = 0;
  // The ground itself lies behind whatever stands on it.
  shown.front = -Infinity;
}

/** Puts an entity's place on its parent into `point`. */
function locate({ translation, parent }: Entity, flat: boolean): void {
  if (flat) {
    toScreen(translation, parent?.isometricMounts ?? false, point);
    return;
  }
  point.x = translation.x;
  point.y = translation.y;
  point.z = translation.z;
}

/** From a place on an entity to the place on its parent. */
function carry(place: Vector, { scale }: Entity): void {
  place.x = point.x + place.x * scale.x;
  place.y = point.y + place.y * scale.y;
  place.z = point.z + place.z * scale.z;
}

const standsFor = (entity: Entity) => entity.tile !== null || entity instanceof Scene;
