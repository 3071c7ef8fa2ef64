/*
 * Runs the fights between people and NPCs in one room. On each engine step the own place is
 * reported and swings are tried; then everyone within an opponent's reach is fenced, and a loss of
 * hit points becomes a burst, a reel and a swing from the other side. Hit points are only read
 * here, while blows go out through Swings. The returned function takes off the listeners and
 * clears swords and bursts.
 */
import type { Vector } from '../../engine/core';
import type { DeliveredRoom } from '../../model/room';
import { pointOf } from '../../model/spacial';
import { charactersOf } from '../characters/characters';
import type { Client } from '../client/client';
import type { End } from '../client/part';
import type { Figure } from '../characters/crowd/figure';
import { turn, yawTo } from '../control/yaw';
import { Npc } from '../npcs/npc';
import type { Opponent } from '../npcs/opponent';
import { Blows } from './blows';
import { PlaceReports } from './place-reports';
import { Swings } from './swings';
import { Swords } from './swords';

/** How quickly somebody turns to whom they fight, a second. */
const TURNS = 10;

/** Whoever steps up to somebody who fights has a wooden sword in hand, and it knows what to do. */
export async function enterFights(client: Client, room: DeliveredRoom): Promise<End> {
  const { engine, people, pose, notices } = client;
  const { containers } = await charactersOf(client);
  const places = new PlaceReports(client);
  const swings = new Swings(client);
  const swords = new Swords(client.mainScene);
  const blows = new Blows(client);

  const stepped = engine.on('stepped', (delta) => {
    places.step(engine.time);
    const npcs = [...client.things.all].filter((thing): thing is Npc & { opponent: Opponent } =>
      Boolean(thing instanceof Npc && thing.opponent?.fighter),
    );
    // One's own blows and those at oneself are seen even when they miss.
    for (const by of swings.step(npcs.map(({ opponent }) => opponent)))
      swords.swing(by ? npcs.find(({ opponent }) => opponent === by)?.figure : people.self?.figure);
    // From here to finish, everyone who still fights has to pass through fence: finish takes the
    // sword from whoever did not.
    swords.begin();
    for (const { person, figure } of containers.values()) {
      const { fight } = person;
      const foe = npcs.find(({ opponent }) => opponent.fightsAt(figure.stance));
      // Without a foe this becomes undefined, so nobody stays turned to an opponent they have
      // left.
      if (fight) fight.facing = foe && facing(figure, foe.place, delta);
      if (!foe || !fight) continue;
      swords.fence(figure, delta);
      if (!blows.watch(person, fight.hitPoints, figure.stance, foe.place)) continue;
      // A stroke under way isn't begun anew, so a foe already swinging since the loop above goes
      // on with it.
      swords.swing(foe.figure);
      swords.reel(figure);
    }
    for (const { figure, opponent } of npcs) {
      if (!figure) continue;
      swords.fence(figure, delta);
      const { hitPoints } = opponent.fighter!;
      const near = [...containers.values()].filter((one) => opponent.fightsAt(one.figure.stance));
      // Of several people near, the first decides on which side the burst stands, though all of
      // them swing.
      const by = near[0]?.figure.stance;
      if (hitPoints === undefined || !blows.watch(opponent, hitPoints, figure.stance, by)) continue;
      swords.reel(figure);
      for (const one of near) swords.swing(one.figure);
    }
    swords.finish();
  });
  const posed = people.on('posed', () => swords.pose());
  const beaten = people.on('beaten', (id) => {
    if (id !== people.uid) return;
    const entry = pointOf(room.defaultPlace);
    const foe = [...client.things.all].find((thing) => thing instanceof Npc && thing.opponent);
    // The way back lies before their eyes.
    pose.jump(entry.x, entry.y, entry.z, foe && yawTo(entry, foe.place));
    client.view.cameraAngleX = pose.yaw;
    notices.toast('beaten');
  });
  return () => {
    engine.off(stepped);
    people.off(posed);
    people.off(beaten);
    swords.clear();
    blows.clear();
  };
}

/** Whoever walks looks where they go, and whoever stands looks at the other. */
function facing({ stance, speed, armsOnly }: Figure, foe: Vector, delta: number): number | undefined {
  if (speed > 0.3 || armsOnly) return undefined;
  // Takes a share of the turn that is left, so the pace doesn't hang on the step's length: 100 ms
  // close about 63 percent of it, and so do two steps of 50 ms.
  return stance.yaw + turn(stance.yaw, yawTo(stance, foe)) * (1 - Math.exp((-TURNS * delta) / 1000));
}
