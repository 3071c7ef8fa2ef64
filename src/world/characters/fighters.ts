import type { Texture } from '../../engine/core';
import { fileAddress } from '../../catalogue';
import { fightingSkills } from '../../game/combat';
import { isGuest } from '../../model/ids';
import type { RoomRecord } from '../../model/room';
import { ask } from '../client/ask';
import type { Client } from '../client/client';
import type { End } from '../client/part';
import type { Person } from '../client/people';
import type { Label } from './labels/label';

const FULL_POINTS = 100;

/** In rooms where people fight everybody has points, which the game server tells, and the skills they fight with. */
export function prepareFighters(client: Client, { combat, event }: RoomRecord): End | undefined {
  if (!combat) return undefined;
  const { people } = client;
  const prepare = (person: Person) => {
    const fight = (person.fight = {
      hitPoints: FULL_POINTS,
      staminaPoints: 0,
      skills: fightingSkills(undefined),
    });
    const { uid } = person;
    if (isGuest(uid)) return;
    // Whoever has not learnt anything yet has no list.
    ask(client, 'getUserSkill', { uid, eventId: event ?? '' }).then(
      (skills) => (fight.skills = fightingSkills(skills)),
      () => undefined,
    );
  };
  for (const person of people.all) prepare(person);
  const came = people.on('came', prepare);
  return () => {
    people.off(came);
    for (const person of people.all) person.fight = undefined;
  };
}

/** Which of the ten pictures of the health bar shows so many points. */
export const healthCell = (hitPoints: number): number =>
  Math.min(10, Math.max(1, Math.floor(hitPoints / 10)));

const healthSheet = ({ engine, page }: Client): Texture =>
  engine.textures.load(fileAddress(page.config, 'healthbar/health.png'), 1, 10);

/** Hangs the health bar over the head of somebody who fights. */
export function showHealth(
  client: Client,
  { health }: Label,
  { fight }: { fight?: { hitPoints: number } },
): void {
  health.sheet = fight ? (health.sheet ?? healthSheet(client)) : null;
  if (fight) health.cell = healthCell(fight.hitPoints);
}
