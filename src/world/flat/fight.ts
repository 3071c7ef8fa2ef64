import { apart, atEntry, trySwing, type Fighter } from '../../game/combat';
import { pointOf } from '../../model/spacial';
import type { Streamed } from '../client/people';
import { StreamedNpc } from './items/streamed';
import type { FlatPart } from './room';

type Clock = { lastSwing?: number };
type Side = { fighter: Fighter; at: Streamed['translation'] };

/**
 * In rooms where people fight, the own user swings at everybody in reach, and hostile NPCs swing at the own user. This
 * page rolls both and tells the game server of every blow, which decides what it does.
 */
export const fight: FlatPart = (client, { foreground, tile }, room) => {
  if (!room.combat) return undefined;
  const { engine, people } = client;
  const entry = room.defaultPlace && pointOf(room.defaultPlace);
  const clocks = new WeakMap<object, Clock>();
  /** At NPCs the user swings with one weapon, whatever their number. */
  const atNpcs: Clock = {};

  /** Whoever has just come isn't in the middle of a swing. */
  const clockOf = (one: object) => {
    const clock = clocks.get(one) ?? { lastSwing: engine.time };
    clocks.set(one, clock);
    return clock;
  };
  const swing = (from: Side, to: Side, clock: Clock, victim: { uid: string; foe: boolean }) => {
    const blow = trySwing({
      attacker: from.fighter,
      defender: to.fighter,
      distance: apart(from.at, to.at),
      clock,
      now: engine.time,
    });
    if (blow) client.game?.send('sendDamage', { ...victim, ...blow });
  };
  const sideOf = (uid: string): Side | undefined => {
    const fighter = people.find(uid)?.fight;
    const at = people.streamed.get(uid)?.translation;
    // Whoever comes in may look around first.
    const rests = at && entry && atEntry({ x: at.x / tile, y: at.y / tile }, entry);
    return fighter && at && !rests ? { fighter, at } : undefined;
  };

  const stepped = engine.on('stepped', () => {
    const self = client.game?.connected && sideOf(people.uid);
    if (!self) return;
    for (const [uid, streamed] of people.streamed) {
      const other = uid === people.uid ? undefined : sideOf(uid);
      if (other) swing(self, other, clockOf(streamed), { uid, foe: true });
    }
    for (const npc of foreground.children) {
      if (!(npc instanceof StreamedNpc && npc.hostile)) continue;
      const foe = { fighter: npc, at: npc.translation };
      swing(self, foe, atNpcs, { uid: npc.standsFor, foe: false });
      swing(foe, self, clockOf(npc), { uid: people.uid, foe: true });
    }
  });
  return () => engine.off(stepped);
};
