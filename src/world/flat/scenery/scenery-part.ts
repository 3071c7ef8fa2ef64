import type { Rectangle } from '../../../engine/core';
import { givenGround, type DeliveredRoom } from '../../../model/room';
import type { Client } from '../../client/client';
import type { End } from '../../client/part';
import { arrangeFloor } from '../painting/arranging';
import type { FlatPart } from '../room';
import type { FlatStage } from '../stage';
import { showBehindPage } from './behind-page';
import { takeChanges } from './changes';
import { around } from './extent';
import { Pictures } from './pictures';
import { inviteIn, showLawn } from './plot';
import { showTileMap, type ShownTiles } from './tile-map';

/** So many tiles of the platform's own grounds are in sight: a house from wall to wall, and from its roof to its gate. */
const HOUSE_IN_SIGHT = { across: 10, down: 15, middle: 4.7 };

/** What a flat room looks like before anybody comes in: its pictures, its tile map, or a lawn. */
export const showScenery: FlatPart = async (client, stage, room) => {
  const { loads, notices, visit } = client;
  const pictures = new Pictures(stage, room);
  const moved = visit.on('space', () => pictures.enter(visit.mySpace));
  pictures.enter(visit.mySpace);
  /** What the room has besides: a tile map, or the lawn. */
  const ground: Rectangle[] = [];
  const measure = () => {
    stage.extent = around([...pictures.areas, ...ground]);
    stage.sight = pictures.hasGround ? HOUSE_IN_SIGHT : undefined;
  };
  let clearLawn = () => {};
  let takeSign = () => {};
  const invite = () => {
    takeSign();
    takeSign = pictures.areas.length && givenGround(room) ? inviteIn(client, stage, room) : () => {};
  };
  stage.keep(() => {
    takeSign();
    clearLawn();
  });
  // The user may have gone on before everything is there.
  stage.keep(showBehindPage(client, room));
  stage.keep(arrangeFloor(client, stage, room, pictures));
  stage.keep(() => visit.off(moved));
  stage.keep(
    takeChanges(client, stage, room, async () => {
      await pictures.show();
      if (pictures.areas.length) clearLawn();
      invite();
      measure();
    }),
  );

  const [, tiles] = await Promise.all([
    loads.track(pictures.show()),
    loads.track(showTileMap(client, stage, room)).catch((error: unknown) => {
      console.warn('The room does without its tile map.', error);
      return undefined;
    }),
  ]);
  if (client.flat !== stage) return;
  if (pictures.areas.length < pictures.count || (room.tileMap && !tiles)) notices.toast('sceneryMissing');
  if (tiles) {
    ground.push(tiles.area);
    stage.keep(tintAnew(client, stage, room, tiles));
  }
  // Behind a lawn nobody would see the photo.
  else if (!pictures.areas.length && !room.photoBackground) {
    const lawn = showLawn(client, stage, room, !pictures.count && !room.tileMap);
    ground.push(lawn.area);
    clearLawn = () => {
      lawn.clear();
      ground.length = 0;
      clearLawn = () => {};
    };
  }
  invite();
  measure();
};

/** Layers of tiles are coloured by the room's record, which may change while one looks. */
function tintAnew(client: Client, stage: FlatStage, room: DeliveredRoom, tiles: ShownTiles): End {
  const { visit } = client;
  let shown = tiles;
  const edited = visit.on('edited', ({ colors }) => {
    if (!colors) return;
    showTileMap(client, stage, room)
      .then((anew) => {
        if (!anew) return;
        shown.clear();
        shown = anew;
      })
      .catch((error: unknown) => console.warn('The tiles keep their colours.', error));
  });
  return () => visit.off(edited);
}
