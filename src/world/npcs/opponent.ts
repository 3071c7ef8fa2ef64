import type { Entity, Vector } from '../../engine/core';
import { UNITS_PER_METRE } from '../../game/ground';
import { NPC_DEFAULTS, onItsGround } from '../../game/npc';
import { npcIdOf } from '../../game/room-objects';
import { foregroundMapOf } from '../../game/streamed-classes';
import { pointOf } from '../../model/spacial';
import type { Figure } from '../characters/crowd/figure';
import { showHealth } from '../characters/fighters';
import type { Label } from '../characters/labels/label';
import type { Client } from '../client/client';
import { turn, yawTo } from '../control/yaw';
import { Lead, StreamedNpc } from '../flat/items/streamed';
import type { ItemEntity } from '../items/item-entity';

/** In metres: whoever comes so near is looked in the eye. */
const FACES = 5;
/** From one to the other, with a sword between them. */
const SWORD = 1.35;
/** How quickly it turns, a second, and how quickly its speed is noticed. */
const TURNS = 9;
const NOTICED = 8;

type Spot = { x: number; y: number };

/** What makes a character of a 3D room somebody to fight with: it goes where the game server leads it. */
export class Opponent {
  private readonly server: Lead;
  private found: StreamedNpc | undefined;

  constructor(
    private readonly client: Client,
    private readonly npc: ItemEntity,
  ) {
    const { engine, room } = client;
    const stage = {
      get foreground(): Entity | null {
        return engine.find(foregroundMapOf(room.id));
      },
    };
    this.server = new Lead(stage, StreamedNpc, () => {
      const nid = npcIdOf(npc.dbObject);
      client.game?.send('npcEntity', { nid, room: room.id, initPos: pointOf(npc.dbObject.position) });
    });
  }

  get fighter(): StreamedNpc | undefined {
    return this.found?.destroyed ? undefined : this.found;
  }

  get at(): Readonly<Vector> {
    return this.npc.translation;
  }

  get home(): Vector {
    return pointOf(this.npc.dbObject.position);
  }

  /** Whoever stands elsewhere only passes by. */
  fightsAt(at: Readonly<Vector>): boolean {
    return onItsGround(this.home, Number(this.npc.dbObject.param?.radius ?? NPC_DEFAULTS.radius), at);
  }

  /** Goes on for so many seconds; false while no game server says where to. */
  lead(figure: Figure, label: Label, seconds: number): boolean {
    const { client, npc } = this;
    const { connected = false } = client.game ?? {};
    const lead = this.server.get(npcIdOf(npc.dbObject), connected, client.engine.time);
    this.found = lead instanceof StreamedNpc ? lead : undefined;
    if (!lead) return false;
    const { stance } = figure;
    const { x, y } = this.atSwordsLength({
      x: lead.translation.x / UNITS_PER_METRE,
      y: lead.translation.y / UNITS_PER_METRE,
    });
    const from = { x: stance.x, y: stance.y };
    npc.translateTo(x, y, client.ground.under(x, y, this.at.z)?.z ?? this.at.z);
    const speed = seconds > 0 ? Math.hypot(x - from.x, y - from.y) / seconds : 0;
    figure.speed += (speed - figure.speed) * Math.min(1, NOTICED * seconds);
    const towards = this.nearest() ?? (speed > 0.2 ? { x: 2 * x - from.x, y: 2 * y - from.y } : undefined);
    if (towards) stance.yaw += turn(stance.yaw, yawTo(this.at, towards)) * (1 - Math.exp(-TURNS * seconds));
    stance.gaze = 0;
    const full = Number(npc.dbObject.param?.hitPoints) || NPC_DEFAULTS.hitPoints;
    // Whoever has lost nothing has a full bar, however much they can bear.
    showHealth(client, label, { fight: { hitPoints: (100 * (lead.hitPoints ?? full)) / full } });
    return true;
  }

  /** Nobody swings a sword breast to breast: it steps back from whoever is too near. */
  private atSwordsLength(spot: Spot): Spot {
    const other = this.nearest(spot);
    const far = other ? Math.hypot(spot.x - other.x, spot.y - other.y) : SWORD;
    if (!other || far >= SWORD || far < 0.01) return spot;
    const part = SWORD / far;
    return { x: other.x + (spot.x - other.x) * part, y: other.y + (spot.y - other.y) * part };
  }

  private nearest(to: Spot = this.at): Spot | undefined {
    let [nearest, far]: [Spot | undefined, number] = [undefined, FACES];
    for (const { seenAt } of this.client.people.all) {
      const distance = seenAt ? Math.hypot(seenAt.x - to.x, seenAt.y - to.y) : far;
      if (distance < far) [nearest, far] = [seenAt, distance];
    }
    return nearest;
  }
}
