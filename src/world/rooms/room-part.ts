import type { WorldPart } from '../client/part';
import { arrangeScenes } from './arranging';
import { createOtherUsers } from './other-users';
import { RoomScenery } from './scenery';
import { welcomeTo } from './welcome';

const KEY_U = 85;

/** Shows 3D rooms. With Alt+U whoever builds one puts somebody into it. */
export const roomPart: WorldPart = {
  name: 'room',
  views: ['deep'],
  install(client) {
    if (client.page.debugging) client.keys.define(KEY_U, () => createOtherUsers(client), true);
  },
  async enter(client, room) {
    const scenery = new RoomScenery(client, room);
    client.ground = scenery.ground;
    let isHere = false;
    const welcome = () => {
      const space = isHere && scenery.space(client.visit.mySpace);
      if (space) welcomeTo(client, space.space, space.spaceData.triggers);
    };
    // People are told of more than once; they arrive once.
    const arrived = client.once('arrived', () => {
      isHere = true;
      welcome();
    });
    const changed = client.visit.on('space', (space) => {
      // The user has gone on while this one was still loading.
      if (client.room !== room) return;
      void scenery.enterSpace(space);
      welcome();
    });
    // An open panel takes the space's place. When it closes the user comes in anew.
    let covered = client.view.panelView;
    const stepped = client.engine.on('stepped', () => {
      const { panelView } = client.view;
      if (panelView === covered || client.room !== room) return;
      covered = panelView;
      if (covered) scenery.leaveSpace();
      else {
        void scenery.enterSpace(client.visit.mySpace);
        welcome();
      }
    });
    const edited = client.visit.on('edited', ({ background3d }) => {
      if (background3d) scenery.renew();
    });
    const leaveEditor = arrangeScenes(client, scenery);
    scenery.layBoards();
    await scenery.enterSpace(client.visit.mySpace);
    return () => {
      client.off(arrived);
      client.engine.off(stepped);
      client.visit.off(changed);
      client.visit.off(edited);
      leaveEditor();
      scenery.release();
    };
  },
};
