/*
 * Shows a picture or a film beside a thing while somebody is near it. Both near actions go through
 * one wrapper, which resolves the address on entering, hands it to a show function picked by
 * whether the client is flat, and keeps the function it gets back to call on leaving. Pictures and
 * films become known only after a wait, so the show functions check whether the visit is over
 * before they put anything up.
 */
import { SRGBColorSpace, TextureLoader } from 'three';
import { Entity, Sprite } from '../../../engine/core';
import type { MediaList } from '../../../model/room';
import { mediaAddress } from '../../../model/media-reference';
import { safeUrl } from '../../../model/safe-url';
import type { Client } from '../../client/client';
import type { End } from '../../client/part';
import { Film } from '../../panoramas/film';
import { complainOf } from '../complain';
import { defineNear, type NearTarget } from '../registry';
import { raiseBoard } from './board';

/** Tiles: how wide a picture is, and how high over the thing it begins. */
const ON_TILES = { width: 4, above: 1.6 };

// Pictures and films at the thing, for as long as somebody is near.
defineNear('imageShow', ({ url }, client, target) =>
  shown(client, target, 'imageShow', url, 'images', client.flat ? showOnTiles : showPicture),
);
defineNear('videoShow', ({ url }, client, target) =>
  // Rooms of tiles leave films to the page around them.
  shown(client, target, 'videoShow', url, 'videos', client.flat ? playOnPage : showFilm),
);

/**
 * Starts showing at once and returns what undoes it. The returned function has to work even when
 * nothing has appeared yet.
 */
type Show = (address: string, target: NearTarget, client: Client) => End;

function shown(
  client: Client,
  target: NearTarget,
  kind: 'imageShow' | 'videoShow',
  url: string,
  list: MediaList,
  show: Show,
) {
  let end: End | undefined;
  return {
    enter() {
      const address = safeUrl(mediaAddress(client.room, url, list));
      if (address) end = show(address, target, client);
      else complainOf(kind, target, `there is nothing at "${url}".`);
    },
    leave() {
      // Stays undefined when the address was refused, so leaving then does nothing.
      end?.();
      end = undefined;
    },
  };
}

const showPicture: Show = (address, target) => {
  let board: Entity | undefined;
  let isOver = false;
  new TextureLoader().loadAsync(address).then(
    (texture) => {
      // The load can't be called back, so a late texture is disposed of here; no board will ever
      // own it.
      if (isOver || target.destroyed) return texture.dispose();
      const { width, height } = texture.image as { width: number; height: number };
      texture.colorSpace = SRGBColorSpace;
      board = raiseBoard(target, texture, width / height);
    },
    () => complainOf('imageShow', target, `${address} is no picture.`),
  );
  return () => {
    isOver = true;
    board?.destroy();
  };
};

const showFilm: Show = (address, target) => {
  const film = new Film(address);
  let board: Entity | undefined;
  let isOver = false;
  film.play();
  void film.playable.then(() => {
    if (isOver || target.destroyed) return;
    const { videoWidth, videoHeight } = film.texture.image as HTMLVideoElement;
    // Before a film knows its measures, 0 / 0 gives NaN, which is falsy, so the board takes 16 /
    // 9. A film of 640 by 480 gives 4 / 3.
    board = raiseBoard(target, film.texture, videoWidth / videoHeight || 16 / 9);
  });
  return () => {
    isOver = true;
    board?.destroy();
    // Released even when no board was raised, since the film has been playing from the start.
    film.release();
  };
};

const showOnTiles: Show = (address, target, { engine, flat }) => {
  const texture = engine.textures.load(address);
  const picture = new Entity().translateTo(0, 0, ON_TILES.above * flat!.tile);
  picture.depth = 1;
  texture.whenLoaded(() => {
    if (texture.failed || picture.destroyed) return;
    const width = ON_TILES.width * flat!.tile;
    // Keeps the proportions of a cell: with tiles of 32, the width is 128, and a cell of 200 by
    // 100 becomes 64 high.
    const height = (width * texture.cellHeight) / texture.cellWidth;
    picture.paint = new Sprite(texture).origin(0.5, 1).size(width, height);
  });
  picture.mount(target);
  return () => picture.destroy();
};

const playOnPage: Show = (link, { objectId: id, name }, client) => {
  client.postMessage('embed', { param: { link }, id, name, distance: 0 });
  // Nothing is held here, so leaving sends the page no further message.
  return () => undefined;
};
