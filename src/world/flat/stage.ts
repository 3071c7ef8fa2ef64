import { Scene, TextureMap, TileMap, Viewport, type Texture } from '../../engine/core';
import { foregroundMapOf } from '../../game/streamed-classes';
import { DEFAULT_TILE_SIZE } from '../../game/ground';
import type { RoomRecord } from '../../model/room';
import type { Client } from '../client/client';

/**
 * What a room of tiles is drawn on, from back to front by layer: its pictures (0), the painted floor (1), people
 * and things (2), what stands before them (3). Places of people and things are in tiles.
 */
export class FlatStage {
  readonly view = new Viewport('flatView', true);
  readonly scene = new Scene('flatScene');
  /** The floor: it takes painted tiles and knows which tile the pointer is on. */
  readonly floor: TextureMap;
  /** Whoever and whatever stands in the room is mounted on it; its occupied tiles are walls. */
  readonly foreground: TileMap;
  /** The room's pictures by name. */
  readonly gameTexture = new Map<string, Texture>();
  readonly tile: number;
  readonly isometric: boolean;

  constructor(
    private readonly client: Client,
    room: RoomRecord,
  ) {
    this.tile = room.tileSize || DEFAULT_TILE_SIZE;
    this.isometric = !room.nonisometric;
    this.floor = new TextureMap(this.tile, this.tile, `${room.id}floor`);
    this.foreground = new TileMap(this.tile, this.tile, foregroundMapOf(room.id));
    const maps = [this.floor, this.foreground];
    for (const [place, map] of maps.entries()) {
      map.isometricMounts = this.isometric;
      map.layer = place + 1;
      map.mount(this.scene);
    }
    // The 3D world waits meanwhile.
    client.vp1.scene = null;
    this.view.mount(client.engine);
    this.view.scene = this.scene;
  }

  release(): void {
    const { client } = this;
    this.scene.destroy();
    this.view.destroy();
    client.vp1.scene = client.mainScene;
  }
}
