/*
 * Joins painting and talk zones to a 3D room by translating between its coordinates and its tiles.
 * It gives offerPainting a floor that can find the tile under the pointer or the user and project
 * a tile to the screen, gives followZones the same marks, and turns the collisions grid into the
 * ground's wall test. What enter returns undoes all this.
 */
import { Raycaster, Vector3, type Camera } from 'three';
import { GridCells } from '../../model/room';
import type { WorldPart } from '../client/part';
import { DeepMarks } from './deep-marks';
import type { MarkKind } from './floor';
import { followZones } from './follow-zones';
import { offerPainting } from './offer';

const FAR = 60;
const ray = new Raycaster();

/** What is painted on the floors of 3D rooms: walls, and zones for talks. Their tiles are a metre wide. */
export const paintingPart: WorldPart = {
  name: 'painting',
  views: ['deep'],
  enter(client, room) {
    const { display, engine, pose, visit } = client;
    const tile = room.tileSize || 1;
    // Rounds down, also below zero: with tiles 2 wide, 5 lies in tile 2 and -0.5 in tile -1.
    const tileAt = ({ x, y }: { x: number; y: number }) => ({
      x: Math.floor(x / tile),
      y: Math.floor(y / tile),
    });
    const mark = (kind: MarkKind) => new DeepMarks(client, tile, kind);

    const raiseWalls = () => {
      const walls = room.collisions?.length ? new GridCells(room.collisions) : undefined;
      // Without collisions this sets undefined, which also removes a test left from before an
      // edit.
      client.ground.isWall = walls && ((x, y) => walls.at(Math.floor(x / tile), Math.floor(y / tile)) !== 0);
    };
    raiseWalls();
    const changed = visit.on('edited', (fields) => 'collisions' in fields && raiseWalls());

    const painting = offerPainting(client, room, {
      mark,
      tile() {
        display.picker.aim(ray);
        const { origin, direction } = ray.ray;
        const free = client.ground.clear(origin, direction, FAR, true);
        const point = client.ground.meet?.(origin, direction, Math.min(FAR, free + 0.3));
        return point && tileAt(point);
      },
      here: () => tileAt(pose.at),
      seen(one) {
        // The middle of the tile: with tiles 2 wide, tile 3 gives 7.
        const [x, y] = [(one.x + 0.5) * tile, (one.y + 0.5) * tile];
        const { z } = client.ground.floor?.(x, y, pose.at.z) ?? pose.at;
        return new Vector3(x, y, z).project(client.vp1.camera.model() as Camera);
      },
    });

    const { look, end } = followZones(client, room, { mark, here: () => tileAt(pose.at) });
    let last = '';
    const stepped = engine.on('stepped', () => {
      const { x, y } = tileAt(pose.at);
      // Zones can change only where the tile does, so steps within one tile cost no search.
      if (last === `${x} ${y}`) return;
      last = `${x} ${y}`;
      look();
    });
    return () => {
      engine.off(stepped);
      // Off before painting() ends, so a collisions grid saved on leaving doesn't raise the walls
      // again.
      visit.off(changed);
      painting();
      end();
    };
  },
};
