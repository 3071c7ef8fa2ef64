import { apart, hardestBlow, REACH, SHORTEST_SWING, type Blow, type Fighter } from '../../../src/game/combat';
import { NpcBody } from '../bodies/npc';
import type { StreamedBody } from '../bodies/streamed-body';
import type { UserBody } from '../bodies/user';
import { Payload } from '../payload';
import type { Room } from '../room';
import { onCommand } from './registry';

/** Pages see everybody a little late and report a little late, so what they see in reach may be further off here. */
const SEEN_REACH = REACH * 1.5;
const JITTER = 250;

type Body = StreamedBody & Fighter & { hitPoints: number };

/** When each fighter may strike each other one again. */
const ready = new WeakMap<Body, WeakMap<Body, number>>();

/**
 * A page rolls the swings of its own user, and those of the NPCs that fight with its user. The server checks
 * that such a blow could have been struck: by whom, how far, how hard and how soon after the one before.
 */
onCommand('sendDamage', ({ room, user, now }, payload) => {
  const said = new Payload(payload);
  const blow = { hp: said.number('hp'), stam: said.number('stam') };
  const victim = said.text('uid');
  if (!room || !user || room.user(user.person.uid) !== user) return;
  if (!said.flag('foe')) return strikeNpc(room, user, victim, blow, now);
  const struck = victim === user.person.uid ? user : room.user(victim);
  const attackers =
    struck === user
      ? [...room.npcs.values()].filter((npc) => npc.hostile && npc.fightsAt(user.place))
      : [user];
  // In 3D rooms people fight NPCs, never each other.
  const mayStrike = room.stored.record.combat && !room.ground.deep;
  if (!struck || (struck !== user && !mayStrike)) return;
  const attacker = attackers.find((one) => strike(one, struck, blow, now));
  // An NPC that has begun a fight goes after whoever runs.
  if (attacker instanceof NpcBody) attacker.fight(struck.person.uid);
  if (attacker) hurt(room, struck);
});

function strikeNpc(room: Room, user: UserBody, nid: string, blow: Blow, now: number): void {
  const npc = room.npcs.get(nid);
  if (!npc?.hostile || !npc.fightsAt(user.place) || !strike(user, npc, blow, now)) return;
  room.tell('sendDamage', { uid: nid, hitPoints: npc.hitPoints });
  npc.fight(user.person.uid);
  if (npc.hitPoints === 0) npc.revive();
}

/** Who is beaten starts again at the room's entry, and nobody is after them any more. */
function hurt(room: Room, user: UserBody): void {
  room.tell('sendDamage', { uid: user.person.uid, hitPoints: user.hitPoints });
  if (user.hitPoints > 0) return;
  user.revive();
  for (const npc of room.npcs.values()) npc.forgive(user.person.uid);
}

function strike(attacker: Body, victim: Body, blow: Blow, now: number): boolean {
  const hardest = hardestBlow(attacker.skills);
  const fair =
    blow.hp > 0 && blow.hp <= hardest.hp + 0.001 && blow.stam >= 0 && blow.stam <= hardest.stam + 0.001;
  const distance = apart(attacker.translation, victim.translation, victim.ground.deep);
  const readyAt = ready.get(attacker)?.get(victim) ?? 0;
  if (!fair || distance >= SEEN_REACH || now < readyAt - JITTER) return false;
  if (!ready.has(attacker)) ready.set(attacker, new WeakMap());
  ready.get(attacker)!.set(victim, Math.max(now, readyAt) + SHORTEST_SWING);
  victim.hitPoints = Math.max(0, victim.hitPoints - blow.hp);
  victim.staminaPoints = Math.max(0, victim.staminaPoints - blow.stam);
  return true;
}
