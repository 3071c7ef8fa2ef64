import { Outlines } from '../../../engine/render';
import type { End } from '../../client/part';
import { wallsOf } from '../../../game/ground';
import { offerPainting } from '../../painting/offer';
import { tileOf } from '../ground';
import { Overlay } from '../overlay';
import type { FlatPart } from '../room';
import { tileOnCanvas, tileUnderPointer } from '../under-pointer';

/** What tells where a room has walls. */
const WALLED = ['collisions', 'background2d', 'background', 'textures', 'photoBackground'];

/** The room's walls are those that its editors have painted, and they paint them here. */
export const paintGrids: FlatPart = (client, stage, room) => {
  const { inbox, visit } = client;
  const raiseWalls = () => stage.walls.put('room', wallsOf(room));
  /** The server learns of new walls before they are stored. */
  const tellWalls = () =>
    client.game?.send('updateCollisions', {
      pos: stage.walls.all,
      uid: client.uid,
      room: room.id,
      tileSize: stage.tile,
      force: true,
    });
  raiseWalls();
  const changed = visit.on('edited', (fields) => WALLED.some((field) => field in fields) && raiseWalls());
  const ends = [
    offerPainting(client, room, {
      tile: () => tileUnderPointer(client, stage),
      here: () => tileOf(client.pose.at),
      seen: (tile) => tileOnCanvas(stage, tile),
      mark: (kind) => new Overlay(stage, kind, 2),
      open() {
        stage.paints = true;
        const hide = showGrid(client);
        return () => {
          stage.paints = false;
          hide();
        };
      },
      painted: (grid) => void (grid === 'collisions' && tellWalls()),
    }),
    inbox.take('updateCollision', () => void tellWalls()),
    () => visit.off(changed),
  ];
  return () => ends.forEach((end) => end());
};

/** Lines between the tiles, and the one the pointer is on. */
function showGrid({ engine, display }: Parameters<FlatPart>[0]): End {
  if (engine.component(Outlines)) return () => undefined;
  engine.addComponent(Outlines, display).bounds = false;
  return () => engine.removeComponent(Outlines);
}
