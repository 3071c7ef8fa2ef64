import { pointOnScreen, vector, type Entity, type Sprite, type Tile } from '../../engine/core';
import { tileUnder } from '../../engine/render';
import { covers } from '../../engine/render/quads/cover';
import type { Shown } from '../../engine/render/quads/survey';
import type { Client } from '../client/client';
import { FlatThing } from './items/flat-thing';
import { CharacterContainer2D } from './people/container-2d';
import type { FlatStage } from './stage';

/** A finger or a tired hand may miss by so many pixels of the screen. */
const MISS = 6;
/** Opacity, of 255, from which on one sees something. */
const SEEN = 40;

const probe = document.createElement('canvas');
const pen = probe.getContext('2d', { willReadFrequently: true })!;
probe.width = probe.height = 4;

/** The tile that the pointer is on, whatever stands there. */
export function tileUnderPointer({ engine }: Client, { foreground, view }: FlatStage): Tile {
  const { clipX, clipY } = engine.input.pointer;
  return tileUnder(foreground, view, clipX, clipY, false, vector())!;
}

/** Where one sees the middle of a tile: from -1 to 1, y upwards. */
export function tileOnCanvas({ foreground, tile, view }: FlatStage, { x, y }: Tile): Tile {
  const { camera, width, height } = view;
  const place = pointOnScreen(foreground, { x: (x + 0.5) * tile, y: (y + 0.5) * tile, z: 0 });
  const zoom = 2 * camera.scale.x;
  return {
    x: ((place.x - camera.translation.x) * zoom) / width,
    y: ((camera.translation.y - place.y) * zoom) / height,
  };
}

/** The foremost of the things and of the other people that the pointer is on. */
export const standingUnderPointer = (client: Client, stage: FlatStage) =>
  entityUnderPointer(
    client,
    stage,
    (entity): entity is FlatThing | CharacterContainer2D =>
      entity instanceof FlatThing || (entity instanceof CharacterContainer2D && !entity.isSelf),
  );

/**
 * The foremost of the entities that the pointer is on. Where a picture is transparent one sees, and means, what stands
 * behind it.
 */
function entityUnderPointer<T extends Entity>(
  { display, engine }: Client,
  { view, foreground }: FlatStage,
  isMeant: (entity: Entity) => entity is T,
): T | undefined {
  const { clipX, clipY } = engine.input.pointer;
  const { painted } = display.quads;
  for (let i = painted.length - 1; i >= 0; i -= 1) {
    const one = painted[i]!;
    if (!one.visible || one.viewport !== view) continue;
    let standing: Entity | null = one.entity;
    while (standing && standing.parent !== foreground) standing = standing.parent;
    if (!standing || !isMeant(standing) || !covers(one, view, clipX, clipY, false)) continue;
    if (one.paint.kind !== 'sprite' || isSeen(one, one.paint, clipX, clipY, view)) return standing;
  }
  return undefined;
}

/** Whether a thing, or a picture that stands before people, hides a point of somebody's figure. */
export function coversFigure(
  { display }: Client,
  { view, scene, foreground }: FlatStage,
  figure: Entity,
  clipX: number,
  clipY: number,
): boolean {
  const { painted } = display.quads;
  for (let i = painted.length - 1; i >= 0; i -= 1) {
    const { entity, paint, visible, viewport } = painted[i]!;
    if (!visible || viewport !== view || paint.kind !== 'sprite') continue;
    let standing: Entity = entity;
    while (standing.parent && standing.parent !== foreground && standing.parent !== scene)
      standing = standing.parent;
    // All others are drawn before the figure.
    if (standing === figure) return false;
    const isPicture = standing.parent === scene && standing !== entity;
    if (!isPicture && !(standing instanceof FlatThing)) continue;
    if (covers(painted[i]!, view, clipX, clipY, false) && isSeen(painted[i]!, paint, clipX, clipY, view))
      return true;
  }
  return false;
}

function isSeen(one: Shown, sprite: Sprite, clipX: number, clipY: number, view: FlatStage['view']): boolean {
  const { texture, cell } = sprite;
  if (!texture?.picture) return false;
  const { camera } = view;
  const zoom = camera.scale.x || 1;
  const x = (clipX * view.width) / 2 / zoom + camera.translation.x - one.x;
  const y = one.y + (clipY * view.height) / 2 / zoom - camera.translation.y;
  const across = (x - one.left) / one.width;
  const down = 1 - (y - one.bottom) / one.height;
  const { cellWidth, cellHeight, columns } = texture;
  const left = ((cell - 1) % columns) * cellWidth + (one.scaleX < 0 ? 1 - across : across) * cellWidth;
  const top = Math.floor((cell - 1) / columns) * cellHeight + down * cellHeight;
  const [width, height] = [(MISS / zoom / one.width) * cellWidth, (MISS / zoom / one.height) * cellHeight];
  pen.clearRect(0, 0, 4, 4);
  pen.drawImage(
    texture.picture as unknown as CanvasImageSource,
    left - width, top - height, 2 * width, 2 * height,
    0, 0, 4, 4,
  ); // prettier-ignore
  const { data } = pen.getImageData(0, 0, 4, 4);
  for (let i = 3; i < data.length; i += 4) if (data[i]! > SEEN) return true;
  return false;
}
