import { apart, atEntry, trySwing, type Fighter } from '../../game/combat';
import { UNITS_PER_METRE } from '../../game/ground';
import { pointOf } from '../../model/spacial';
import type { Client } from '../client/client';
import type { Opponent } from '../npcs/opponent';

type Clock = { lastSwing?: number };

/** The own user's swings at those who fight, and theirs at the own user. The game server decides what a blow does. */
export class Swings {
  private readonly own: Clock = {};
  private readonly clocks = new WeakMap<Fighter, Clock>();

  constructor(private readonly client: Client) {}

  /** Returns who has swung, whether or not it was a hit: undefined stands for the own user. */
  step(opponents: readonly Opponent[]): (Opponent | undefined)[] {
    const { people, pose, game, room } = this.client;
    const self = people.self?.fight;
    const swung: (Opponent | undefined)[] = [];
    if (!self || !game?.connected) return swung;
    if (room.defaultPlace && atEntry(pose.at, pointOf(room.defaultPlace))) return swung;
    for (const opponent of opponents) {
      const { fighter } = opponent;
      if (!fighter || !opponent.fightsAt(pose.at)) continue;
      const distance = UNITS_PER_METRE * apart(pose.at, opponent.at, true);
      if (this.swing(self, fighter, distance, this.own, { uid: fighter.standsFor, foe: false }))
        swung.push(undefined);
      if (this.swing(fighter, self, distance, this.clockOf(fighter), { uid: people.uid, foe: true }))
        swung.push(opponent);
    }
    return swung;
  }

  private swing(
    attacker: Fighter,
    defender: Fighter,
    distance: number,
    clock: Clock,
    victim: { uid: string; foe: boolean },
  ): boolean {
    const { engine, game } = this.client;
    const { lastSwing } = clock;
    const blow = trySwing({ attacker, defender, distance, clock, now: engine.time });
    if (blow) game?.send('sendDamage', { ...victim, ...blow });
    return lastSwing !== undefined && clock.lastSwing !== lastSwing;
  }

  /** Whoever has just come isn't in the middle of a swing. */
  private clockOf(fighter: Fighter): Clock {
    const clock = this.clocks.get(fighter) ?? { lastSwing: this.client.engine.time };
    this.clocks.set(fighter, clock);
    return clock;
  }
}
