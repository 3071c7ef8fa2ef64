import { expect } from 'vitest';
import { Page } from '../../rooms/testing/page';
import { cases } from '../case';
import type { Person, Town } from '../town';

const plaza = '1644803653158';

/** Makes a room of one's own and enters it. The page must be shown its own figure. */
async function enterOwn(town: Town, as: Person, id: string, room: object): Promise<Page> {
  const { status, body } = await town.write(as, `rooms/${id}`, { id, user: as.uid, tileSize: 40, ...room });
  expect(status, JSON.stringify(body)).toBe(200);
  return new Page().enter(town.gameServer, as.uid, id, as.idToken);
}

const wall = { x: -400, y: -400, width: 800, height: 800 };

export default cases(
  {
    name: 'strangers put things in the plaza that block all of it',
    async run(town) {
      const kai = await town.person('kenji');
      const page = await town.enter(kai, plaza);
      const thing = {
        objectId: 'wall',
        owner: kai.uid,
        collision: true,
        collisionData: wall,
        position: { x: 0, y: 0 },
      };
      expect((await town.write(kai, `roomObjects/${plaza}/itens/wall`, thing)).status).toBe(403);
      expect(
        (await town.write(kai, `roomObjects/${plaza}/itens/cup`, { objectId: 'cup', owner: kai.uid })).status,
      ).toBe(200);
      page.close();
    },
  },
  {
    name: 'five thousand walls lie over each other in a room that somebody keeps changing',
    ownServer: true,
    async run(town) {
      const owner = await town.person('kenji');
      const walls = Array.from({ length: 5_000 }, (_, n) => ({ ...wall, x: wall.x + (n % 7) }));
      const page = await enterOwn(town, owner, 'walled', { collisions: walls });
      for (const count of [4_999, 4_998]) {
        await town.write(owner, 'rooms/walled', { collisions: walls.slice(0, count) }, ['collisions']);
        // The game server reads its rooms again every five seconds.
        const until = Date.now() + 5_500;
        await page.until(() => Date.now() > until);
      }
      page.network.stop();
    },
  },
  {
    name: 'a room’s entry and its character lie beyond the end of the world',
    async run(town) {
      const owner = await town.person('kenji');
      const far = { x: 2 ** 60, y: 2 ** 60 };
      const npc = { objectId: 'n', kind: 'npc', position: far, param: { nid: 'n', radius: 1e300 } };
      const room = { defaultPlace: far, roomObjects: [npc], collisions: [{ ...far, width: 1, height: 1 }] };
      for (const [id, scenery] of [
        ['far', {}],
        ['deep', { background: [{ model: 'hall.glb' }] }],
      ] as const) {
        const page = await enterOwn(town, owner, id, { ...room, ...scenery });
        page.network.send('npcEntity', { nid: 'n', room: id, initPos: far });
        await page.until(() =>
          [...page.seen.values()].some(({ announced }) => announced.classId === 'NPCContainer'),
        );
        expect(page.lost).toBe(false);
        page.network.stop();
      }
    },
  },
);
