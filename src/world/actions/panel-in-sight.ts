import { Vector3, type PerspectiveCamera } from 'three';
import { viewOf } from '../../model/room';
import { placeOnScreen, vector, type Entity, type Vector } from '../../engine/core';
import type { Client } from '../client/client';

/** Metres from the eye. */
const COMFORTABLE = 5.5;
/** Nearer than that, in metres, it would hang in the camera: it shrinks away on the last few steps. */
const TOO_NEAR = 0.8;
/** Milliseconds between two looks at what stands before it, and where neither eye nor text have moved. */
const LOOKS = 200;
const LOOKS_AGAIN = 1000;
/** Metres that it keeps before a wall. */
const OFF_WALL = 0.1;
/** A part of its way to the eye that is always left. */
const NEAREST = 0.1;
const TINY = 0.001;
/** Pixels between a text and the edge of the view. */
const EDGE = 12;

/** In pictures the list of places lies along the upper edge, so many pixels high. */
const PLACES = 76;
/** What comes down there leaves so much of its height: it isn't to lie at somebody's feet. */
const LOWEST = 0.5;

const spot = vector();
const ahead = new Vector3();

/** On tiles a high thing reaches out of the view: what is written over it comes down to where it can be read. */
export function keepInSight(
  { flat }: Client,
  panel: Entity,
  target: Entity,
  { place, above }: { place: number; above: number },
): void {
  if (!flat) return;
  const { camera, height } = flat.view;
  const { x, y, z } = panel.translation;
  const stretch = target.scale.y || 1;
  const top = placeOnScreen(panel, spot).y - (place - z) * stretch - above;
  const edge = camera.translation.y - (height / 2 - EDGE) / camera.scale.x;
  // As far as the thing's foot: it doesn't come along when one walks away.
  panel.translateTo(x, y, Math.max(Math.min(0, place), place - Math.max(0, edge - top) / stretch));
}

/** On tiles: how far what reaches so far to each side of its place is beyond the view's right end, or less than 0 the left. */
export function overEdge({ flat }: Client, panel: Entity, half: number): number {
  if (!flat) return 0;
  const { camera, width } = flat.view;
  const off = placeOnScreen(panel, spot).x - camera.translation.x;
  const room = Math.max(0, (width / 2 - EDGE) / camera.scale.x - half);
  return Math.max(0, off - room) + Math.min(0, off + room);
}

/** Whether one sees a text from where one looks, or whether something stands before it. */
export class Sight {
  /** How near it has to come, as a part of the way, to be seen whole; 0 where it isn't seen at all. */
  part = 1;
  private lookedAt = -Infinity;
  private before = 0;

  constructor(
    private readonly client: Client,
    /** Metres from the text's place to its ends, and up to its middle. */
    private readonly half: number,
    private readonly high: number,
  ) {}

  /** `way` leads from the text's place to the eye, `size` is how large it looks of what it is. */
  look(way: Readonly<Vector>, far: number, size: number): number {
    const { time } = this.client.engine;
    const isSame = Math.abs(far - this.before) < TINY;
    if (time - this.lookedAt < (isSame ? LOOKS_AGAIN : LOOKS)) return this.part;
    this.lookedAt = time;
    this.before = far;
    const flat = Math.hypot(way.x, way.y) || 1;
    const aside = (this.half * size) / flat;
    const free = [-1, 0, 1].map((side) => this.free(way, side * aside, this.high * size));
    // What it hangs in or on doesn't hide it, nor does a post before it.
    const hidden = free.filter((part) => (1 - part) * far > this.half * size + OFF_WALL);
    const nearest = Math.min(...free);
    this.part = hidden.length > 1 ? 0 : nearest < 1 ? Math.max(NEAREST, nearest - OFF_WALL / far) : 1;
    return this.part;
  }

  /** How much of the way to a point of the text is free. */
  private free({ x, y, z }: Readonly<Vector>, aside: number, up: number): number {
    const { ground, vp1 } = this.client;
    const to = { x: -x + y * aside, y: -y - x * aside, z: up - z };
    const far = Math.hypot(to.x, to.y, to.z) || 1;
    return ground.clear(vp1.camera.translation, { x: to.x / far, y: to.y / far, z: to.z / far }, far) / far;
  }
}

/**
 * In a 360-degree picture nobody steps back to read: how far what ends so high over the eye has to come down to be in
 * the view, in metres.
 */
function overView({ room, vp1 }: Client, way: Readonly<Vector>, top: number): number {
  if (!room || viewOf(room) !== 'photo') return 0;
  const view = vp1.camera.model() as PerspectiveCamera;
  const up = (Math.tan((view.fov * Math.PI) / 360) / view.zoom) * (1 - (2 * PLACES) / vp1.height);
  const { x, y, z } = view.getWorldDirection(ahead);
  const highest = Math.asin(z) + Math.atan(up);
  const deep = -(way.x * x + way.y * y) / Math.hypot(x, y);
  return deep > 0 && highest < Math.PI / 2 ? Math.max(0, top - deep * Math.tan(highest)) : 0;
}

/**
 * From nearer it looks no larger than from there: a card is to be read, and not to hide the world. Whoever sees
 * most of it sees all of it: it comes before what would cover the rest, and looks as it did.
 */
export function keepReadable(
  client: Client,
  panel: Entity,
  target: Entity,
  { place, scale, sight, tall }: { place: Readonly<Vector>; scale: number; sight: Sight; tall: number },
): void {
  const { vp1 } = client;
  const { translation: eye } = vp1.camera;
  const { translation: at, scale: stretch } = target;
  const way = {
    x: eye.x - at.x - place.x * stretch.x,
    y: eye.y - at.y - place.y * stretch.y,
    z: eye.z - at.z - place.z * stretch.z,
  };
  const far = Math.hypot(way.x, way.y, way.z);
  const looks = Math.min(1, far / COMFORTABLE);
  const over = overView(client, way, tall * looks - way.z);
  const down = Math.min(over, place.z * stretch.z * LOWEST);
  way.z += down;
  const part = sight.look(way, far, looks);
  const nearer = part && 1 - part;
  panel.translateTo(
    place.x + (way.x * nearer) / stretch.x,
    place.y + (way.y * nearer) / stretch.y,
    place.z + (way.z * nearer - down) / stretch.z,
  );
  // Nobody speaks before they are there.
  const shown = 'isOnItsWay' in target && target.isOnItsWay ? 0 : Math.min(1, far / TOO_NEAR - 1);
  const size = scale * looks * part * Math.max(TINY, shown);
  panel.scaleTo(Math.max(TINY * scale, size) / stretch.x, Math.max(TINY * scale, size) / stretch.y, 1);
}
