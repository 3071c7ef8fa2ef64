import type { DeliveredRoom } from '../../model/room';
import { pointOf } from '../../model/spacial';
import { charactersOf } from '../characters/characters';
import type { Client } from '../client/client';
import type { End } from '../client/part';
import { yawTo } from '../control/yaw';
import { Npc } from '../npcs/npc';
import type { Opponent } from '../npcs/opponent';
import { Blows } from './blows';
import { PlaceReports } from './place-reports';
import { Swings } from './swings';
import { Swords } from './swords';

/** Whoever steps up to somebody who fights has a wooden sword in hand, and it knows what to do. */
export async function enterFights(client: Client, room: DeliveredRoom): Promise<End> {
  const { engine, people, pose, notices } = client;
  const { containers } = await charactersOf(client);
  const places = new PlaceReports(client);
  const swings = new Swings(client);
  const swords = new Swords(client.mainScene);
  const blows = new Blows(client.mainScene);

  const stepped = engine.on('stepped', (delta) => {
    places.step(engine.time);
    const npcs = [...client.things.all].filter((thing): thing is Npc & { opponent: Opponent } =>
      Boolean(thing instanceof Npc && thing.opponent?.fighter),
    );
    swings.step(npcs.map(({ opponent }) => opponent));
    swords.begin();
    for (const { person, figure } of containers.values()) {
      const foe = npcs.find(({ opponent }) => opponent.fightsAt(figure.stance));
      if (!foe || !person.fight) continue;
      swords.give(figure, delta);
      if (blows.watch(person, person.fight.hitPoints, figure.stance)) swords.swing(foe.figure);
    }
    for (const { figure, opponent } of npcs) {
      if (!figure) continue;
      swords.give(figure, delta);
      const { hitPoints } = opponent.fighter!;
      if (hitPoints === undefined || !blows.watch(opponent, hitPoints, figure.stance)) continue;
      const near = [...containers.values()].filter((one) => opponent.fightsAt(one.figure.stance));
      for (const one of near) swords.swing(one.figure);
    }
    swords.finish();
  });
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
    people.off(beaten);
    swords.clear();
    blows.clear();
  };
}
