/*
 * Sets up a room made of pictures and hands back the function that takes it down again. The signs
 * come first because panoramas and onlookers are both built on them; the smaller features then
 * register themselves, each giving an end that is kept in one list. From there on visit events
 * choose, prepare or renew pictures, and engine steps move panoramas and onlookers. Leaving undoes
 * it all, also when it happens while the first picture is still loading.
 */
import { type Scene } from 'three';
import { ROOM_PICTURE } from '../../engine/render';
import { asPicture, pictureIn, type DeliveredRoom } from '../../model/room';
import { sameSpace } from '../../model/same-space';
import type { Client } from '../client/client';
import { openGround } from '../client/ground';
import type { End } from '../client/part';
import { arrangePictures } from './arranging';
import { editInPlace } from './editing';
import { viewFilm } from './film-view';
import { drawFigures } from './figures';
import { greetInPictures } from './greeting';
import { Onlookers } from './onlookers';
import './panoramas.css';
import { Panoramas } from './panoramas';
import { openWays } from './ways';
import { daylight } from '../rooms/daylight';
import { Signs } from './signs';

/** Pictures have no floor: everybody stays where they are. */
const noGround = { ...openGround, under: () => undefined, way: () => [] };

export async function enterPictureRoom(client: Client, room: DeliveredRoom): Promise<End | undefined> {
  const { engine, visit } = client;
  client.ground = noGround;
  const signs = new Signs(client);
  const panoramas = new Panoramas(client, room, signs);
  const onlookers = new Onlookers(client, signs);
  const ends = [
    greetInPictures(client, room, (space) => panoramas.filmOf(space)),
    openWays(client, panoramas),
    editInPlace(client, panoramas),
    viewFilm(client, panoramas),
    arrangePictures(client, panoramas),
    drawFigures(client),
    light(client),
    client.inbox.take('addBackground', (_client, added) => {
      // Backgrounds without a photo are none of this room's business.
      if (!('photo' in added)) return;
      const { idx: id, photo } = added;
      const pictures = room.backgroundPhoto ?? [];
      // With pictures A and B, a photo for B gives place 1 and replaces B, keeping its name and
      // transitions. A photo for an unknown C gives -1: there is nothing to keep, and it is
      // appended.
      const place = pictures.findIndex((one) => sameSpace(one.id, id));
      const { name, transitions } = pictures[place] ?? {};
      const picture = { ...asPicture({ photo }), id, name, transitions };
      // Older records name a picture by its place.
      room.backgroundPhoto = place < 0 ? [...pictures, picture] : pictures.with(place, picture);
      panoramas.renew();
    }),
  ];
  const settle = () => {
    // Everybody in a picture is in the space of its name, by whatever name they came.
    const here = pictureIn(room, visit.mySpace);
    if (here) visit.mySpace = here.id;
  };
  settle();
  const listeners = [
    visit.on('space', () => {
      // Settling comes first, so that the picture is entered by its own id and not by another name
      // for it.
      settle();
      void panoramas.enter(visit.mySpace);
    }),
    visit.on('photosChanged', () => panoramas.renew()),
    visit.on('expected', (spaces) => spaces.forEach((space) => panoramas.expect(space))),
  ];
  const stepped = engine.on('stepped', (delta) => {
    panoramas.step(delta);
    onlookers.step();
  });
  // The signs go last, since onlookers and panoramas were given them to work with.
  const leave = () => {
    engine.off(stepped);
    for (const listener of listeners) visit.off(listener);
    for (const end of ends) end();
    onlookers.release();
    panoramas.release();
    signs.release();
  };
  // The user may go on before there is anything to see.
  const left = client.once('leaving', leave);
  await client.loads.track(panoramas.enter(visit.mySpace));
  // If the user has gone to another room meanwhile, the caller gets no end. Otherwise the listener
  // is taken off below and the duty to call `leave` passes to the caller, so it doesn't run twice.
  if (client.room !== room) return undefined;
  client.off(left);
  return leave;
}

/** For the things and characters in the pictures, which bring their own. */
function light({ mainScene, display }: Client): End {
  const world = mainScene.model() as Scene;
  const lights = daylight();
  world.add(...lights);
  display.light(ROOM_PICTURE);
  return () => {
    world.remove(...lights);
    display.light(display.options);
  };
}
