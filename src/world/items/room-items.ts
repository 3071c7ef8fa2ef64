/*
 * Gives showThings the view by which a room's things are made and placed, and keeps their
 * visibility right. Showing starts once the client has settled. After that, a change of media
 * replaces the shared RoomModels during a rebuild, while a change of space or of what is carried
 * decides anew who is seen.
 */
import type { ItemDocument } from '../../model/item';
import { unnamedSpace, viewOf, type DeliveredRoom } from '../../model/room';
import { findSpace, sameSpace } from '../../model/same-space';
import type { Client } from '../client/client';
import type { End } from '../client/part';
import type { ThingView } from '../client/things';
import { BaseItem } from './base-item';
import { placeInPicture } from './in-picture';
import { kindShown, makerOf, type MakeThing, type Thing } from './kinds';
import { RoomModels } from './room-models';
import { showThings } from './show-things';

const makeItem: MakeThing = (client, models, record) => new BaseItem(client, models, record);

/** Shows the things of a 3D room, or of a 360-degree picture. Returns the end. */
export function showRoomItems(client: Client, room: DeliveredRoom): End {
  const { visit, engine, things, display, mainScene, pose } = client;
  const isPicture = viewOf(room) === 'photo';
  // One promise serves every RoomModels made here. Those made after a media change find it already
  // resolved.
  const settled = new Promise<void>((resolve) => client.once('settled', resolve));
  const newModels = () => new RoomModels(room, settled, pose.at, (model) => display.prepare(model));
  // Replaced when media change, so the closures below read the variable at each call instead of
  // keeping its first value.
  let models = newModels();

  /** Things are seen from their own space and from those that look into it. */
  const showIn = (thing: Thing) => {
    const { mySpace } = visit;
    // If the space isn't found or has no transitions, only things of the user's own space are
    // seen.
    const seen = findSpace(room.background3d, mySpace)?.transitions ?? [];
    const isSeen = sameSpace(thing.space, mySpace) || seen.some(({ idx }) => sameSpace(idx, thing.space));
    if (isSeen && !thing.forceInvisible) thing.show();
    else thing.hide();
  };
  const view: ThingView = {
    make(record: ItemDocument) {
      const make = makerOf(kindShown(record));
      // Null means the kind is never shown. Undefined means nobody defined it, and makeItem steps
      // in below.
      if (make === null) return undefined;
      const thing = (make ?? makeItem)(client, models, record).mount(mainScene);
      thing.unnamedSpace = unnamedSpace(room);
      display.picker.add(thing);
      return thing;
    },
    settle(thing) {
      // A lifted thing is left out, since placing it would move it away from its bearer.
      if (isPicture && !thing.isLifted) placeInPicture(thing, things.all);
      showIn(thing);
    },
  };
  let end: End | undefined;
  // If the room is left before settling, this listener is taken off and end is still undefined,
  // hence the optional call in the cleanup.
  const shown = client.once('settled', () => (end = showThings(client, view)));
  const listeners = [
    // Another picture or model of the room's lists: what shows it has to fetch it.
    visit.on('mediaChanged', () =>
      things.rebuild(() => {
        models.release();
        models = newModels();
      }),
    ),
    visit.on('space', () => {
      for (const thing of things.all) showIn(thing);
    }),
  ];
  const carried = things.on('carried', showIn);
  const stepped = engine.on('stepped', (delta) => models.step(delta));
  return () => {
    for (const listener of listeners) visit.off(listener);
    things.off(carried);
    engine.off(stepped);
    client.off(shown);
    end?.();
    models.release();
  };
}
