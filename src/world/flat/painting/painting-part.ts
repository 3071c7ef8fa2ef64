import { Outlines } from '../../../engine/render';
import type { GridName } from '../../../model/room';
import type { End } from '../../client/part';
import { Overlay } from '../overlay';
import type { FlatPart } from '../room';
import { takePointer } from './floor-pointer';
import { Painter } from './painter';

/** The room editor has the user paint the room's grids onto its floor. */
export const paintGrids: FlatPart = (client, stage, room) => {
  let painter: Painter | undefined;
  let putAway: End = () => undefined;

  const open = (grid: GridName) => {
    const overlay = new Overlay(stage, grid, 2);
    painter = new Painter(room, grid, overlay);
    stage.paints = true;
    const ends = [takePointer(client, stage, painter), () => overlay.remove(), showGrid(client)];
    putAway = () => {
      ends.forEach((end) => end());
      painter = undefined;
      stage.paints = false;
      putAway = () => undefined;
    };
  };
  const save = ({ grid, cells }: Painter) => {
    client.postMessage('saveGrid', { data: cells, type: grid });
    stage.emit('painted', grid);
  };

  const ends = [
    client.inbox.take('setRoomGrid', (_client, { gridEditValue, type }) => {
      const done = painter && (gridEditValue === 0 || painter.grid !== type) ? painter : undefined;
      if (done) {
        putAway();
        save(done);
      }
      if (gridEditValue > 0) {
        if (!painter) open(type);
        painter!.paintWith(gridEditValue);
      } else if (gridEditValue < 0) painter?.erase();
    }),
    client.inbox.take('updateCollision', () => tellWalls()),
  ];
  /** The server learns of new walls before they are stored. */
  const tellWalls = () =>
    client.game?.send('updateCollisions', {
      pos: stage.walls.all,
      uid: client.uid,
      room: room.id,
      tileSize: stage.tile,
      force: true,
    });
  stage.walls.put('room', Array.isArray(room.collisions) ? room.collisions : []);
  stage.on('painted', (grid) => {
    if (grid !== 'collisions') return;
    stage.walls.put('room', room.collisions ?? []);
    tellWalls();
  });
  stage.on('brush', (paints) => (paints ? painter?.paintAgain() : painter?.erase()));
  return () => {
    putAway();
    ends.forEach((end) => end());
  };
};

/** Lines between the tiles, and the one the pointer is on. */
function showGrid({ engine, display }: Parameters<FlatPart>[0]): End {
  if (engine.component(Outlines)) return () => undefined;
  engine.addComponent(Outlines, display).bounds = false;
  return () => engine.removeComponent(Outlines);
}
