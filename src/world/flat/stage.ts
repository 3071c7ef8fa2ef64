import {
  Emitter,
  Scene,
  TileMap,
  Viewport,
  type ColourOverlay,
  type Rectangle,
  type Tile,
} from '../../engine/core';
import { foregroundMapOf } from '../../game/streamed-classes';
import { DEFAULT_TILE_SIZE } from '../../game/ground';
import type { RoomRecord } from '../../model/room';
import type { Box } from '../characters/labels/layout';
import type { Client } from '../client/client';
import type { End } from '../client/part';
import type { FlatControl } from './control/control';
import { GameTexture } from './textures';
import { Walls } from './walls';

/** Somebody who sits looks towards `orientation`, a compass point as seen, so far off the tile's middle. */
export interface SitSpot {
  orientation: string;
  /** In scene units; all 0 where the thing says nothing. */
  dx: number;
  dy: number;
  dz: number;
}

interface FlatStageEvents {
  /** The own user sets out for a tile. */
  heads: [to: Tile];
  /** The room's pictures lie elsewhere. */
  shifted: [];
}

/**
 * What a room of tiles is drawn on, from back to front by layer: its pictures (0), tints and marks on the floor (1), people
 * and things (2), what stands before them (3). Places of people and things are in tiles.
 */
export class FlatStage extends Emitter<FlatStageEvents> {
  readonly view = new Viewport('flatView', true);
  readonly scene = new Scene('flatScene');
  /** Whoever and whatever stands in the room is mounted on it; its occupied tiles are walls. */
  readonly foreground: TileMap;
  /** What blocks the way, and for whose sake. */
  readonly walls: Walls;
  /** The room's pictures by name. */
  readonly gameTexture: GameTexture;
  /** Falls on people and things. Their pictures share it, so what changes it changes them all. */
  readonly light: { -readonly [Part in keyof ColourOverlay]: ColourOverlay[Part] } = {
    colour: [0, 0, 0],
    opacity: 0,
  };
  /** The part of the screen plane that the room's scenery takes up, once it is there. */
  extent: Rectangle | undefined;
  /** A window shows at least so many tiles across and down, around a line, where the scenery asks for it. */
  sight: { across: number; down: number; middle: number } | undefined;
  /** Places to sit by their tile, "column-line": `client.flat.sittables.get('4-7')`. Things that are seats put them there. */
  readonly sittables = new Map<string, SitSpot>();
  /** Names and words over heads, as they were drawn last: in pixels of the view, from its middle and upwards. */
  readonly labels: Box[] = [];
  /** Moves the own user and the view. */
  control: FlatControl | undefined;
  /** The user edits the room, or paints its floor. */
  edits = false;
  paints = false;
  /** The user picks things of the room, to change them. */
  picks = false;
  /** The user puts things into the room. */
  furnishes = false;
  /** The id of the one that is picked: it is pointed out, and the view goes there. */
  picked: string | undefined;
  readonly tile: number;
  readonly isometric: boolean;
  private readonly ends: End[] = [];
  private released = false;

  constructor(
    private readonly client: Client,
    room: RoomRecord,
  ) {
    super();
    this.tile = room.tileSize || DEFAULT_TILE_SIZE;
    this.isometric = !room.nonisometric;
    this.foreground = new TileMap(this.tile, this.tile, foregroundMapOf(room.id));
    this.walls = new Walls(this.foreground);
    this.gameTexture = new GameTexture(client.engine.textures, room, client.page.config);
    this.foreground.isometricMounts = this.isometric;
    this.foreground.layer = 2;
    this.foreground.mount(this.scene);
    // The 3D world waits meanwhile.
    client.vp1.scene = null;
    this.view.mount(client.engine);
    this.view.scene = this.scene;
  }

  /** The place to sit on a tile. */
  seatAt({ x, y }: Tile): SitSpot | undefined {
    return this.sittables.get(`${x}-${y}`);
  }

  /** Runs when the room is left; at once when that has happened meanwhile. */
  keep(end: End): void {
    if (this.released) end();
    else this.ends.push(end);
  }

  release(): void {
    if (this.released) return;
    this.released = true;
    for (const end of this.ends.reverse()) end();
    const { client } = this;
    client.flat = undefined;
    this.scene.destroy();
    this.view.destroy();
    client.engine.textures.clear();
    client.vp1.scene = client.mainScene;
  }
}
